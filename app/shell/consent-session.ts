import { Reports } from '#analytics/reports'
import { generateErrorToken } from '#api/consent/error-token'
import { isProviderAddress, isSecurePage } from '#api/consent/provider-address'
import { done } from '#framework/done'
import { session } from '#framework/session'
import { showMessage } from '#messages/show'
import { ErrorTokenCode } from '#model/enums/consent'
import { LoadingIndicator } from '#phone/loading-indicator'
import { qmPlugins } from '#phone/plugins'
import { endSession, isKnownToService, tellService } from './end-session'
import { crashLog } from './error-handler'
import { SessionState } from './session-state'

/** What a member reads who comes back to the application afterwards. */
const endings = {
  [ErrorTokenCode.AuthUIFail]: 'consentended/failed',
  [ErrorTokenCode.AuthUIAbandon]: 'consentended/abandoned',
  inBrowser: 'consentended/inbrowser',
}

/** A second tap on the way out hands nobody back a second time. */
let isHandingBack = false

/** The ends of a provider's consent. Most hand the member back, in the phone's browser. */
export const ConsentSession = {
  /** The consent is given. The screen that says so stays on view, and is told whether the member was handed back. */
  async redirectAndTidyUp(url: string | null): Promise<boolean> {
    try {
      qmPlugins.system.openInBrowser(await providerAt(url))
      return true
    } catch (reason) {
      crashLog(`Not handed back after a consent - ${reason}`)
      return false
    } finally {
      end(null)
    }
  },

  /**
   * The consent has failed, or the member has turned away. The route says so to whoever comes back. Providers say that it
   * didn't work, and ask for it anew: in doubt, the first step that way only warns of it. Once it is given, the screen that
   * says so hands them back.
   */
  redirectWithErrorTokenAndTidyUp(code: ErrorTokenCode): void {
    if (isHandingBack || isGiven()) return
    const doubt = session.get('untoldDoubt')
    if (doubt) {
      session.set('untoldDoubt', null)
      return showMessage(doubt)
    }
    doubtIfOnItsWay()
    // Whoever has decided hasn't turned away.
    const told = session.get('consentOutcome') ? ErrorTokenCode.AuthUIFail : code
    isHandingBack = true
    LoadingIndicator.setManualIndicator('Redirecting...')
    done(
      generateErrorToken(told)
        .then(({ data }) => providerAt(data.RedirectionUrl))
        // What was on its way may have been given meanwhile.
        .then((provider) => isGiven() || qmPlugins.system.openInBrowser(provider))
        .then(
          () => end(endings[told]),
          () => end('message/CM029'),
        )
        .finally(() => {
          isHandingBack = false
          LoadingIndicator.setManualIndicator(null)
        }),
    )
  },

  /** The member goes on with the consent on the society's web pages. */
  redirectToAuthUiBrowserAndTidyUp(): void {
    const authUrl = session.getAuthUrl()
    if (authUrl && isSecurePage(authUrl)) qmPlugins.externalApp.openDeepLinkInBrowser(authUrl)
    end(endings.inBrowser)
  },

  tidyUp(): void {
    end(endings[ErrorTokenCode.AuthUIAbandon])
  },

  showTimeoutMessageAndTidyUp(): void {
    Reports.startPageTimer(true)
    doubtIfOnItsWay()
    end(SessionState.getAuthenticated() ? 'message/CM126' : 'message/CM132', 'logoutViaTimeout')
  },

  logoutViaChallenge(messageCode: string): void {
    end(`message/${messageCode}`)
  },
}

/**
 * Every route tells the member that the provider has got nothing, and most to begin anew there. Where that isn't so, they read
 * this instead. Where the provider has got what it asked for, the screen that says so stays.
 */
const outcomes = { given: null, inDoubt: 'consentended/uncertain', blocked: 'consentended/blocked' }

function end(route: string | null, farewell: Parameters<typeof tellService>[0] = 'logout'): void {
  const outcome = session.get('consentOutcome')
  if (isKnownToService()) tellService(farewell)
  endSession(route && outcome ? outcomes[outcome] : route)
}

const isGiven = () => session.get('consentOutcome') === 'given'

/** What the member has decided may be done by now. While it waits for their proof, no indicator shows. */
function doubtIfOnItsWay(): void {
  if (session.get('awaitsOutcome') && LoadingIndicator.getIndicator()) session.set('consentOutcome', 'inDoubt')
}

/** Where an address of the service leads on to: the provider's page, or its application. */
async function providerAt(url: string | null): Promise<string> {
  const provider = url ? await qmPlugins.requestHandler.followSingleRedirect(url) : ''
  if (!isProviderAddress(provider)) throw new Error('The provider has no address of its own')
  return provider
}
