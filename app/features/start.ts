import { AppStartupController } from '#shell/app-startup-controller'
import { BlankParentController } from '#shell/blank-parent'
import { LoginController } from './login/login-controller'
import { MessageController } from './messages/message-controller'
import { BiometrySetupController } from './stages/biometry-setup-controller'
import { PushSetupController } from './stages/push-setup-controller'
import { TermsAndConditionsController } from './stages/terms-and-conditions-controller'

/** The journeys up to the login, and what every other one needs. The first that answers a route has it. */
export const controllers = [
  AppStartupController,
  BiometrySetupController,
  LoginController,
  MessageController,
  PushSetupController,
  TermsAndConditionsController,
  BlankParentController,
]
