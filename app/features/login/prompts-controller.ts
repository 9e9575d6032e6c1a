import { ADBHelper } from '#analytics/adb-helper'
import { Customer } from '#api/customer/customer'
import { done } from '#framework/done'
import { Navigation } from '#framework/navigation'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import type { ContactNumberModel } from '#model/customer/personal-details'
import { LocalStorageHelper } from '#phone/local-storage'
import { BABR2154 } from '#rules/authentication'
import type { Handler } from '#screen/events'
import { BaseStartupController } from '#shell/base-startup-controller'
import { PaperlessPrompt } from './paperless-prompt'
import { PhoneNumberPrompt } from './phone-number-prompt'

/**
 * What a member is asked between the login and the accounts. The journey finds out first whether it is time to ask. But a
 * member who comes from one question goes on to the next in any case: the operations here take the place of the stages.
 */
export class PromptsController extends BaseStartupController {
  override routes(): Record<string, Handler> {
    return {
      showPaperlessPrompt: () => done(this.showPaperlessPrompt()),
      showPhoneNumberPrompt: () => done(this.showPhoneNumberPrompt()),
    }
  }

  override listeners() {
    this.hears(PaperlessPrompt, { PaperlessUpdate: this.showPaperless, goToAccounts: this.showAccountList })
    this.hears(PhoneNumberPrompt, {
      onContinueTap: this.goToAccountList,
      onAddOrUpdateTap: this.addOrUpdatePhoneNumber,
      goToAccounts: this.showAccountList,
    })
  }

  override async showPaperlessPrompt(): Promise<void> {
    const since = await LocalStorageHelper.getPaperlessPromptDate().catch(() => '')
    if (since === '') return this.goToNextStage()
    ADBHelper.trackState(this.present(PaperlessPrompt))
    LocalStorageHelper.setPaperlessPromptDate('').catch(() => {})
  }

  showPaperless(): void {
    Navigation.redirectTo('paperlessstatements')
  }

  override showPhoneNumberPrompt(): Promise<void> {
    return onThisRoute(Customer.mySettings.RetrievePhoneNumber()).then(
      (contact) => this.confirmPhoneNumber(contact),
      () => this.goToNextStage(),
    )
  }

  /** Who has neither a number nor a card reader to add one with has nothing to say here. */
  private confirmPhoneNumber(contact: ContactNumberModel | null): void {
    const mobileNumber = [contact?.DialingCode, contact?.Number].join('') || null
    const hasReader = BABR2154(session.getRcaStatus())
    if (!mobileNumber && !hasReader) return this.goToNextStage()
    const variant = !hasReader ? 'non_rca_customer' : mobileNumber ? 'update_phonenumber' : 'add_phonenumber'
    this.getView(PhoneNumberPrompt).setTrackStatePageName(`security.phonenumberprompt.${variant}`)
    ADBHelper.trackState(this.present(PhoneNumberPrompt, { mobileNumber, showRcaNotEnabledMessage: !hasReader }))
  }

  showAccountList(): void {
    this.goToNextStage()
  }

  goToAccountList(): void {
    rememberAnswer()
    this.goToNextStage()
  }

  addOrUpdatePhoneNumber(): void {
    rememberAnswer()
    Navigation.redirectTo('personaldetails?updatePhoneNumber=true')
  }
}

/** From now on the member is not asked for the number again. */
function rememberAnswer(): void {
  LocalStorageHelper.setPhoneNumberPromptStatus(true).catch(() => {})
}
