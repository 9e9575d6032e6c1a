import '#resources/styles/base.css'
import { areas } from '#features/areas'
import { done } from '#framework/done'
import { AppStartupController } from '#shell/app-startup-controller'
import { BlankParentController } from '#shell/blank-parent'
import { installErrorHandler } from '#shell/error-handler'
import { launch } from '#shell/launch'
import { connectPlugins } from '#shell/plugins'

installErrorHandler()
done(connectPlugins().then(() => launch({ journeys: [AppStartupController, BlankParentController], areas })))
