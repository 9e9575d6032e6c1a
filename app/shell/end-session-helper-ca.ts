import { ADBHelper } from '#analytics/adb-helper'
import { generateErrorToken } from '#api/consent/error-token'
import { done } from '#framework/done'
import { isRemoteUrl } from '#framework/requests/transport'
import { session } from '#framework/session'
import type { ErrorTokenCode } from '#model/enums/consent'
import { GlobalSpinnerHelper } from '#phone/global-spinner-helper'
import { AuthenticatedHelper } from './authenticated-helper'
import { endSession, isKnownToService, tellService } from './end-session'
import { qmPlugins } from './plugins'

/** The ends of a provider's consent. Most hand the member back, in the phone's browser. */
export const EndSessionHelperCa = {
  /** The consent is given. The screen that says so stays on view. */
  redirectAndTidyUp(url: string): void {
    const handBack = (provider: string) => {
      qmPlugins.system.openInBrowser(provider)
      end(null)
    }
    done(followOnce(url).then(handBack))
  },

  /** The consent has failed, or the member has turned away. */
  redirectWithErrorTokenAndTidyUp(code: ErrorTokenCode): void {
    const handBack = (provider: string) => {
      qmPlugins.system.openInBrowser(provider)
      EndSessionHelperCa.tidyUp()
    }
    done(
      generateErrorToken(code)
        .then(({ data }) => followOnce(data.RedirectionUrl))
        .then(handBack, () => end('message/CM029')),
    )
  },

  /** The member goes on with the consent on the society's web pages. */
  redirectToAuthUiBrowserAndTidyUp(): void {
    const authUrl = session.getAuthUrl()
    if (authUrl && isRemoteUrl(authUrl)) qmPlugins.externalApp.openDeepLinkInBrowser(authUrl)
    EndSessionHelperCa.tidyUp()
  },

  /** The indicator stays: there is nothing more to do here. */
  tidyUp(): void {
    GlobalSpinnerHelper.setManualIndicator('Redirecting...')
    end(null)
  },

  showTimeoutMessageAndTidyUp(): void {
    ADBHelper.startPageTimer(true)
    end(AuthenticatedHelper.getAuthenticated() ? 'message/CM126' : 'message/CM132', 'logoutViaTimeout')
  },

  logoutViaChallenge(messageCode: string): void {
    end(`message/${messageCode}`)
  },
}

function end(route: string | null, farewell: Parameters<typeof tellService>[0] = 'logout'): void {
  if (isKnownToService()) tellService(farewell)
  endSession(route)
}

/** Where an address of the service leads on to. The phone would open other kinds of addresses too. */
async function followOnce(url: string): Promise<string> {
  const provider = await qmPlugins.requestHandler.followSingleRedirect(url)
  if (!isRemoteUrl(provider)) throw new Error('The provider has no web address')
  return provider
}
