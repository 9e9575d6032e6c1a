/*
 * Draws rows for menus, choices and addresses, nearly all through one helper. `menuRow` passes a
 * title, a class and whatever stands at the end on to `row`, and leaves the spoken text out
 * altogether when it is empty. The variants differ in those arguments and in extras such as
 * `picture`, `detail` or `edit`. Keys with values take other ways, through `pair` or `captioned`.
 */
import './row-group.css'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { captioned, row } from '#ccl/markup/row'
import type { Wording } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { pair } from './pair'

/** A row of a menu or of a list to choose from. */
interface MenuRow {
  title: Wording
  /** In place of what the row shows. */
  screenReaderValue?: string
}

interface IconRow extends MenuRow {
  /**
   * Finished markup, where the rows of `ListButton` take the name of an icon and draw it
   * themselves.
   */
  icon: Markup
}

interface PictureRow extends IconRow {
  /** At the other end, before the arrow. */
  rcaImage?: Markup | null
  /**
   * Shown as the row's detail, and only by `IconWithTextAndImageAndArrow`.
   */
  info?: Wording | null
}

interface KeyValue {
  key: Wording
  value: Wording
  screenReaderValue?: string
}

/** Says that a tap leads on. */
export const arrow = (): Markup => getIconWithClass('chevron_right')

/** `end` stands at the other end of the row. */
const menuRow = ({ title, screenReaderValue: spoken }: MenuRow, cls: string, end?: Markup | null, more = {}): Markup =>
  row({ ...(spoken && { spoken }), cls, title, end, ...more })

export const rows = {
  TextOnly: (line: MenuRow): Markup => menuRow(line, 'ccl-row-plain'),
  TextOnlyBlue: (line: MenuRow): Markup => menuRow(line, 'ccl-row-plain menu-row-blue'),

  // `pair` draws nothing for a blank value, so a key alone leaves no line behind.
  KeyValue: ({ key, value, screenReaderValue: spoken }: KeyValue): Markup => pair({ spoken, name: key, value }),
  KeyValueVertical: ({ key, value, screenReaderValue: spoken }: KeyValue): Markup =>
    captioned(key, html`<strong>${value}</strong>`, spoken),

  IconWithText: (line: IconRow): Markup => menuRow(line, 'ccl-row-plain', null, { picture: line.icon }),
  IconWithRegularTextAndArrow: (line: IconRow): Markup =>
    menuRow(line, 'ccl-row-plain', arrow(), { picture: line.icon }),
  // Differs from `IconWithRegularTextAndArrow` only in lacking the class `ccl-row-plain`.
  IconWithTextAndArrow: (line: IconRow): Markup => menuRow(line, '', arrow(), { picture: line.icon }),
  IconWithTextAndImage: (line: PictureRow): Markup =>
    menuRow(line, 'ccl-row-plain', line.rcaImage, { picture: line.icon }),
  // There is one place at the end of a row, so image and arrow are joined in it, the image first.
  // Without an image the arrow stands alone.
  IconWithTextAndImageAndArrow: (line: PictureRow): Markup =>
    menuRow(line, '', html`${line.rcaImage}${arrow()}`, { picture: line.icon, detail: line.info }),
  IconWithTextArrowAndHeader: ({ header, text, icon }: { header: Wording; text: Wording; icon: Markup }): Markup =>
    menuRow({ title: header }, '', arrow(), { picture: icon, detail: text }),
}

/**
 * Gives every icon of `ListButton` the same class, whether it ends up as the picture or at the end
 * of the row.
 */
const sign = (icon: IconName): Markup => getIconWithClass(icon, 'ccl-icon-blue-2')

/** A row that leads on, with its icon by name. */
export const ListButton = {
  TitleOnly: (line: MenuRow): Markup => menuRow(line, 'ccl-row-plain'),
  IconLeft: (line: MenuRow & { icon: IconName }): Markup =>
    menuRow(line, 'ccl-row-plain', null, { picture: sign(line.icon) }),
  IconRight: (line: MenuRow & { icon: IconName }): Markup => menuRow(line, 'ccl-row-plain', sign(line.icon)),
  ArrowLinkButton: (line: MenuRow): Markup => menuRow(line, 'ccl-row-plain', sign('arrow_link_small')),
}

/** An address, with its lines in `title`. */
export const AddressRow = {
  CantEdit: (address: MenuRow): Markup => menuRow(address, 'ccl-row-plain'),
  // The spoken text has to name the action too: "1 High Street" becomes "1 High Street Edit".
  CanEdit: ({ screenReaderValue, ...address }: MenuRow): Markup =>
    menuRow({ ...address, screenReaderValue: `${screenReaderValue} Edit` }, 'ccl-row-plain', null, { edit: true }),
}

/** A title over a text. */
interface Entry {
  title: Wording
  text: Wording
}

export const TitleAndTextWithImageRight = ({ title, text }: Entry): Markup =>
  menuRow({ title }, '', null, { detail: text })
export const ScopeButton = ({ title, text }: Entry): Markup => menuRow({ title }, '', arrow(), { detail: text })
