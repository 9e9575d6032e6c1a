import '#resources/styles/base.css'
import { controllers } from '#features/start'
import { done } from '#framework/done'
import { installErrorHandler } from '#shell/error-handler'
import { launch } from '#shell/launch'
import { connectPlugins } from '#shell/plugins'

installErrorHandler()
done(connectPlugins().then(() => launch({ controllers, loadRest: () => import('#features/delay-load') })))
