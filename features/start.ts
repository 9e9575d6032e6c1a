import { AppStartupController } from '#shell/app-startup-controller'
import { BlankParentController } from '#shell/blank-parent'
import { LoginController } from './login/login-controller'
import { MessageController } from './messages/message-controller'

/** The journeys up to the login, and what every other one needs. The first that answers a route has it. */
export const controllers = [AppStartupController, LoginController, MessageController, BlankParentController]
