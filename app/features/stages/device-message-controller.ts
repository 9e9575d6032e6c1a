import { ADBHelper } from '#analytics/adb-helper'
import { CMS } from '#framework/cms'
import { Mask } from '#framework/external'
import { noHtmlTags } from '#framework/formatters/texts'
import { BaseStartupController } from '#shell/base-startup-controller'
import { messageAppliesToThisDevice } from './device-criteria'
import { type DeviceMessage, DeviceSpecificMessage } from './device-specific-message'

/** Shows a member who has logged in what the society has to say about their phone. */
export class DeviceMessageController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Communication.DeviceMessageController'
  override readonly backLogsOut = true

  override routes() {
    return { 'devicemessage/show': this.showMessages }
  }

  override listeners() {
    this.hears(DeviceSpecificMessage, { onContinue: this.onContinue })
  }

  showMessages(): void {
    const all = CMS.DeviceSpecificMessages
    const messages = Array.isArray(all) ? (all as DeviceMessage[]).filter(isForThisDevice) : []
    if (messages.length) ADBHelper.trackState(this.present(DeviceSpecificMessage, { messages }))
    else this.goToNextStage()
  }

  /** The next stage may take its time, and would be passed over by a second tap. */
  onContinue(): void {
    Mask.showMask()
    this.goToNextStage()
  }
}

const isForThisDevice = ({ DeviceCriteria }: DeviceMessage) => messageAppliesToThisDevice(noHtmlTags(DeviceCriteria))
