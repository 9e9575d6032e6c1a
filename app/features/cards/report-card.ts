/*
 * Defines the screens for reporting a lost or stolen card, from the question of what happened to
 * the final notice, and one for cards that need a telephone call instead. Their view models all
 * build on reportOf, which turns the card, the reported status and the address into a growing list
 * of facts. The screens hold no logic of the report: apart from the call button, which dials by
 * itself, their buttons are forwarded to the journey. It shows the next screen with fresh values.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { CardDetails, type CardRow } from '#ccl/markup/cards'
import { row } from '#ccl/markup/row'
import { content, contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { multilineAddress } from '#framework/formatters/texts'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { dialNumber } from '#messages/telephone'
import { Component } from '#screen/component'
import type { Markup } from '#screen/markup'
import { CardDetailsViewModel } from './card-details'

/**
 * Used as the heading where the question is put and as the caption of the answer on later screens,
 * so both read the same. The answer's row is left out while reportedStatus is null.
 */
const QUESTION = "What's happened to this card?"

/** The card that a report is about, and what has been said of it so far: at last also where the new one goes. */
const reportOf = (sentTo?: string) =>
  CardDetailsViewModel.computed('address', ({ cardAddress }) => cardAddress && multilineAddress(cardAddress)).computed(
    'facts',
    (m): Markup[] => [
      CardDetails(m as CardRow),
      ...(m.reportedStatus === null ? [] : [row({ caption: QUESTION, title: m.reportedText })]),
      ...(sentTo ? [row({ caption: sentTo, title: m.address })] : []),
    ],
  )

/**
 * The rows are finished markup by the time they get here, so the template hands each one through
 * unchanged. It is a function so that each screen creates a row group of its own.
 */
const facts = () => RowGroup.create({ itemTpl: (fact: Markup) => fact, binder: { rowItems: '{facts}' } })

/**
 * The success screen spreads this and replaces leftBtn with Close: once the card is stopped, there
 * is no step to go back to.
 */
const titlebar = { title: 'Lost or Stolen Card', leftBtn: 'backorcancel' }

/** These screens slide up over the cards. */
const common = { base: AutoScrollContainer, showInSubContainer: true, titlebar }

/** Asks what has happened. */
export const ReportCard = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.ReportCard',
  model: class extends reportOf() {},
  controller: forwards(['reportLost', 'reportStolen']),
  // Hiding on '{!isCreditCard}' means that the yellow message shows for credit cards only. The two
  // buttons differ just in the event they send, and the journey turns that event into the reported
  // status.
  items: () => [
    Page.create({
      items: [
        BasicMessage.create({
          variant: 'yellow',
          title: content('BACT0576'),
          message: content('BACT0581'),
          binder: { hidden: '{!isCreditCard}' },
        }),
        facts(),
        Html.create({ tag: 'h2', html: QUESTION }),
        SecondaryButton.create({ titleText: "I've lost it", handler: 'reportLost', maskOnTap: true }),
        SecondaryButton.create({ titleText: "It's been stolen", handler: 'reportStolen', maskOnTap: true }),
      ],
    }),
  ],
})

/** Asks whether the new card would get to the member. Nobody goes on before the address of this very card stands there. */
export const ReportCardAddressConfirmation = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.ReportCardAddressConfirmation',
  model: class extends reportOf() {},
  controller: forwards(['goOn', 'refuseAddress']),
  // This screen is shown twice: first with a null cardAddress, while the service is being asked,
  // and again when the address has come. Until then address is empty, so both the sheet and the
  // buttons are hidden and goOn can't be tapped. The address has a sheet of its own here because
  // reportOf got no caption for it, which keeps it out of the facts.
  items: () => [
    Page.create({
      items: [
        facts(),
        Html.create({ tag: 'h2', html: content('BACT0523') }),
        Component.create({ cls: 'ccl-sheet', binder: { html: '{address}', hidden: '{!address}' } }),
        Actions.create({
          binder: { hidden: '{!address}' },
          items: [
            PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' }),
            SecondaryButton.create({ titleText: 'This address is incorrect', handler: 'refuseAddress' }),
          ],
        }),
      ],
    }),
  ],
})

/** The last word before a card is stopped for good. */
export const ReportCardSubmitRequest = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.ReportCardSubmitRequest',
  model: class extends reportOf('This card will be permanently stopped and a replacement sent to').computed(
    'cardDeliveryDesc',
    ({ isCreditCard }) => content(isCreditCard ? 'BACT0582' : 'BACT0524'),
  ) {},
  controller: forwards(['submit']),
  // Here reportOf was given a caption, so the facts end with a row for the address that was just
  // confirmed. The text on what happens next depends on whether it is a credit card.
  items: () => [
    Page.create({
      items: [
        facts(),
        Html.create({ tag: 'h2', html: 'What happens next?' }),
        Component.create({ binder: { html: '{cardDeliveryDesc}' } }),
        Actions.create({ items: [PrimaryButton.create({ titleText: 'Submit request', handler: 'submit' })] }),
      ],
    }),
  ],
})

/** The card is stopped, and a new one on its way. */
export const ReportCardSuccess = noticeScreen({
  name: 'Quillmarsh.view.Accounts.Card.ReportCardSuccess',
  showInSubContainer: true,
  model: class extends reportOf('This card has been permanently stopped and a replacement sent to').computed(
    'isSelectCreditCard',
    ({ AccountType }) => AccountType?.toLowerCase() === 'selectcreditcard',
  ) {},
  controller: forwards(['close']),
  titlebar: { ...titlebar, leftBtn: { titleText: 'Close', handler: 'close' } },
  icon: 'icon_information_success',
  iconColour: 'positive-positive',
  heading: 'BACT0526',
  // A function, since the text depends on the card: BACT0583 for a credit card, BACT0529 for
  // others.
  text: ({ isCreditCard }) => content(isCreditCard ? 'BACT0583' : 'BACT0529'),
  // The message with a number to call shows for one account type only. That type is compared in
  // lower case, so "SelectCreditCard" matches too, and a card without an AccountType counts as
  // another type.
  items: () => [
    BasicMessage.create({
      variant: 'yellow',
      showIcon: false,
      message: content('BACT0585'),
      screenReaderText: exitAndLaunch(contentText('BACT0585'), 'call'),
      binder: { hidden: '{!isSelectCreditCard}' },
    }),
    facts(),
  ],
  buttons: [{ text: 'Done', handler: 'close' }],
})

/**
 * The order of the steps matters: addressChangeContactNumber and spokenCall read number, so it has
 * to be computed before them. A credit card takes BACT0319, and if that held "0123", the button
 * would say "Call 0123". Visible label, spoken label and dialled number thus come from one value.
 */
class YouNeedToCallUsViewModel extends reportOf()
  .computed('number', ({ isCreditCard }) => contentText(isCreditCard ? 'BACT0319' : 'BACT0316'))
  .computed('addressChangeContactNumber', ({ number }) => `Call ${number}`)
  .computed('spokenCall', ({ number }) => exitAndLaunch(`Call ${number}`, 'call'))
  .computed('abroadNumber', ({ isCreditCard }) => content(isCreditCard ? 'BACT0584' : 'BACT0540')) {}

/**
 * The call is made right here, so the journey needs no listener for this screen.
 */
class YouNeedToCallUsViewController extends ViewController<YouNeedToCallUsViewModel> {
  call(): void {
    dialNumber(this.viewModel.values.number)
  }
}

/** For cards that can be reported only by telephone. */
export const YouNeedToCallUs = noticeScreen({
  name: 'Quillmarsh.view.Accounts.Card.YouNeedToCallUs',
  showInSubContainer: true,
  model: YouNeedToCallUsViewModel,
  controller: YouNeedToCallUsViewController,
  titlebar: { title: 'Manage Cards', leftBtn: 'closeifchild' },
  icon: 'large_icon_info',
  iconColour: 'red-1',
  heading: 'BACT0527',
  text: 'BACT0528',
  // The journey shows this screen before anything has been reported, so the facts are just the
  // card itself, with neither an answer nor an address.
  items: () => [
    facts(),
    PrimaryButton.create({
      handler: 'call',
      maskOnTap: false,
      binder: { titleText: '{addressChangeContactNumber}', screenReaderText: '{spokenCall}' },
    }),
    Component.create({ cls: 'ccl-text-body-small', binder: { html: '{abroadNumber}' } }),
    Component.create({ cls: 'ccl-text-body-small', html: content('BACT0535') }),
  ],
})
