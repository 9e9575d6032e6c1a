import { Reports } from '#analytics/reports'
import { Cards } from '#api/accounts/cards'
import { globalSuccessOverlay } from '#ccl/globals'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { isIPhone } from '#framework/platform'
import { CallCancelled, codeOf, errorWillCauseRedirect } from '#framework/requests/failure'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { CardListModel, CardModel } from '#model/accounts/cards'
import { qmPlugins } from '#phone/plugins'
import { isCardInUse } from '#rules/cards'
import { findById } from '#screen/record'
import { BlankView } from '#shell/blank-view'
import { Journey } from '#shell/journey'
import { fillWith } from '../shared/filled-later'
import { detailsOf } from './card-details'
import { type CardDetailsListItemViewModel, CardList } from './card-list'
import { NoCards } from './no-cards'
import { wallet } from './wallets'

type CardListView = InstanceType<typeof CardList>
type Card = CardDetailsListItemViewModel

/** Shows members their cards, and lets them freeze one, put it into the phone's wallet, or report it. */
export class CardListController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.CardListController'
  override readonly showViewsInSubContainer = 'ifChild'
  override readonly childControllers = ['Accounts.LostStolenCardsController']

  /** Whoever comes back from one of the phone's screens finds the card that they left. */
  private lastActiveCardIndex: number | null = null

  override routes() {
    return { cardlist: this.showCardList }
  }

  override listeners(): void {
    this.hears(CardList, {
      addToWallet: this.addToWallet,
      freeze: this.freeze,
      reportLost: (view) => qmPlugins.nativeView.showReportLostOrStolenCard(this.goFrom(view)),
      limitGambling: (view) => qmPlugins.nativeView.showGamblingControls?.(this.goFrom(view)),
    })
  }

  private goFrom({ viewModel }: CardListView): number {
    const { CardIndex } = viewModel.values.cardInFront!.values
    this.lastActiveCardIndex = CardIndex
    return CardIndex!
  }

  async showCardList(): Promise<void> {
    const { showManageCards } = qmPlugins.nativeView
    if (showManageCards) {
      showManageCards()
      this.showUnreported(BlankView)
      return
    }
    const view = this.showUnreported(CardList)
    try {
      await fillWith(view, loadCards(), (cards) => cards)
    } catch (error) {
      // What is on its way is dropped when a card changes.
      if (error instanceof CallCancelled) return this.showCardList()
      // Nobody is left before an empty screen.
      if (!(await errorWillCauseRedirect(error))) this.show(NoCards, { hasFailed: true })
      throw error
    }
    const { viewModel } = view
    if (viewModel.values.carouselAriaHidden) {
      showMessage(getMessage('M453', () => viewModel.set('carouselAriaHidden', false)))
    }
    if (viewModel.values.cardDetails.length) this.turnToLastActive(view)
    else this.show(NoCards, { hasFailed: false })
  }

  private turnToLastActive(view: CardListView): void {
    // The rows have put their view models there: the pictures follow the same ones.
    const cards = view.viewModel.values.cardDetails as Card[]
    const place = cards.findIndex(({ values }) => values.CardIndex === this.lastActiveCardIndex)
    view.viewModel.applyData({ activeCardIndex: Math.max(0, place), carouselCardDetails: cards })
    report(view)
  }

  private async addToWallet({ viewModel }: CardListView): Promise<void> {
    const { holder, cardInFront: card } = viewModel.values
    const { added, subState, add, read } = wallet()
    try {
      await add(card!.values, holder)
    } catch (error) {
      if (codeOf(error)) throw error
      return console.warn(error)
    }
    globalSuccessOverlay().showOverlay({
      text: added,
      trackState: true,
      trackStateName: 'Accounts.Card.CardList',
      subStateName: [subState, 'success'],
    })
    const inWallet = await read().catch(() => null)
    if (inWallet) card!.applyData(inWallet(card!.values))
  }

  /** The switches show what the member wants. Whatever comes of it, they then show what is. */
  private async freeze(view: CardListView): Promise<void> {
    const { cardInFront, carouselCardDetails: shown } = view.viewModel.values
    const { CardIndex, AccountGroupType, toggleSelected } = cardInFront!.values
    const wanted = toggleSelected === true
    // The list may come anew meanwhile.
    const cards = () => view.viewModel.values.carouselCardDetails
    try {
      const outcome = await this.sends(Cards.updateCardFreezeStatus(CardIndex!, wanted), () => {})
      if ('refused' in outcome) throw outcome.failure
      for (const card of cards()) if (card.values.CardIndex === CardIndex) card.set('isFrozen', wanted)
      report(view, wanted ? '.freezesuccessful' : '.unfreezesuccessful', {
        'tpx.qmx_servicing.qmx_frozen_card_product_type':
          AccountGroupType === 'CurrentAccount' ? 'current account' : 'credit card',
      })
      const { Cards: now } = outcome.answer
      // The answer may lack some, which says nothing about their places.
      const isElsewhere = ({ values }: Card) => {
        const there = findById(now, values.CardIndex!)
        return there !== null && !isSameCard(values, there)
      }
      if (shown.some(isElsewhere)) this.loadAnew(cardInFront!, now)
    } finally {
      for (const card of cards()) card.set('toggleSelected', card.values.isFrozen)
    }
  }

  /** The service goes by the places that the cards have now. Nothing can be done with the old ones any more. */
  private loadAnew({ values }: Card, now: readonly CardModel[]): void {
    this.lastActiveCardIndex = now.find((card) => isSameCard(values, card))?.CardIndex ?? null
    this.endScreens()
    Navigation.redirectTo('cardlist', { again: true, slide: 'none' })
  }
}

type Recognised = Pick<CardModel, 'MaskedPAN' | 'ExpiryDate'>

/** Wherever it stands. A renewed card may have the number of the one before. */
const isSameCard = (one: Recognised, other: Recognised) =>
  one.MaskedPAN === other.MaskedPAN && Number(one.ExpiryDate) === Number(other.ExpiryDate)

function report(view: CardListView, suffix = '', data?: Record<string, unknown>): void {
  view.setTrackStatePageName(`Accounts.Card.CardList${suffix}`)
  Reports.trackState(view, data)
  view.setTrackStatePageName('Accounts.Card.CardList')
}

/** The cards, and what the phone's wallet knows of each. */
async function loadCards() {
  await Cards.getCards.refresh()
  const inWallet = await wallet()
    .read()
    .catch(() => () => ({}))
  // If a card has changed since, they are asked for again.
  const answer = await Cards.getCards()
  return {
    holder: answer.CustomerName,
    cardDetails: cardsOf(answer).map((card): object => ({ ...card, ...inWallet(card) })),
    carouselAriaHidden: answer.PartialFailure,
  }
}

/** The cards with what the member may do with each. */
function cardsOf({ Cards, CustomerName }: CardListModel) {
  const isApple = isIPhone()
  const [applePay, googlePay, googlePayCC, gamblingBlock] = (
    ['ApplePay', 'GooglePay', 'GooglePayCC', 'GamblingBlock'] as const
  ).map(Feature.isEnabled)
  // The phone has the screen for it.
  const gambling = gamblingBlock && qmPlugins.nativeView.showGamblingControls
  return Cards.map((card) => {
    const isAvailable = isCardInUse(card.CardStatus)
    // A wallet shows the holder's name.
    const canBeInWallet = isAvailable && Boolean(CustomerName)
    const isForApple = Boolean(isApple && applePay && canBeInWallet)
    const isCreditCard = card.AccountGroupType === 'CreditCard'
    const details = detailsOf(card)
    return {
      ...details,
      isEligibleForApplePay: isForApple,
      isEligibleForGooglePay: Boolean(!isApple && googlePay && canBeInWallet && (googlePayCC || !isCreditCard)),
      isEligibleForGambling: Boolean(gambling && isAvailable),
      phoneProvisioningAvailable: isForApple,
      watchProvisioningAvailable: isForApple,
      toggleSelected: details.isFrozen,
    }
  })
}
