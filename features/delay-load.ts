import type { Script } from '#shell/application'
import { AccountListController } from './accounts/account-list-controller'
import { LoggedOutController } from './logged-out/logged-out-controller'

/** The journeys after the login. */
export const controllers: Script['controllers'] = [AccountListController, LoggedOutController]
