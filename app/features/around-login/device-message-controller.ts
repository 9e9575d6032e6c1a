import { contentList } from '#framework/cms'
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

  async showMessages(): Promise<void> {
    const messages = contentList<DeviceMessage>('DeviceSpecificMessages').filter(isForThisDevice)
    if (messages.length) this.show(DeviceSpecificMessage, { messages })
    else await this.goToNextStage()
  }

  /** The next stage may take its time, and would be passed over by a second tap. */
  async onContinue(): Promise<void> {
    Mask.showMask()
    await this.goToNextStage()
  }
}

const isForThisDevice = ({ DeviceCriteria }: DeviceMessage) => messageAppliesToThisDevice(noHtmlTags(DeviceCriteria))
