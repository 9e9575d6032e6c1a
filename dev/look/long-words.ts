/*
 * Puts very long words into buttons, panels, messages, inputs and rows, to show whether they wrap
 * or run out of their boxes. The same few strings go into every example, so a fault in the layout
 * stands out as the component's own. The section has the same form as the others, a caption with a
 * function that builds the component, and is drawn like them. `ListButton` is a component here,
 * whereas the lists section imports a set of row templates under that name.
 */
import { ListButton } from '#ccl/component/button/list-button'
import {
  EnhancedSettingsPanel,
  MembershipMessage,
  ProductPanelButton,
  ScopeButton,
} from '#ccl/component/button/panel-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { ConcertinaItem } from '#ccl/component/content/concertina-item'
import { EmptyState } from '#ccl/component/content/empty-state'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { Notice } from '#ccl/component/content/notice'
import { ServiceMessage } from '#ccl/component/content/service-message'
import { Steps } from '#ccl/component/content/steps'
import { Checkbox } from '#ccl/component/input/checkbox'
import { EditableRow } from '#ccl/component/input/editable-row'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { RowGroup } from '#ccl/component/list/row-group'
import { FSCSBox } from '#ccl/component/misc/fscs-box'
import { GhostAccount, Hero } from '#ccl/component/prompt/prompt'
import { RcaWarning } from '#ccl/markup/figures'
import { MandateDetailRowEdit, PaymentSummaryItem } from '#ccl/markup/payments'
import { captioned, details, row } from '#ccl/markup/row'
import { rows } from '#rows/row-group'
import { lines } from '#rows/table'
import { Component } from '#screen/component'
import type { Section } from './section'

/** Longer than a line of a small phone with large text. Some payees are called so. */
const words = 'Featherstonehaugh Telecommunications'
/**
 * The second long text, for places below or beside a heading. Its longest word has 17 letters, so
 * it can break between words but still needs room for each.
 */
const text = 'Misunderstandings and responsibilities'
/**
 * Shared by `Hero` and `GhostAccount`. It has no image and no second button, so what is left to
 * strain the layout is the text.
 */
const data = { HeadlineText: words, SecondaryText: text, PrimaryButtonActionText: words, GhostVariant: 'variant_3' }
/**
 * Name and description are both the long text, while sort code and account number keep their usual
 * length, as digits like these do not grow.
 */
const payee = { Name: words, Description: words, SortCode: '07-01-16', AccountNumber: '87654321' }

/**
 * Widths matter more than content here: at 320 pixels and doubled text a word that cannot break
 * would push the page sideways.
 */
export const longWords: Section = {
  title: 'Long words',
  examples: {
    'a panel that leads on': () => ScopeButton.create({ title: words, text }),
    'a product': () => ProductPanelButton.create({ leftIcon: 'mortgages', titleText: words, scopeText: text }),
    'an entry of the settings': () => EnhancedSettingsPanel.create({ title: words, text }),
    // This component takes a single text and no heading.
    membership: () => MembershipMessage.create({ membershipMessage: words }),
    'how money is protected': () => FSCSBox.create({ title: words, text }),
    'a list button': () => ListButton.create({ titleText: words }),
    'what opens': () =>
      ConcertinaItem.create({ titleText: words, detailsText: text, content: () => [Component.create({ html: text })] }),
    'a product that opens': () =>
      ExpandableProductPanel.create({ leftIcon: 'mortgages', titleText: words, detailsText: text }),
    'news of the service': () => ServiceMessage.create({ titleText: words, expandedHtml: text }),
    'a suggestion': () => Hero.create({ data }),
    'one among accounts': () => GhostAccount.create({ data }),
    'the card reader is needed': () => Component.create({ html: RcaWarning(text) }),
    // Two steps, one with each long text, so that both have to wrap next to each other.
    steps: () => Steps.create({ steps: [{ shown: words }, { shown: text }] }),
    'a message': () => BasicMessage.create({ title: words, message: text }),
    'nothing there': () => EmptyState.create({ title: words, text }),
    'a screen with one thing to say': () => Notice.create({ icon: 'phone', heading: words, text }),
    'a tick box': () => Checkbox.create({ labelText: words }),
    'rows to edit': () =>
      RowGroup.create({
        titleText: words,
        rowItems: [EditableRow.create({ value: words }), EditableRowToggle.create({ label: words })],
      }),
    // Two ways to feed a row: the first three have data that their template reads, the last two
    // have an empty object and a template without parameters that uses the constants directly. The
    // row with title, detail, figure and note is the tightest, since an amount and a due date
    // compete with the long words for the width.
    rows: () =>
      RowGroup.create({
        // Does nothing when tapped, but makes the group one with a handler, as it would be in use.
        btnHandler: () => {},
        rowItems: [
          { data: payee, tpl: MandateDetailRowEdit },
          { data: { label: 'Reference', value: words }, tpl: PaymentSummaryItem },
          { data: { title: words }, tpl: rows.TextOnly },
          { data: {}, tpl: () => row({ title: words, detail: text, figure: '£1,234.56', note: 'Due: 14/03/2026' }) },
          { data: {}, tpl: () => captioned(words, text) },
        ],
      }),
    'names and values': () =>
      RowGroup.create({
        rowItems: [
          { data: { column1: 'Originator ID', column2: 'TELECOMMUNICATIONS' }, tpl: lines.SimpleTwoColumn },
          { data: { column1: 'Reference', column2: 'ISA-TRANSFER' }, tpl: lines.SimpleTwoColumn },
          { data: { column1: 'Reference number', column2: 'MARLOW118' }, tpl: lines.SimpleTwoColumn },
          { data: { column1: text, column2: '£1,234.56' }, tpl: lines.SimpleTwoColumn },
          { data: {}, tpl: () => details([[words, text]]) },
        ],
      }),
  },
}
