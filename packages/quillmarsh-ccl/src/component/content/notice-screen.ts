import { type Said, say } from '#framework/cms'
import { type Definition, type ScreenClass, screen, type View } from '#framework/screen'
import { forwards, type ViewController, type ViewControllerClass } from '#framework/view-controller'
import { ViewModel } from '#framework/view-model'
import { Component, type Config } from '#screen/component'
import type { Wording } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import type { IconColour, IconName } from '../../icons'
import {
  type BasicButton,
  LinkButton,
  PrimaryButton,
  RedSecondaryButton,
  SecondaryButton,
} from '../button/basic-button'
import { DynamicDockingContainer } from '../layout/auto-scroll-container'
import { Notice } from './notice'

const kinds = { primary: PrimaryButton, secondary: SecondaryButton, link: LinkButton, red: RedSecondaryButton }
/** How buttons look that don't say it: the first choice, the second, and any other. */
const byPlace = ['primary', 'secondary', 'link'] as const

interface Choice<V>
  extends Pick<
    Config<BasicButton>,
    'handler' | 'maskOnTap' | 'screenReaderText' | 'sendAnalytics' | 'sendNavigationData'
  > {
  text: Said<V>
  kind?: keyof typeof kinds
  /** What the journey hears. A button with a `handler` does something on the screen instead. */
  event?: string
}

type Hears<C extends ViewControllerClass<never>, B extends readonly unknown[]> = ViewController & {
  readonly $events: InstanceType<C>['$events'] & { [K in Extract<B[number], { event: string }>['event']]: [] }
}

type NoticeDefinition<M extends ViewModel, C, B> = Omit<
  Definition<typeof DynamicDockingContainer, M, C>,
  'base' | 'html'
> & {
  icon: IconName | null | ((values: M['$values']) => IconName)
  iconColour?: IconColour
  /** Without it, the icon is decoration. */
  iconScreenReaderText?: string
  /** In place of the icon. */
  picture?: Markup
  /** What has no text isn't there. */
  heading: Said<M['$values']>
  headingScreenReaderText?: string
  /** Several stand below one another. */
  text?: Said<M['$values']> | readonly Said<M['$values']>[]
  /** Above the buttons: what there is to see or to tick besides. */
  items?: () => readonly Component[]
  buttons?: B
  /** Right above the buttons. */
  smallPrint?: Said<M['$values']>
}

/**
 * Declares a screen that tells something: a picture, a heading, texts, and buttons with the events they have for the
 * journey.
 *
 *     export const PaperlessPrompt = noticeScreen({
 *       name: 'Quillmarsh.view.Security.PaperlessPrompt.PaperlessPrompt',
 *       icon: 'paperless',
 *       heading: 'Have you gone paperless yet?',
 *       buttons: [{ text: 'Update paperless settings', event: 'PaperlessUpdate' }],
 *     })
 */
export function noticeScreen<
  const B extends readonly Choice<M['$values']>[],
  M extends ViewModel = ViewModel,
  C extends ViewControllerClass<M> = ViewControllerClass<M>,
>(definition: NoticeDefinition<M, C, B>): ScreenClass<DynamicDockingContainer & View<M, Hears<C, B>>> {
  const { model, controller, icon, iconColour = 'blue-2', heading, headingScreenReaderText, ...more } = definition
  const {
    iconScreenReaderText,
    picture = null,
    text = null,
    items = () => [],
    buttons = [],
    smallPrint = null,
    ...settings
  } = more

  // Each part is a field of the model, so that it follows what it reads.
  let parts = (model ?? ViewModel) as typeof ViewModel
  const show = (part: Said<never> | readonly Said<never>[], name: string) => {
    parts = parts.computed(name, (values) => together([part].flat(), values as never))
    return `{${name}}`
  }
  const binder = { icon: '{noticeIcon}', heading: show(heading, 'noticeHeading'), text: show(text, 'noticeText') }
  parts = parts.computed('noticeIcon', (values) => (typeof icon === 'function' ? icon(values) : icon))
  const html = show(smallPrint, 'noticeSmallPrint')
  const choices = buttons.map((choice, place) => ({ ...choice, title: show(choice.text, `noticeButton${place}`) }))

  const events = buttons.flatMap(({ event }) => event ?? [])
  // What happens on the screen needs no cover.
  const button = (
    { title, kind, event, handler, maskOnTap = handler ? false : undefined, ...choice }: (typeof choices)[number],
    place: number,
  ) =>
    kinds[kind ?? byPlace[place] ?? 'link'].create({
      handler: handler ?? event,
      ...(maskOnTap !== undefined && { maskOnTap }),
      ...(choice.sendAnalytics && { sendAnalytics: true }),
      ...(choice.screenReaderText && { screenReaderText: choice.screenReaderText }),
      sendNavigationData: choice.sendNavigationData ?? false,
      binder: { titleText: title, hidden: title.replace('{', '{!') },
    })

  return screen({
    ...settings,
    base: DynamicDockingContainer,
    model: parts,
    controller: forwards(events, { base: controller }),
    items: () => [
      Notice.create({
        iconColour,
        iconScreenReaderText,
        picture,
        headingLevel: settings.titlebar ? 2 : 1,
        headingScreenReaderText,
        binder,
        items: [
          ...items(),
          ...(smallPrint === null ? [] : [Component.create({ cls: 'ccl-text-body-small', binder: { html } })]),
          ...choices.map(button),
        ],
      }),
    ],
  }) as never
}

function together<V>(parts: readonly Said<V>[], values: V): Wording | null {
  const said = parts.map((part) => say(part, values)).filter(Boolean)
  return said.length > 1 ? html`${said.map((one) => html`<div>${one}</div>`)}` : (said[0] ?? null)
}
