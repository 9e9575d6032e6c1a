import type { Script } from '#shell/application'
import { AccountListController } from './accounts/account-list-controller'
import { PromptsController } from './login/prompts-controller'
import { ApplePayPromptController } from './stages/apple-pay-prompt-controller'
import { BroadcastMessageController } from './stages/broadcast-message-controller'
import { DeviceMessageController } from './stages/device-message-controller'
import { LoggedOutController } from './stages/logged-out-controller'

/** The journeys after the login. */
export const controllers: Script['controllers'] = [
  AccountListController,
  ApplePayPromptController,
  BroadcastMessageController,
  DeviceMessageController,
  LoggedOutController,
  PromptsController,
]
