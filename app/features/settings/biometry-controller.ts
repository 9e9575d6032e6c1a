import { Reports } from '#analytics/reports'
import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { Journey } from '#shell/journey'
import { failureOf, protectedCall } from '#shell/protected-call'
import { biometryKind } from '../shared/biometrics'
import { BiometrySettings, biometryName } from './biometry'
import { savedOn } from './saved'

const { activateTouchIdSca, deactivateTouchIdSca } = Customer.touchID

const notSetUp = { face: 'M403', touch: 'M322', android: 'M374' } as const
const noKey = { face: 'M402', touch: 'M320', android: 'M375' } as const

type Screen = InstanceType<typeof BiometrySettings>

/** Members switch the login with a finger or a face on or off for this phone. */
export class BiometryController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.BiometrySettingsController'
  override readonly showViewsInSubContainer = true

  /** What phone and service agree on. Null where nobody knows: then every answer is sent. */
  private currentlyActivated: boolean | null = null

  override routes() {
    return { biometrysettings: this.showSettings }
  }

  override steps() {
    return { 'activatetouchidfailure/:errorId': this.showActivateTouchIdFailure }
  }

  override listeners(): void {
    this.hears(BiometrySettings, { saveChanges: this.onSaveChanges })
  }

  async showSettings(): Promise<void> {
    const isSetUp = await new Promise<boolean>((answer) => qmPlugins.biometry.enabled(answer))
    if (!isSetUp) return showMessage(notSetUp[biometryKind()], { pageName: 'TouchIDNotEnabledSettings' })
    this.currentlyActivated = await onThisRoute(PhoneStorage.getTouchIDActivated().catch(() => false))
    this.show(BiometrySettings, { biometryActivated: this.currentlyActivated === true })
  }

  async onSaveChanges(on: boolean, view: Screen): Promise<void> {
    if (on === this.currentlyActivated) return this.showSuccess(view)
    const was = this.currentlyActivated === true
    if (!(await (on ? this.activate() : this.deactivate()))) return
    await this.remember(on)
    this.showSuccess(view, [{ name: biometryName(), was, is: on }])
  }

  private showSuccess(...done: Parameters<typeof savedOn>): void {
    this.showSaved(() => Navigation.redirectTo('accountlist', null), savedOn(...done))
  }

  /** The phone makes a new pair of keys, and the service takes note. Says whether that has worked, and otherwise why not. */
  private async activate(): Promise<boolean> {
    const key = await new Promise<[string, string] | null>((answer) =>
      qmPlugins.biometry.generateKeyPair(
        (rsa, aes) => answer([rsa, aes]),
        () => answer(null),
      ),
    )
    const outcome = key && (await protectedCall(activateTouchIdSca(...key).then(({ data }) => data)))
    if (outcome && typeof outcome === 'object' && !('refused' in outcome)) return true

    await this.remember(false)
    if (!outcome) showMessage(noKey[biometryKind()])
    else if (outcome === 'cancelled') Navigation.redirectTo('accountlist')
    else if (outcome !== 'ended') this.refuse(outcome)
    return false
  }

  private refuse({ refused, failure }: { refused: string; failure?: unknown }): void {
    if (refused === 'M508' && !failure) showMessage(getMessage('M508', () => this.leave()))
    else Navigation.redirectTo(`activatetouchidfailure/${refused}`, null, { clearHistory: 'controller' })
  }

  showActivateTouchIdFailure(errorId: string): void {
    const message = getMessage<string>(errorId)
    const { config, titlebarConfig } = message
    const isTitled = titlebarConfig?.title || errorId === 'M347'
    showMessage({
      ...message,
      config: { ...config, description: 'Fingerprint Settings' },
      ...(isTitled && { titlebarConfig: { ...titlebarConfig, title: 'Fingerprint Settings' } }),
    })
  }

  /** The phone asks for no finger from now on, whatever the service says. Until that knows, each save tells it again. */
  private async deactivate(): Promise<boolean> {
    const outcome = await protectedCall(deactivateTouchIdSca())
    if (typeof outcome === 'object' && !('refused' in outcome)) return true
    await this.remember(false)
    this.currentlyActivated = null
    if (typeof outcome === 'object') throw failureOf(outcome)
    return false
  }

  private async remember(on: boolean): Promise<void> {
    await PhoneStorage.setTouchIDActivated(on).catch(() => {
      throw new Error('Failed to save Biometry status')
    })
    this.currentlyActivated = on
    Reports.setBiometryActivationStatus(on)
  }
}
