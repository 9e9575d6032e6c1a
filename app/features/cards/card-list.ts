/*
 * Builds the screen that shows a carousel of card pictures with the details and actions of one
 * card beneath. Carousel and rows are bound to separate lists in one view model, and
 * activeCardIndex ties them together: it places the carousel, picks the row on show and selects
 * cardInFront. Taps in a row are passed on by the screen's controller, under names that must match
 * the handlers in the row. A mask lies over the screen while the carousel moves.
 */
import { isAndroid, isIPhone } from '#framework/platform'
import './card-list.css'
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { WalletButton } from '#ccl/component/button/wallet-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { RowGroup } from '#ccl/component/list/row-group'
import { TemplateText } from '#ccl/component/list/template-button'
import { Carousel } from '#ccl/component/navigation/carousel'
import { Config } from '#ccl/config'
import { CardListItem, type CardRow } from '#ccl/markup/cards'
import { row } from '#ccl/markup/row'
import { content, contentText } from '#framework/cms'
import { Mask } from '#framework/external'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { arrow } from '#rows/row-group'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, list, number, text } from '#screen/fields'
import { html } from '#screen/markup'
import { arrival } from '../shared/filled-later'
import { AccountCard, CardDetailsViewModel } from './card-details'

/**
 * Adds wallet facts and the switch's own state to the shared card values. Because toggleSelected
 * is apart from isFrozen, the switch can move on a tap while the picture keeps to isFrozen until
 * the freeze has gone through. For an Apple card, canAddToWallet holds while the phone or the
 * watch can still take it; for a Google card it ends once the card has been added.
 */
export class CardDetailsListItemViewModel extends CardDetailsViewModel.with({
  isEligibleForApplePay: flag(false),
  isEligibleForGooglePay: flag(false),
  isAlreadyAddedToGooglePay: flag(false),
  watchIsPaired: flag(false),
  phoneProvisioningAvailable: flag(false),
  watchProvisioningAvailable: flag(false),
  /** What the switch shows. The card itself may still be otherwise. */
  toggleSelected: flag(false),
})
  .computed('canAddToWallet', (m) =>
    m.isEligibleForApplePay
      ? m.phoneProvisioningAvailable || m.watchProvisioningAvailable
      : m.isEligibleForGooglePay && !m.isAlreadyAddedToGooglePay,
  )
  .computed('walletText', (m) => {
    // The Google flag that brings up this text also turns canAddToWallet off for a Google card, so
    // the line takes the button's place.
    if (isAndroid()) return m.isAlreadyAddedToGooglePay ? 'Added to Google Pay' : null
    // Null hides the line through its binder. While the phone can still take the card, the button
    // is on offer without it.
    if (!m.isEligibleForApplePay || m.phoneProvisioningAvailable) return null
    // The phone can no longer take the card here. If the watch can, the button stays beside this
    // text; if neither can, canAddToWallet is false and the second text stands alone.
    return m.watchProvisioningAvailable
      ? 'You can add this card to your Apple Watch too'
      : "You've already added this card to your Apple Wallet"
  })
  .computed(
    'toggleScreenReaderText',
    (m) => `Freeze card ${m.toggleSelected ? 'ON' : 'OFF'}, double tap to toggle setting`,
  )
  .computed('warningMessage', (m) => content(m.isCreditCard ? 'BACT0613' : 'BACT0533'))
  .computed('panel', (m) => html`<div class="ccl-sheet">${CardListItem(m as CardRow)}</div>`) {}

/**
 * Used as tpl by the rows that open another screen; it receives the row's data, which is therefore
 * the bare title.
 */
const leadsOn = (title: string) => row({ title, end: arrow(), cls: 'ccl-row-plain' })

/**
 * Asked when the items are built, not when the module loads. Whatever is not an iPhone gets the
 * Google name.
 */
const wallet = () => (isIPhone() ? 'Apple Wallet' : 'Google Wallet')

/** One card's details, and what can be done with it. Only the card in front can be tapped: the list's screen answers. */
export const CardDetailsListItem = screen({
  name: 'Quillmarsh.view.Accounts.Card.CardDetailsListItem',
  base: Container,
  cls: 'card-details',
  model: CardDetailsListItemViewModel,
  // The binders split the items by isCardActive: a card in use gets the rows for freezing,
  // reporting and gambling, another gets the red warning and the advice on stopped cards. A
  // handler added here also has to be named in the forwards list of CardList, or the controller
  // has nothing to hear.
  items: () => [
    WalletButton.create({
      titleText: wallet(),
      screenReaderText: `Add to ${wallet()}. Tap to add this card to your ${wallet()}`,
      handler: 'addToWallet',
      maskOnTap: false,
      binder: { hidden: '{!canAddToWallet}' },
    }),
    Component.create({
      cls: 'ccl-text-body-small ccl-center',
      binder: { html: '{walletText}', hidden: '{!walletText}' },
    }),
    TemplateText.create({ binder: { html: '{panel}' } }),
    BasicMessage.create({
      variant: 'red',
      icon: 'icon_information_error',
      binder: { message: '{warningMessage}', hidden: '{isCardActive}' },
    }),
    Component.create({
      cls: 'ccl-text-body-small',
      html: html`You can still use Apple Pay, Google Pay and Samsung Pay.<br>Find out more about <a href="${Config.App.Url.StoppedCards}">using these while your card is stopped.</a>`,
      binder: { hidden: '{isCardActive}' },
    }),
    RowGroup.create({
      binder: { hidden: '{!isCardActive}' },
      rowItems: [
        EditableRowToggle.create({
          label: 'Freeze card',
          subtext: contentText('BACT0965'),
          sendAnalytics: true,
          binder: {
            selected: '{toggleSelected}',
            hidden: '{notEligibleForFreeze}',
            screenReaderText: '{toggleScreenReaderText}',
          },
          vcListeners: { change: 'freeze' },
        }),
        {
          tpl: leadsOn,
          data: 'Report lost or stolen',
          screenReaderText: 'Report lost or stolen: the card above',
          handler: 'reportLost',
        },
        {
          tpl: leadsOn,
          data: 'Gambling',
          handler: 'limitGambling',
          binder: { hidden: '{!isEligibleForGambling}' },
        },
      ],
    }),
  ],
})

/**
 * State shared by carousel and rows. cardInFront is looked up in carouselCardDetails, so it is
 * null until the controller has filled that list, and also when the index lies past its end.
 * activeCardIndex is a place in the list and not a CardIndex: cards 4 and 7 stand at places 0 and
 * 1.
 */
class CardListViewModel extends model({
  ...arrival,
  /** As phone wallets show them. */
  holder: text(''),
  /** The list's rows put their view models in the places of these; the carousel shows the same ones. */
  cardDetails: list<object>([]),
  carouselCardDetails: list<CardDetailsListItemViewModel>([]),
  activeCardIndex: number(0),
  /** Nobody is to hear the cards while a dialog lies over them. */
  carouselAriaHidden: flag(false),
}).computed(
  'cardInFront',
  ({ carouselCardDetails, activeCardIndex }) => carouselCardDetails[activeCardIndex ?? 0] ?? null,
) {}

/**
 * The carousel's vcListeners name these methods as strings, so a renamed method has to be renamed
 * there too.
 */
class CardListViewController extends ViewController<CardListViewModel> {
  reportTurn(_carousel: unknown, position: number): void {
    const data = userAction({ name: 'carousel', action: 'rotation' })
    Reports.trackAction('carousel', { ...data, 'tpx.qmx_user_action.qmx_component_index': position })
    // Lifted here as well, so that after a change of card the taps do not wait on
    // animationFinished alone.
    Mask.hideMask()
  }

  /** Nobody taps on the card that is about to leave. */
  cover(): void {
    Mask.showMask()
  }

  /**
   * Takes the mask away where an animation ends without a change of card.
   */
  uncover(): void {
    Mask.hideMask()
  }
}

/** All of a member's payment cards, one in front with everything that can be done about it. */
export const CardList = screen({
  name: 'Quillmarsh.view.Accounts.Card.CardList',
  base: AutoScrollContainer,
  model: CardListViewModel,
  controller: forwards(['addToWallet', 'freeze', 'reportLost', 'limitGambling'], { base: CardListViewController }),
  tabNavigation: { index: null, hideIfChild: true },
  titlebar: { title: 'Manage Cards', leftBtn: 'closeifchild' },
  // The carousel takes activeCardIndex as its position and the list takes it as the one row to
  // show, so picture and details turn together. The list must come to life from cardDetails first,
  // since the controller fills carouselCardDetails with the view models its rows have made.
  items: () => [
    Page.create({
      items: [
        Carousel.create({
          peek: 50,
          arrows: 'card',
          pageTpl: AccountCard,
          binder: {
            position: '{activeCardIndex}',
            pages: '{carouselCardDetails}',
            ariaHidden: '{carouselAriaHidden}',
          },
          vcListeners: {
            change: 'reportTurn',
            animationStarted: 'cover',
            animationFinished: 'uncover',
          },
        }),
        ComplexList.create({
          itemViewType: CardDetailsListItem,
          binder: { data: '{cardDetails}', onlyShow: '{activeCardIndex}' },
        }),
      ],
    }),
  ],
})
