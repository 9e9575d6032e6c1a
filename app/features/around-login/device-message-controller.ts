import { contentList } from '#framework/cms'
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
    this.hears(DeviceSpecificMessage, { goOn: ({ viewModel }) => this.showNext(viewModel.values.later) })
  }

  async showMessages(): Promise<void> {
    await this.showNext(contentList<DeviceMessage>('DeviceSpecificMessages').filter(isForThisDevice))
  }

  /** Each has a screen of its own, so that a second tap on one doesn't pass over the next. */
  private async showNext([message, ...later]: readonly DeviceMessage[]): Promise<void> {
    if (message) this.show(DeviceSpecificMessage, { message, later }, { key: later.length })
    else await this.goToNextStage()
  }
}

const isForThisDevice = ({ DeviceCriteria }: DeviceMessage) => messageAppliesToThisDevice(noHtmlTags(DeviceCriteria))
