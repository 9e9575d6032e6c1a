import { Cards } from '#api/accounts/cards'
import { multilineAddress } from '#framework/formatters/texts'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import { beginVisit, onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import type { CardModel } from '#model/accounts/cards'
import { CardAction, CardFreezeStatus, CardStatus } from '#model/enums/cards'
import { Journey } from '#shell/journey'
import { detailsOf } from './card-details'
import {
  ReportCard,
  ReportCardAddressConfirmation,
  ReportCardSubmitRequest,
  ReportCardSuccess,
  YouNeedToCallUs,
} from './report-card'

const freezeStatuses: Record<number, string> = {
  [CardFreezeStatus.Frozen]: 'frozen',
  [CardFreezeStatus.NotFrozen]: 'notfrozen',
}

/** One card's report, as far as it has come. */
interface Report {
  card: CardModel
  action: number | null
  address: string[] | null
  /** For analytics: each page says what is known by then. */
  told: Record<string, string>
}

/** Stops a card that is lost or stolen, and has a new one sent. */
export class LostStolenCardsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.LostStolenCardsController'
  override readonly routePrefix = 'loststolencards'

  private report: Report | null = null

  override routes() {
    return { 'reportcard/:cardIndex': this.showCardDetails }
  }

  override listeners(): void {
    this.hears(ReportCard, {
      reportLost: () => this.askWhereToSend(CardAction.Lost),
      reportStolen: () => this.askWhereToSend(CardAction.Stolen),
    })
    this.hears(ReportCardAddressConfirmation, { goOn: this.tellWhatFollows, refuseAddress: () => showMessage('M418') })
    this.hears(ReportCardSubmitRequest, { submit: this.submit })
    this.hears(ReportCardSuccess, { close: this.returnToCards })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.report = null
  }

  async showCardDetails(cardIndex: string): Promise<void> {
    const card = await onThisRoute(Cards.getCardByIndex(cardIndex))
    const isCurrent = card.AccountGroupType === 'CurrentAccount'
    this.report = {
      card,
      action: null,
      address: null,
      told: {
        'tpx.qmx_servicing.qmx_lost_or_stolen_product_type': isCurrent ? 'current account' : 'credit card',
        'tpx.qmx_servicing.qmx_card_frozen_status': freezeStatuses[card.FreezeStatus] ?? 'unknown',
      },
    }
    const { told } = this.report
    if (card.NonActionableCard) this.show(YouNeedToCallUs, this.values(), { report: told })
    else this.show(ReportCard, this.values(), { report: told })
  }

  private values() {
    const { card, action, address } = this.report!
    return { ...detailsOf(card), reportedStatus: action, cardAddress: address }
  }

  /**
   * The service stops the card whose address it was asked for last, whatever the screen shows. So nothing can be confirmed
   * before it has answered for this card and this choice.
   */
  private async askWhereToSend(action: number): Promise<void> {
    const report = this.report!
    Object.assign(report, { action, address: null })
    report.told['tpx.qmx_servicing.qmx_lost_or_stolen_card_status'] =
      action === CardAction.Lost ? "i've lost it" : "it's been stolen"
    const view = this.showUnreported(ReportCardAddressConfirmation, this.values())
    try {
      const { AddressLines } = await beginVisit(view)(Cards.getCardAddress(report.card.CardIndex, action))
      if (!multilineAddress(AddressLines).source) return showMessage('M418')
      report.address = AddressLines
      this.show(ReportCardAddressConfirmation, this.values(), { report: report.told })
    } catch (error) {
      if (needsCall(codeOf(error))) return showMessage('M418')
      // Nothing can be confirmed there: the member is asked again.
      report.action = null
      this.showUnreported(ReportCard, this.values())
      throw error
    }
  }

  private tellWhatFollows(): void {
    const { told } = this.report!
    told['tpx.qmx_servicing.qmx_lost_or_stolen_address_status'] = 'address correct'
    this.show(ReportCardSubmitRequest, this.values(), { report: told })
  }

  private async submit(): Promise<void> {
    const { action, told } = this.report!
    const outcome = await this.sends(Cards.updateCardStatus(action!), () => this.returnToCards())
    if ('refused' in outcome && !needsCall(outcome.refused)) throw outcome.failure
    if (outcome.answer?.IsCardStatusUpdated) {
      const stopped = { ...this.values(), CardStatus: action === CardAction.Lost ? CardStatus.Lost : CardStatus.Stolen }
      this.show(ReportCardSuccess, stopped, { report: told })
    } else showMessage('M418')
  }

  private returnToCards(): void {
    if (this.currentParentController) Navigation.redirectTo(Navigation.getParentUrl(this))
    else Navigation.redirectTo('cardlist')
  }
}

/** The service doesn't work, or not in time. Nobody should try again and again while somebody else has their card. */
const needsCall = (code: string | null) => code !== null && ['M001', 'M005', 'M032'].includes(code)
