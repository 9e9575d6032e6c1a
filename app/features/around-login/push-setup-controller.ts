import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { BaseStartupController } from '#shell/base-startup-controller'
import { PushSetup } from './push-setup'

/** Has the phone ask for notifications, once. Android needs no permission, and its members never come here. */
export class PushSetupController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Customer.PushSetupController'
  override readonly routePrefix = 'pushsetup'

  override routes() {
    return { show: this.showSetup }
  }

  override listeners() {
    this.hears(PushSetup, { goOn: this.goOn })
  }

  showSetup(): void {
    this.show(PushSetup)
  }

  /** Whatever the member answers, the journey goes on. */
  async goOn(): Promise<void> {
    PhoneStorage.setPushSetupSeen(true).catch(() => {})
    const { requestRemoteNotificationAuthorization } = qmPlugins.pushNotifications
    await new Promise((resolve, reject) => requestRemoteNotificationAuthorization(resolve, reject)).catch(console.warn)
    await this.goToNextStage()
  }
}
