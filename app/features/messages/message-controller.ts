import { OrchestrationController } from '#framework/controller'
import { setDefaultMessageView } from '#framework/message'
import { router } from '#framework/navigation'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { Query } from '#screen/router'
import { MessageScreen } from './message'

/** The text of a route's last segment, or its query. */
type Argument = string | Query

const isNumber = (text: string) => /^\d+(\.\d+)?$/.test(text)

/**
 * What a route may hand on to a message: a number, or a route with nothing but numbers in it. Anybody can have a route
 * opened, and other words would read as the society's own.
 */
function isHandedOn(argument: Argument): boolean {
  if (typeof argument !== 'string') return false
  const segments = router.recognize(argument)?.args.filter((segment) => typeof segment === 'string')
  return isNumber(argument) || (segments?.every(isNumber) ?? false)
}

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
    setDefaultMessageView(() => this.getView(MessageScreen))
    return super.connect()
  }

  showMessage(code: string, argument: Argument): void {
    this.showMessageWithDescription(code, null, argument)
  }

  /** The description says what caused the message. Members don't see it, analytics do. */
  showMessageWithDescription(code: string, description: string | null, argument: Argument): void {
    const message = getMessage(code, ...(isHandedOn(argument) ? [argument] : []))
    message.config.description = description
    showMessage(message)
  }
}
