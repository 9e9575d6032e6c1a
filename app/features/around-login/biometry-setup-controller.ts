import { Customer } from '#api/customer/customer'
import { showMessage } from '#messages/show'
import { PhoneStorage } from '#phone/storage'
import type { Query } from '#screen/router'
import { BaseStartupController } from '#shell/base-startup-controller'
import { resolveBooleanQueryParam } from '#shell/links'
import { biometryKind, newBiometricKey } from '../shared/biometrics'
import { BiometrySetup } from './biometry-setup'

const setupFailed = { face: 'M401', touch: 'M319', android: 'M373' } as const

/** Sets up the login with a finger or a face, if the member wants that. Who was never asked will be at their next login. */
export class BiometrySetupController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.BiometrySetupController'
  override readonly routePrefix = 'biometry'

  override routes() {
    return { setup: this.showBiometrySetup }
  }

  override listeners() {
    this.hears(BiometrySetup, { useBiometrics: this.useBiometrics, doWithout: this.doWithout })
  }

  showBiometrySetup({ hideBrandFooter }: Query): void {
    this.show(BiometrySetup, { hideBrandFooter: resolveBooleanQueryParam(hideBrandFooter) })
  }

  async useBiometrics(): Promise<void> {
    if (await this.holds(registerKey())) await this.keepAnswer(true)
    else this.showKeyPairError()
  }

  async doWithout(): Promise<void> {
    await this.keepAnswer(false)
  }

  private async keepAnswer(activated: boolean): Promise<void> {
    try {
      await PhoneStorage.setTouchIDActivated(activated)
    } catch {
      return this.showErrorPage()
    }
    await this.goToNextStage()
  }

  /** The member may put it off, which keeps nothing, or do without it. */
  private showKeyPairError(): void {
    showMessage(setupFailed[biometryKind()], {
      primaryAfterCallback: () => this.goToNextStage(),
      secondaryAfterCallback: () => this.doWithout(),
    })
  }
}

/** The phone makes a pair of keys, and the service takes note. Says whether both have worked. */
async function registerKey(): Promise<boolean> {
  const key = await newBiometricKey()
  if (!key) return false
  return Customer.touchID.activateTouchID(...key).then(
    () => true,
    () => false,
  )
}
