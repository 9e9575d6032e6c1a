import { Reports } from '#analytics/reports'
import { Cards } from '#api/accounts/cards'
import { globalSuccessOverlay } from '#ccl/globals'
import { Device, Failures } from '#framework/external'
import { Feature } from '#framework/feature'
import { codeOf } from '#framework/requests/failure'
import { beginVisit } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { CardListModel } from '#model/accounts/cards'
import { qmPlugins } from '#phone/plugins'
import { isCardInUse } from '#rules/cards'
import { BlankView } from '#shell/blank-view'
import { Journey } from '#shell/journey'
import { protectedCall } from '#shell/protected-call'
import { detailsOf } from './card-details'
import { type CardDetailsListItemViewModel, CardList } from './card-list'
import { NoCards } from './no-cards'
import { wallet } from './wallets'

type CardListView = InstanceType<typeof CardList>

/** Shows members their cards, and lets them freeze one, put it into the phone's wallet, or report it. */
export class CardListController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.CardListController'
  override readonly showViewsInSubContainer = 'ifChild'
  override readonly childControllers = ['Accounts.LostStolenCardsController']

  /** Whoever comes back from one of the phone's screens finds the card that they left. */
  private lastActiveCardIndex: number | null = null
  private customerName: string | null = null

  override routes() {
    return { cardlist: this.showCardList }
  }

  override listeners(): void {
    this.hears(CardList, {
      addToWallet: this.addToWallet,
      reportCardAsLostOrStolen: (index: number) => {
        this.lastActiveCardIndex = index
        qmPlugins.nativeView.showReportLostOrStolenCard(index)
      },
      gamblingSettingsSelected: (index: number) => {
        this.lastActiveCardIndex = index
        qmPlugins.nativeView.showGamblingControls?.(index)
      },
      updateCardFreezeStatus: this.updateCardFreezeStatus,
    })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.customerName = null
  }

  async showCardList(): Promise<void> {
    const { showManageCards } = qmPlugins.nativeView
    if (showManageCards) {
      showManageCards()
      this.present(BlankView)
      return
    }
    const view = this.present(CardList)
    try {
      const answer = await beginVisit(view)(Cards.getCards.refresh())
      this.customerName = answer.CustomerName
      if (answer.PartialFailure) this.tellOfMissingCards(view)
      if (!answer.Cards.length) this.show(NoCards)
      else await this.fill(view, answer)
    } catch (error) {
      const code = codeOf(error)
      // A dialog alone would leave the member before an empty screen.
      if (code && !(await Failures.fillsScreen(code))) this.show(NoCards)
      throw error
    }
  }

  private tellOfMissingCards({ viewModel }: CardListView): void {
    viewModel.set('carouselAriaHidden', true)
    showMessage(getMessage('M453', () => viewModel.set('carouselAriaHidden', false)))
  }

  private async fill(view: CardListView, answer: CardListModel): Promise<void> {
    const inWallet = await wallet()
      .read()
      .catch(() => () => ({}))
    if (view.destroyed) return
    const cards: object[] = cardsOf(answer).map((card) => ({ ...card, ...inWallet(card) }))
    view.viewModel.applyData({ cardDetails: cards })
    // The rows have put their view models there: the pictures follow the same ones.
    const shown = cards as CardDetailsListItemViewModel[]
    const place = shown.findIndex(({ values }) => values.CardIndex === this.lastActiveCardIndex)
    view.viewModel.applyData({ activeCardIndex: Math.max(0, place), carouselCardDetails: shown })
    report(view)
  }

  private async addToWallet({ viewModel }: CardListView): Promise<void> {
    const { carouselCardDetails, activeCardIndex } = viewModel.values
    const card = carouselCardDetails[activeCardIndex ?? 0]!
    const { added, subState, add, read } = wallet()
    try {
      await add(card.values, this.customerName ?? '')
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
    if (inWallet) card.applyData(inWallet(card.values))
  }

  /** The switch shows what the member wants. Whatever comes of it, it then shows what is. */
  private async updateCardFreezeStatus(index: number, freeze: boolean, view: CardListView): Promise<void> {
    const card = view.viewModel.values.carouselCardDetails.find(({ values }) => values.CardIndex === index)!
    try {
      const outcome = await protectedCall(Cards.updateCardFreezeStatus(index, freeze))
      if (typeof outcome === 'string') return
      if ('refused' in outcome) {
        if (outcome.failure) throw outcome.failure
        return showMessage(getMessage<string>(outcome.refused))
      }
      card.set('IsFrozen', freeze)
      const kind = card.values.AccountGroupType === 'CurrentAccount' ? 'current account' : 'credit card'
      report(view, freeze ? '.freezesuccessful' : '.unfreezesuccessful', {
        'tpx.qmx_servicing.qmx_frozen_card_product_type': kind,
      })
    } finally {
      card.set('toggleSelected', card.values.IsFrozen)
    }
  }
}

function report(view: CardListView, suffix = '', data?: Record<string, unknown>): void {
  view.setTrackStatePageName(`Accounts.Card.CardList${suffix}`)
  Reports.trackState(view, data)
  view.setTrackStatePageName('Accounts.Card.CardList')
}

/** The cards with what the member may do with each. */
function cardsOf({ Cards, CustomerName }: CardListModel) {
  const isApple = Device.information().platform === 'iOS'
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
      IsEligibleForApplePay: isForApple,
      IsEligibleForGooglePay: Boolean(!isApple && googlePay && canBeInWallet && (googlePayCC || !isCreditCard)),
      IsEligibleForGambling: Boolean(gambling && isAvailable),
      PhoneProvisioningAvailable: isForApple,
      WatchProvisioningAvailable: isForApple,
      toggleSelected: details.IsFrozen,
    }
  })
}
