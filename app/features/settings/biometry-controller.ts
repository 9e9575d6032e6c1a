/*
 * Switches the biometric login on or off and keeps the service and the phone in step. Opening the
 * settings reads what the phone has stored; saving compares the switch with it and sends a request
 * if they differ. To switch on, a new key is made, the stored flag is cleared, and it is set again
 * once the service has accepted the key. To switch off, the flag is cleared whatever the service
 * answers.
 */
import { Reports } from '#analytics/reports'
import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { Journey } from '#shell/journey'
import { type BiometricKey, biometryKind, newBiometricKey } from '../shared/biometrics'
import { type LastKnown, lastKnown } from '../shared/last-known'
import { BiometrySettings, biometryName } from './biometry'
import { savedOn } from './saved'

const { activateTouchIdSca, deactivateTouchIdSca } = Customer.touchID

/**
 * One message for each kind of biometry, picked by what biometryKind says of this phone.
 */
const notSetUp = { face: 'M403', touch: 'M322', android: 'M374' } as const
const noKey = { face: 'M402', touch: 'M320', android: 'M375' } as const

type Screen = InstanceType<typeof BiometrySettings>

/** Members switch the login with a finger or a face on or off for this phone. */
export class BiometryController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.BiometrySettingsController'
  override readonly showViewsInSubContainer = true

  /** Null until somebody has said so. */
  private activated: LastKnown<boolean | null> = lastKnown(null)

  override routes() {
    return { biometrysettings: this.showSettings }
  }

  override steps() {
    return { 'activatetouchidfailure/:errorId': this.showFailure }
  }

  override listeners(): void {
    this.hears(BiometrySettings, { save: this.save })
  }

  async showSettings(): Promise<void> {
    const isSetUp = await new Promise<boolean>((answer) => qmPlugins.biometry.enabled(answer))
    if (!isSetUp) return showMessage(notSetUp[biometryKind()], { pageName: 'TouchIDNotEnabledSettings' })
    // A flag that can't be read counts as off. Null passes through and means that nothing was
    // stored.
    const activated = await onThisRoute(PhoneStorage.getTouchIDActivated().catch(() => false))
    this.activated = lastKnown(activated)
    // Null is shown as off but remembered as null. Saving the untouched switch then still counts
    // as a change and sends a switch-off.
    this.show(BiometrySettings, { biometryActivated: activated === true })
  }

  private async save(view: Screen): Promise<void> {
    const on = view.viewModel.values.biometryActivated
    if (!this.activated.differs(on)) return this.showSuccess(view)
    // Taken now, because holds replaces the known value further down.
    const was = this.activated.value === true
    const key = on ? await this.holds(newBiometricKey()) : null
    // Until the service knows the new key, the phone asks for neither finger nor face.
    if (on) await remember(false)
    // By now the stored flag is already off, so a key that could not be made leaves the phone
    // without biometric login.
    if (on && !key) return showMessage(noKey[biometryKind()])

    this.activated.sending()
    const outcome = key
      ? await this.sends(activate(key), () => Navigation.redirectTo('accountlist'))
      : await this.sends(deactivate(), () => {})
    // Nothing is noted as known unless the service agrees, so the next save after a failure sends
    // the request again.
    if (!('refused' in outcome)) {
      this.activated.holds(on)
      return this.showSuccess(view, [{ name: biometryName(), was, is: on }])
    }
    // A refused switch-off is thrown on, while a refused switch-on leads to a route of its own
    // with the code in it, such as activatetouchidfailure/M347.
    if (!on) throw outcome.failure
    Navigation.redirectTo(`activatetouchidfailure/${outcome.refused}`, { clearHistory: 'controller' })
  }

  private showSuccess(...done: Parameters<typeof savedOn>): void {
    this.showSaved(() => Navigation.redirectTo('accountlist'), savedOn(...done))
  }

  showFailure(errorId: string): void {
    const message = getMessage<string>(errorId)
    // The title is replaced where the message already has one, and for M347 even if it has none.
    // Spreading into new objects leaves the message from the catalogue unchanged.
    const { config, titlebarConfig } = message
    const isTitled = titlebarConfig?.title || errorId === 'M347'
    showMessage({
      ...message,
      config: { ...config, description: 'Fingerprint Settings' },
      ...(isTitled && { titlebarConfig: { ...titlebarConfig, title: 'Fingerprint Settings' } }),
    })
  }
}

/** What the phone keeps follows from the answer itself, wherever the member is by then. */
async function activate(key: BiometricKey) {
  // An error code inside the answer leaves the flag off, as save has set it before sending.
  const answer = await activateTouchIdSca(...key)
  if (!answer.data?.ErrorCode) await remember(true)
  return answer
}

/** Whatever the service says. But the member may still have to prove with it who they are. */
const deactivate = () => deactivateTouchIdSca().finally(() => remember(false))

/**
 * The report follows a successful write only. In deactivate this runs in finally, so a failed
 * write there takes the place of the service's own outcome.
 */
async function remember(on: boolean): Promise<void> {
  await PhoneStorage.setTouchIDActivated(on).catch(() => {
    throw new Error('Failed to save Biometry status')
  })
  Reports.setBiometryActivationStatus(on)
}
