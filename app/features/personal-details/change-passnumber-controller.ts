/*
 * Runs the change of a passnumber from the first screen to its confirmation or failure. The
 * route's `rcaStatus` decides whether the member may choose a passnumber or is told that the card
 * reader isn't enabled. The chosen passnumber is encrypted, sent and wiped from the view model,
 * and the answer picks the next route. `loginType` is remembered in between, because it affects
 * the button on the confirmation and the failure message; it is cleared when the journey is left.
 */
import { Reports } from '#analytics/reports'
import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { Journey } from '#shell/journey'
import { encryptedCredentials } from '../shared/answers'
import { ChangePassnumberRcaNotEnabled } from '../shared/card-reader-not-enabled'
import { wipePassnumber } from '../shared/choose-passnumber'
import { ChangePassnumber, ChangePassnumberConfirmation } from './change-passnumber'

/**
 * Starting, updating and cancelling the reported process all go by this name, so they must use the
 * same one.
 */
const PROCESS = 'change passnumber'
const PAGE = 'customer.changepassnumber'

/** Gives a member a new passnumber: from the settings, or after they got in without the old one. */
export class ChangePassnumberController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.ChangePassnumberController'
  override readonly showViewsInSubContainer = 'ifChild'

  /** How the member logged in, if that has led them here. */
  private loginType: string | null = null

  override routes() {
    // The last part of the route matters by its exact value: "rca" leads to the choice of a
    // passnumber, anything else to the notice about the card reader.
    return { 'changepassnumber/:rcaStatus': this.showChangePassnumber }
  }

  override steps() {
    return {
      changepassnumberconfirmation: this.showChangePassnumberConfirmation,
      'changepassnumberfailure/:errorId': this.showChangePassnumberFailure,
    }
  }

  override get startRoute(): string {
    return 'changepassnumber/rca'
  }

  override listeners(): void {
    this.hears(ChangePassnumber, { choose: this.choose, leave: this.leave })
    this.hears(ChangePassnumberConfirmation, { showAccounts: () => Navigation.redirectTo('accountlist') })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    // Runs whenever the journey is left, and `loginType` is reset with it so that a later visit
    // from the settings isn't taken for one that came from logging in.
    Reports.cancelProcess(PROCESS)
    super.onLeave(...way)
    this.loginType = null
  }

  private showChangePassnumber(rcaStatus: string, { type }: { type?: string }): void {
    const hasReader = rcaStatus === 'rca'
    // Kept only when a type is given, so showing this step again without one doesn't erase what is
    // already known.
    if (hasReader && type) this.loginType = type
    Reports.startProcess(PROCESS, {}, true)
    // Without a reader the type is withheld, so the report names the settings as the referring
    // process even if the route carried a type.
    Reports.updateProcessData(PROCESS, {
      'tpx.qmx_servicing.qmx_referring_process': referringProcess(hasReader ? type : undefined),
    })
    if (!hasReader) return void this.show(ChangePassnumberRcaNotEnabled, {}, { pageName: `${PAGE}.rca not enabled` })
    const { viewModel } = this.getView(ChangePassnumber)
    // Removes what was entered on an earlier visit before the screen appears again.
    wipePassnumber(viewModel)
    const { accessibilityMode } = viewModel.values
    const pageName = `${PAGE}.${accessibilityMode ? 'accessible version' : 'set new passnumber'}`
    this.show(ChangePassnumber, {}, { pageName })
  }

  private async choose(Passnumber: string, { viewModel }: InstanceType<typeof ChangePassnumber>): Promise<void> {
    // Encryption comes first, and its result is what goes to the service. A failure to encrypt
    // ends up in the same promise as a failed call.
    const change = encryptedCredentials.changed({ Passnumber }).then(Customer.changePassnumber.setNewPassnumber)
    // `finally` wipes the entered digits after success and failure alike, before the outcome is
    // looked at.
    const outcome = await this.sends(change.finally(() => wipePassnumber(viewModel)))
    if (!('refused' in outcome)) return this.goOn('changepassnumberconfirmation')
    // What is wrong with the new one, the service says inside its answer.
    if (!outcome.answer) throw outcome.failure
    // The code travels in the route, where `showChangePassnumberFailure` picks it up: a refusal
    // "X1" leads to "changepassnumberfailure/X1".
    this.goOn(`changepassnumberfailure/${outcome.refused}`)
  }

  private goOn(route: string): void {
    Navigation.redirectTo(route, { clearHistory: 'controller' })
  }

  /**
   * Coming from the settings, `loginType` is null and there is a parent controller, so
   * `showButton` is false and the member gets "Done", which goes back to the parent. After a
   * login, or without a parent, the button leads to the accounts instead.
   */
  private showChangePassnumberConfirmation(): void {
    // Who came from nowhere finds no "Close".
    const data = { showButton: this.loginType !== null || !this.currentParentController }
    this.show(ChangePassnumberConfirmation, data, { pageName: `${PAGE}.confirmation` })
  }

  private showChangePassnumberFailure(code: string): void {
    // The login type is handed over with the code when the message is looked up; null is turned
    // into undefined, as if the argument had been left out.
    showMessage(getMessage<string>(code, this.loginType ?? undefined), { title: 'Change Passnumber' })
  }
}

/**
 * No type means that the member came from the settings. "forgottenPassnumber" has a value of its
 * own, and any other type is reported as locked or not set.
 */
function referringProcess(type?: string): string {
  if (!type) return 'mydetailsandsettings'
  return type === 'forgottenPassnumber' ? 'forgottenpassnumberrcaenabled' : 'passnumber locked or not set rcaenabled'
}
