import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { PhoneStorage } from '#phone/storage'
import { canUseCardReader } from '#rules/authentication'
import { BaseStartupController } from '#shell/base-startup-controller'
import { PaperlessPrompt } from './paperless-prompt'
import { PhoneNumberPrompt } from './phone-number-prompt'

/**
 * What a member is asked between the login and the accounts. The start-up finds out first whether it is time to ask. But a
 * member who comes from one question goes on to the next in any case: the operations here take the place of the stages.
 */
export class PromptsController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.PromptsController'
  override readonly backLogsOut = true
  override readonly childControllers = ['Customer.PaperlessStatementsController']

  override routes() {
    return {
      showPaperlessPrompt: this.showPaperlessPrompt,
      showPhoneNumberPrompt: this.showPhoneNumberPrompt,
    }
  }

  override listeners() {
    this.hears(PaperlessPrompt, {
      updatePaperless: () => Navigation.redirectTo('paperlessstatements'),
      goToAccounts: () => this.goToNextStage(),
    })
    this.hears(PhoneNumberPrompt, {
      confirmNumber: this.confirmNumber,
      updateNumber: this.updateNumber,
      skip: () => this.goToNextStage(),
    })
  }

  override async showPaperlessPrompt(): Promise<void> {
    const since = await PhoneStorage.getPaperlessPromptDate().catch(() => '')
    if (since === '') return this.goToNextStage()
    this.show(PaperlessPrompt)
    PhoneStorage.setPaperlessPromptDate('').catch(() => {})
  }

  /** Who has neither a number nor a card reader to add one with has nothing to say here. */
  override async showPhoneNumberPrompt(): Promise<void> {
    const contact = await onThisRoute(Customer.mySettings.getPhoneNumber().catch(() => undefined))
    const mobileNumber = contact?.Number ? `${contact.DialingCode ?? ''}${contact.Number}` : null
    const hasReader = canUseCardReader(session.getRcaStatus())
    if (contact === undefined || (!mobileNumber && !hasReader)) return this.goToNextStage()
    const variant = !hasReader ? 'non_rca_customer' : mobileNumber ? 'update_phonenumber' : 'add_phonenumber'
    this.show(
      PhoneNumberPrompt,
      { mobileNumber, showRcaNotEnabledMessage: !hasReader },
      { pageName: `security.phonenumberprompt.${variant}` },
    )
  }

  async confirmNumber(): Promise<void> {
    rememberAnswer()
    await this.goToNextStage()
  }

  updateNumber(): void {
    rememberAnswer()
    Navigation.redirectTo('personaldetails?updatePhoneNumber=true')
  }
}

/** From now on the member is not asked for the number again. */
function rememberAnswer(): void {
  PhoneStorage.setPhoneNumberPromptStatus(true).catch(() => {})
}
