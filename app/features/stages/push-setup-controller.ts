import { ADBHelper } from '#analytics/adb-helper'
import { LocalStorageHelper } from '#phone/local-storage'
import { BaseStartupController } from '#shell/base-startup-controller'
import { qmPlugins } from '#shell/plugins'
import { PushSetup } from './push-setup'

/** Has the phone ask for notifications, once. Android needs no permission, and its members never come here. */
export class PushSetupController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Customer.PushSetupController'
  override readonly routePrefix = 'pushsetup'

  override routes() {
    return { show: this.showSetup }
  }

  override listeners() {
    this.hears(PushSetup, { onContinue: this.onContinue })
  }

  showSetup(): void {
    ADBHelper.trackState(this.present(PushSetup))
  }

  /** Whatever the member answers, the journey goes on. */
  onContinue(): void {
    LocalStorageHelper.setPushSetupSeen(true).catch(() => {})
    qmPlugins.pushNotifications.requestRemoteNotificationAuthorization(
      () => this.goToNextStage(),
      (reason) => {
        console.warn(reason)
        this.goToNextStage()
      },
    )
  }
}
