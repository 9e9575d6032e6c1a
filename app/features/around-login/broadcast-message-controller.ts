import { Communication } from '#api/communication/communication'
import { onThisRoute } from '#framework/visit'
import { cleanMarkup } from '#screen/clean-markup'
import { BaseStartupController } from '#shell/base-startup-controller'
import { startUp } from '#shell/start-up'
import { BroadcastMessage } from './broadcast-message'

/** Shows a member who has logged in the one message that the society has for everybody, until they have seen enough of it. */
export class BroadcastMessageController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Communication.BroadcastMessageController'
  override readonly backLogsOut = true

  override routes() {
    return { 'broadcastmessage/show': this.showMessage }
  }

  override listeners() {
    this.hears(BroadcastMessage, { goToAccounts: this.goToAccounts })
  }

  async showMessage(): Promise<void> {
    const answer = await onThisRoute(startUp.broadcastMessage ?? Communication.getBroadcastMessage().catch(() => null))
    if (!answer?.Message) return this.goToNextStage()
    const message = { message: cleanMarkup(answer.Message), notAgain: false, version: answer.Version }
    this.show(BroadcastMessage, message)
  }

  /** The service decides whether the message comes again. */
  async goToAccounts({ viewModel }: InstanceType<typeof BroadcastMessage>): Promise<void> {
    const { version, notAgain } = viewModel.values
    Communication.broadcastMessageSeen(version ?? '', notAgain).catch(() => {})
    await this.goToNextStage()
  }
}
