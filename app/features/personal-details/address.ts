/*
 * Describes the screens through which a member sees the registered address and changes it: current
 * address, postcode, choice of address, confirmation, submission and summary, with two more for
 * contact details and for changes made elsewhere. The screens make no service calls themselves:
 * their view models hold what is set from outside and compute rows and texts from it, and their
 * controllers pass button presses on as events. An address is a list of lines throughout, joined
 * for display and spoken line by line for screen readers.
 */
import { LinkButton, PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Notice } from '#ccl/component/content/notice'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Checkbox } from '#ccl/component/input/checkbox'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer, DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Concertina } from '#ccl/component/list/concertina'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import type { IconColour, IconName } from '#ccl/icons'
import { content, contentText } from '#framework/cms'
import { accessibleID, unbroken } from '#framework/formatters/identifiers'
import { multilineAddress } from '#framework/formatters/texts'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { UpdateAddressProcessOutcome as Outcome } from '#model/enums/customer'
import { AddressRow, rows } from '#rows/row-group'
import { entryPatterns } from '#rules/input'
import { Component } from '#screen/component'
import { flag, list, number, type Wording } from '#screen/fields'
import { html } from '#screen/markup'

/**
 * Shared by the screens in the middle of the change, which all go back; the final ones define a
 * bar with a Close button instead.
 */
const changeAddress = { title: 'Change address', leftBtn: 'back' }
/**
 * The handler is a name, so a screen that uses this button has to forward 'contactUs' as well.
 */
const contactUs = { maskOnTap: false, titleText: 'Contact us', handler: 'contactUs' } as const

/** With a pause after each line. */
const spoken = (lines: readonly string[]) => lines.map((line) => `${line}, `).join('')

/** In a branch, and by telephone. */
const waysToReachUs = (speak: (text: string) => string = (text) => text) =>
  Concertina.create({
    concertinaItems: [['BACT0940', 'BACT0935'] as const, ['BACT0941', 'BACT0936'] as const].map(([title, text]) => ({
      titleText: content(title),
      // The visible text keeps its markup, while the screen reader gets the plain text passed
      // through speak. Without an argument, speak leaves that text as it is.
      content: () => [
        Component.create({ cls: 'ccl-cms', html: content(text), screenReaderText: speak(contentText(text)) }),
      ],
    })),
  })

/**
 * Read-only until told otherwise, so no way to edit appears before it is known to be allowed.
 * addressDisplay is null for an empty address, which lets each of the two row lists put its own
 * text in its place: an invitation to add one, or a statement that there is none.
 */
class CurrentAddressViewModel extends model({
  currentAddress: list<string>([]),
  isReadOnly: flag(true),
})
  .computed('addressDisplay', ({ currentAddress: lines }) =>
    lines.length ? [{ title: multilineAddress(lines), screenReaderValue: spoken(lines) }] : null,
  )
  .computed('editable', (m) => m.addressDisplay ?? [{ tpl: rows.TextOnlyBlue, title: 'Add your address' }])
  .computed('readOnly', (m) => m.addressDisplay ?? [{ title: "We don't have an address for you" }])
  .computed('smallPrint', (m) => content(m.isReadOnly ? 'BACT0938' : 'BACT0937')) {}

/** Where the society writes to. */
export const CurrentAddress = screen({
  name: 'Quillmarsh.view.Customer.ManageAddress.CurrentAddress',
  base: AutoScrollContainer,
  model: CurrentAddressViewModel,
  controller: forwards(['changeAddress']),
  titlebar: { title: 'Address', leftBtn: 'closeifchild' },
  // Two groups with the same title and opposite hidden bindings, so one of them is on view at a
  // time. Only the editable one has a handler.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          titleText: 'Registered address',
          itemTpl: AddressRow.CanEdit,
          btnHandler: 'changeAddress',
          binder: { rowItems: '{editable}', hidden: '{isReadOnly}' },
        }),
        RowGroup.create({
          titleText: 'Registered address',
          itemTpl: AddressRow.CantEdit,
          binder: { rowItems: '{readOnly}', hidden: '{!isReadOnly}' },
        }),
        Component.create({ cls: 'ccl-cms ccl-text-body-small', binder: { html: '{smallPrint}' } }),
        waysToReachUs(accessibleID),
      ],
    }),
  ],
})

/**
 * The question is declared as data: input, label, hint and check together. The message is a
 * function, so its text is looked up when it is needed and not when the class is defined.
 */
class EnterPostcodeViewModel extends questions(model({}), {
  postcode: {
    input: words({ autocomplete: 'postal-code' }),
    label: 'Your new postcode',
    hint: 'Enter your postcode to find your address',
    // The check says what a postcode looks like, also where there is none.
    optional: '',
    checks: [{ type: 'format', matcher: entryPatterns.postcode, message: () => content('BAMSG0137') }],
  },
}) {}

/**
 * findAddress is sent on only if the postcode passes its check. changeOnline stands outside
 * ifValid, so a member whose address is abroad can go on without entering one.
 */
export const EnterPostcode = screen({
  name: 'Quillmarsh.view.Customer.ManageAddress.EnterPostcode',
  base: AutoScrollContainer,
  model: EnterPostcodeViewModel,
  controller: forwards(['changeOnline'], { ifValid: ['findAddress'] }),
  titlebar: changeAddress,
  // The input rows are derived from the view model class, so a question added there appears here
  // without further work.
  items: () => [
    Page.create({
      items: [
        ...rowsOf(EnterPostcodeViewModel),
        Actions.create({
          items: () => [
            PrimaryButton.create({ titleText: 'Find address', handler: 'findAddress' }),
            LinkButton.create({
              titleText: 'My new address is not in the UK',
              maskOnTap: false,
              handler: 'changeOnline',
            }),
          ],
        }),
      ],
    }),
  ],
})

/**
 * Each row keeps its original lines beside the joined title, because the choice is sent on as
 * lines. For the lines A, B and C the title is 'A, B, C', with C passed through unbroken first.
 * The text in found is null as soon as there is a match, and stands as the caption of an empty
 * list.
 */
class SelectAddressViewModel extends model({ matchingAddresses: list<readonly string[]>([]) })
  .computed('addressDisplay', ({ matchingAddresses }) =>
    matchingAddresses.map((lines) => ({
      title: [...lines.slice(0, -1), unbroken(lines.at(-1) ?? null)].join(', '),
      screenReaderValue: `${spoken(lines)}. Tap to change to this address.`,
      lines,
    })),
  )
  .computed('found', ({ matchingAddresses }) =>
    matchingAddresses.length ? null : "We didn't find an address with this postcode.",
  ) {}

class SelectAddressViewController extends ViewController<
  SelectAddressViewModel,
  { choose: [lines: readonly string[]]; changeOnline: [] }
> {
  /**
   * Sends the lines of the tapped row, not its title, from which they could not be split again
   * reliably if a line held a comma.
   */
  choose(row: TemplateButton): void {
    this.fire('choose', (row.getData() as { lines: readonly string[] }).lines)
  }

  /**
   * Written out because this controller is a class of its own, without the forwarding that other
   * screens get from forwards.
   */
  changeOnline(): void {
    this.fire('changeOnline')
  }
}

/** The addresses of a postcode. */
export const SelectAddress = screen({
  name: 'Quillmarsh.view.Customer.ManageAddress.SelectAddress',
  base: AutoScrollContainer,
  model: SelectAddressViewModel,
  controller: SelectAddressViewController,
  titlebar: changeAddress,
  // The caption under the heading is bound to found, so an empty result is explained where the
  // addresses would be. The link below stays available in either case.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          titleText: 'Choose your address',
          itemTpl: AddressRow.CantEdit,
          btnHandler: 'choose',
          binder: { rowItems: '{addressDisplay}', captionText: '{found}' },
        }),
        LinkButton.create({
          titleText: "My address isn't listed",
          maskOnTap: false,
          handler: 'changeOnline',
        }),
      ],
    }),
  ],
})

/**
 * Gives a single row in the same two forms as the current address, written and spoken, but with no
 * substitute text for an empty list: the new address has to be set before the screen is shown.
 */
class ChangeAddressConfirmationViewModel extends model({ newAddress: list<string>([]) }).computed(
  'addressDisplay',
  ({ newAddress: lines }) => [{ title: multilineAddress(lines), screenReaderValue: spoken(lines) }],
) {}

export const ChangeAddressConfirmation = screen({
  name: 'Quillmarsh.view.Customer.ManageAddress.ChangeAddressConfirmation',
  base: AutoScrollContainer,
  model: ChangeAddressConfirmationViewModel,
  controller: forwards(['goOn']),
  titlebar: changeAddress,
  // The address is only displayed here. The rows have no handler, so the one way onward is the
  // Continue button.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          titleText: 'Your new address',
          itemTpl: AddressRow.CantEdit,
          binder: { rowItems: '{addressDisplay}' },
        }),
        BasicMessage.create({ variant: 'transparent', message: content('BACT0942') }),
        Actions.create({ items: () => [PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' })] }),
      ],
    }),
  ],
})

/** What a move means, and the tick without which nothing is changed. */
export const ChangeAddressSubmit = noticeScreen({
  name: 'Quillmarsh.view.Customer.ManageAddress.ChangeAddressSubmit',
  model: class extends model({ changeChecked: flag(false) }) {},
  controller: forwards(['contactUs']),
  titlebar: changeAddress,
  icon: 'large_icon_info',
  heading: 'Important information',
  text: 'BACT0943',
  // The checkbox is bound to changeChecked, which starts as false. The text function of the button
  // below gives false until the box is ticked and 'Confirm address' afterwards, so the tick
  // governs the confirm event.
  items: () => [
    LinkButton.create(contactUs),
    Checkbox.create({ mode: 'round', labelText: content('BACT0944'), binder: { checked: '{changeChecked}' } }),
  ],
  buttons: [{ text: (m) => m.changeChecked && 'Confirm address', event: 'confirm' }],
})

/**
 * What the summary screen shows for one outcome. The notice binds to these four fields by path, as
 * in '{summary.heading}', so a renamed field has to be renamed there too.
 */
interface Summary {
  icon: IconName
  iconColour: IconColour
  heading: string
  text: string
}

const WARNING = { icon: 'large_bi_col_icon_warning_2_rgb', iconColour: 'orange-1' } as const
/**
 * Stands for total failure and for any outcome that has no entry in summaries.
 */
const nowhere: Summary = {
  ...WARNING,
  heading: "Sorry, we couldn't update your address",
  text: "You'll need to contact us to change your address.",
}

/**
 * The type promises a Summary for every number, but a missing key gives undefined at run time; the
 * view model therefore falls back on nowhere. A new outcome needs an entry here to get its own
 * wording.
 */
const summaries: Record<number, Summary> = {
  [Outcome.Success]: {
    icon: 'icon_information_success',
    iconColour: 'positive-positive',
    heading: 'Your address has been updated',
    text: "We've updated your address for all your accounts.",
  },
  [Outcome.PartialFailure]: {
    ...WARNING,
    heading: "Sorry, we couldn't update your address across all accounts",
    text: 'While your new address may show in your personal details, it has not been possible to apply this change to all your accounts. To update your address on all of your accounts, please contact us.',
  },
}

/**
 * Starts as total failure, so the screen never claims a change before an outcome has been set.
 */
class ChangesSummaryViewModel extends model({ outcome: number(Outcome.TotalFailure) })
  .computed('summary', ({ outcome }) => summaries[outcome] ?? nowhere)
  .computed('notes', ({ outcome }) => {
    // Built anew on each computation, as unshift and push below alter the array in place.
    const notes: Wording[] = [content('BACT0945')]
    // Both added notes assume that at least some accounts were changed. Success and partial
    // failure therefore give three paragraphs, with the mortgage note first and the one on joint
    // statements last; total failure gives the middle one alone.
    if (outcome !== Outcome.TotalFailure) {
      notes.unshift('Changes to mortgage accounts can take up to 3 working days to update.')
      notes.push("Your new address may appear on joint statements. If you're concerned, please contact us.")
    }
    // Each note is wrapped in its own paragraph first, and the outer template then joins them into
    // one piece of markup for the message.
    return html`${notes.map((note) => html`<p>${note}</p>`)}`
  }) {}

/** What became of the change. */
export const ChangesSummary = screen({
  name: 'Quillmarsh.view.Customer.ManageAddress.ChangesSummary',
  base: DynamicDockingContainer,
  model: ChangesSummaryViewModel,
  controller: forwards(['contactUs', 'leave']),
  titlebar: { title: 'Summary of changes', leftBtn: { titleText: 'Close', handler: 'leave' } },
  // Done and the Close button of the title bar share the handler leave, so both ways out send the
  // same event.
  items: () => [
    Notice.create({
      binder: {
        icon: '{summary.icon}',
        iconColour: '{summary.iconColour}',
        heading: '{summary.heading}',
        text: '{summary.text}',
      },
      items: [
        BasicMessage.create({ variant: 'orange', icon: 'info_circle', binder: { message: '{notes}' } }),
        PrimaryButton.create({ titleText: 'Done', handler: 'leave' }),
        LinkButton.create(contactUs),
      ],
    }),
  ],
})

/**
 * Has no view model, since nothing on it depends on the member or on the outcome. Its title bar
 * offers Close, which sends leave, and no way back into the change.
 */
export const ChangeAddressContactUs = screen({
  name: 'Quillmarsh.view.Customer.ManageAddress.ChangeAddressContactUs',
  base: AutoScrollContainer,
  controller: forwards(['leave']),
  titlebar: { title: 'Change address', leftBtn: { titleText: 'Close', handler: 'leave' } },
  // Unlike the current address screen, this one passes no speak function, so the screen reader
  // gets the contact texts unaltered.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: 'Contact us' }),
        Html.create({
          tag: 'p',
          html: 'If you have any questions or concerns, please get in touch with us in one of the following ways:',
        }),
        waysToReachUs(),
      ],
    }),
  ],
})

/** For addresses that only the Internet Bank takes. */
export const ChangeAddressOnIB = noticeScreen({
  name: 'Quillmarsh.view.Customer.ManageAddress.ChangeAddressOnIB',
  titlebar: changeAddress,
  icon: 'large_icon_info',
  iconColour: 'orange-1',
  heading: 'Please change your address on the Internet Bank',
  // Built as markup because part of the sentence is set in bold.
  text: () => html`
    We can't make this change in the app at the moment. Please log in to the Internet Bank, then choose
    <b>Manage your details and settings</b>. Or you can contact us, and we'll update it for you.`,
  buttons: [{ text: 'Contact us', event: 'contactUs' }],
})
