import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { getIconWithClass } from '#ccl/icons'
import { CardDetails, type CardRow } from '#ccl/markup/cards'
import { content, contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { multilineAddress } from '#framework/formatters/texts'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { dialNumber } from '#messages/telephone'
import { CardAction } from '#model/enums/cards'
import { Component } from '#screen/component'
import { list } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { CardDetailsViewModel } from './card-details'

/** The card that a report is about, and what has been said of it so far. */
class ReportCardViewModel extends CardDetailsViewModel.with({
  /** Where the new card goes. Null until the service has said so for this card. */
  addressLines: list<string>(),
})
  .computed('card', (m) => html`<div class="ccl-sheet">${CardDetails(m as CardRow)}</div>`)
  .computed('address', ({ addressLines }) => addressLines && multilineAddress(addressLines))
  .computed('choice', ({ ReportedStatus, MessageToDisplay }) =>
    ReportedStatus === null ? null : fact("What's happened to this card?", MessageToDisplay),
  ) {}

/** A small label with its answer below. */
const fact = (label: string, answer: Markup | string | null): Markup =>
  html`<div class="ccl-sheet"><small>${label}</small><br><strong>${answer}</strong></div>`

const TITLE = 'Lost or Stolen Card'
const bound = (name: string) => Component.create({ binder: { html: `{${name}}`, hidden: `{!${name}}` } })

/** What all these screens have in common. They slide up over the cards. */
const common = { base: AutoScrollContainer, model: ReportCardViewModel, showInSubContainer: true }

/** Asks what has happened. */
export const ReportCard = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.ReportCard',
  controller: forwards({
    tapLost: { event: 'reportCard', args: [CardAction.Lost] },
    tapStolen: { event: 'reportCard', args: [CardAction.Stolen] },
  }),
  titlebar: { title: TITLE, leftBtn: 'backorcancel' },
  items: () => [
    Page.create({
      items: [
        BasicMessage.create({
          variant: 'yellow',
          title: content('BACT0576'),
          message: content('BACT0581'),
          binder: { hidden: '{!IsCreditCard}' },
        }),
        bound('card'),
        Html.create({ tag: 'h2', html: "What's happened to this card?" }),
        SecondaryButton.create({ titleText: "I've lost it", handler: 'tapLost', maskOnTap: true }),
        SecondaryButton.create({ titleText: "It's been stolen", handler: 'tapStolen', maskOnTap: true }),
      ],
    }),
  ],
})

/** Asks whether the new card would get to the member. Nobody goes on before the address of this very card stands there. */
export const ReportCardAddressConfirmation = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.ReportCardAddressConfirmation',
  controller: forwards({
    tapAddressIsCorrect: { event: 'onAddressConfirmation', args: [true] },
    tapAddressIsIncorrect: { event: 'onAddressConfirmation', args: [false] },
  }),
  titlebar: { title: TITLE, leftBtn: 'backorcancel' },
  items: () => [
    Page.create({
      items: [
        bound('card'),
        bound('choice'),
        Html.create({ tag: 'h2', html: content('BACT0523') }),
        Component.create({ cls: 'ccl-sheet', binder: { html: '{address}', hidden: '{!address}' } }),
        Actions.create({
          items: () => [
            PrimaryButton.create({
              titleText: 'Continue',
              handler: 'tapAddressIsCorrect',
              binder: { disabled: '{!address}' },
            }),
            SecondaryButton.create({ titleText: 'This address is incorrect', handler: 'tapAddressIsIncorrect' }),
          ],
        }),
      ],
    }),
  ],
})

const sentTo = (label: string) => (m: ReportCardViewModel['$values']) => fact(label, m.address)

/** The last word before a card is stopped for good. */
export const ReportCardSubmitRequest = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.ReportCardSubmitRequest',
  model: class extends ReportCardViewModel.computed(
    'delivery',
    sentTo('This card will be permanently stopped and a replacement sent to'),
  ).computed('cardDeliveryDesc', ({ IsCreditCard }) => content(IsCreditCard ? 'BACT0582' : 'BACT0524')) {},
  controller: forwards({ tapSubmit: 'submitRequest' }),
  titlebar: { title: TITLE, leftBtn: 'backorcancel' },
  items: () => [
    Page.create({
      items: [
        bound('card'),
        bound('choice'),
        bound('delivery'),
        Html.create({ tag: 'h2', html: 'What happens next?' }),
        bound('cardDeliveryDesc'),
        Actions.create({ items: () => [PrimaryButton.create({ titleText: 'Submit request', handler: 'tapSubmit' })] }),
      ],
    }),
  ],
})

const sign = (name: 'icon_information_success' | 'large_icon_info', colour: string) =>
  Html.create({ cls: 'ccl-center', html: getIconWithClass(name, ['ccl-icon-60', `ccl-icon-${colour}`]) })

/** The card is stopped, and a new one on its way. */
export const ReportCardSuccess = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.ReportCardSuccess',
  model: class extends ReportCardViewModel.computed(
    'delivery',
    sentTo('This card has been permanently stopped and a replacement sent to'),
  )
    .computed('replacementCardSLA', ({ IsCreditCard }) => content(IsCreditCard ? 'BACT0583' : 'BACT0529'))
    .computed('isSelectCreditCard', ({ AccountType }) => AccountType?.toLowerCase() === 'selectcreditcard') {},
  controller: forwards({ closeTap: 'closeTap' }),
  titlebar: { title: TITLE, leftBtn: { titleText: 'Close', handler: 'closeTap' } },
  items: () => [
    Page.create({
      items: [
        sign('icon_information_success', 'positive-positive'),
        Html.create({ tag: 'h2', cls: 'ccl-center', html: content('BACT0526') }),
        Component.create({ cls: 'ccl-center', binder: { html: '{replacementCardSLA}' } }),
        BasicMessage.create({
          variant: 'yellow',
          showIcon: false,
          message: content('BACT0585'),
          screenReaderText: exitAndLaunch(contentText('BACT0585'), 'call'),
          binder: { hidden: '{!isSelectCreditCard}' },
        }),
        bound('card'),
        bound('choice'),
        bound('delivery'),
      ],
    }),
  ],
})

class YouNeedToCallUsViewModel extends ReportCardViewModel.computed('number', ({ IsCreditCard }) =>
  contentText(IsCreditCard ? 'BACT0319' : 'BACT0316'),
)
  .computed('addressChangeContactNumber', ({ number }) => `Call ${number}`)
  .computed('spokenCall', ({ number }) => exitAndLaunch(`Call ${number}`, 'call'))
  .computed('abroadNumber', ({ IsCreditCard }) => content(IsCreditCard ? 'BACT0584' : 'BACT0540')) {}

class YouNeedToCallUsViewController extends ViewController<YouNeedToCallUsViewModel> {
  tapDialLostOrStolen(): void {
    dialNumber(this.viewModel.values.number)
  }
}

/** For cards that can be reported only by telephone. */
export const YouNeedToCallUs = screen({
  ...common,
  name: 'Quillmarsh.view.Accounts.Card.YouNeedToCallUs',
  model: YouNeedToCallUsViewModel,
  controller: YouNeedToCallUsViewController,
  titlebar: { title: 'Manage Cards', leftBtn: 'closeifchild' },
  items: () => [
    Page.create({
      items: [
        sign('large_icon_info', 'red-1'),
        Html.create({ tag: 'h2', cls: 'ccl-center', html: content('BACT0527') }),
        Component.create({ cls: 'ccl-center', html: content('BACT0528') }),
        bound('card'),
        bound('choice'),
        PrimaryButton.create({
          handler: 'tapDialLostOrStolen',
          maskOnTap: false,
          binder: { titleText: '{addressChangeContactNumber}', screenReaderText: '{spokenCall}' },
        }),
        Component.create({ cls: 'ccl-text-body-small', binder: { html: '{abroadNumber}' } }),
        Component.create({ cls: 'ccl-text-body-small', html: content('BACT0535') }),
      ],
    }),
  ],
})
