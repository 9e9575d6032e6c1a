import { OrchestrationController } from '#framework/controller'
import { setDefaultMessageView } from '#framework/message'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { Query } from '#screen/router'
import { Message } from './message'

/** What a route hands on to a message: the text of its last segment, or its query. */
type Argument = string | Query

/** Any part of the application, the phone's included, may show a message of the catalogue by its route. */
export class MessageController extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Communication.MessageController'
  override readonly backLogsOut = true

  override routes() {
    return {
      'message/:messageCode': this.showMessage,
      'message/:messageCode/d/:description': this.showMessageWithDescription,
      'message/:messageCode/d/:description/:argument': this.showMessageWithDescription,
      'message/:messageCode/:argument': this.showMessage,
    }
  }

  /** Messages without a route of their own take the same screen. */
  override connect(): this {
    setDefaultMessageView(() => this.getView(Message))
    return super.connect()
  }

  showMessage(code: string, argument: Argument): void {
    this.showMessageWithDescription(code, null, argument)
  }

  /** The description says what caused the message. Members don't see it, analytics do. */
  showMessageWithDescription(code: string, description: string | null, argument: Argument): void {
    const message = getMessage(code, argument)
    message.config.description = description
    showMessage(message)
  }
}
