import { AppStartupController } from '#shell/app-startup-controller'
import { BlankParentController } from '#shell/blank-parent'
import { BiometrySetupController } from './biometry-setup/biometry-setup-controller'
import { LoginController } from './login/login-controller'
import { MessageController } from './messages/message-controller'
import { PushSetupController } from './push-setup/push-setup-controller'
import { TermsAndConditionsController } from './terms-and-conditions/terms-and-conditions-controller'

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
