import type { Script } from '#shell/application'
import { AccountListController } from './accounts/account-list-controller'
import { ApplePayPromptController } from './apple-pay-prompt/apple-pay-prompt-controller'
import { LoggedOutController } from './logged-out/logged-out-controller'
import { BroadcastMessageController } from './service-messages/broadcast-message-controller'
import { DeviceMessageController } from './service-messages/device-message-controller'

/** The journeys after the login. */
export const controllers: Script['controllers'] = [
  AccountListController,
  ApplePayPromptController,
  BroadcastMessageController,
  DeviceMessageController,
  LoggedOutController,
]
