/*
 * Installs the error handler first, then connects the phone's plugins, and launches the
 * application with its journeys and areas only once they are connected.
 */
import '#resources/styles/base.css'
import { areas } from '#features/areas'
import { done } from '#framework/done'
import { connectPlugins } from '#phone/plugins'
import { AppStartupController } from '#shell/app-startup-controller'
import { BlankParentController } from '#shell/blank-parent'
import { installErrorHandler } from '#shell/error-handler'
import { launch } from '#shell/launch'

installErrorHandler()
done(connectPlugins().then(() => launch({ journeys: [AppStartupController, BlankParentController], areas })))
