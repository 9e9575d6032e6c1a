import { Jwt2ContentModel } from '#model/consent/token'
import { FeatureFlags, Links, RequestHandler, System } from '../external'
import { load } from '../operation'
import { isSecurePage } from './provider-address'

const validate = load(
  'CustomerAuthorisation/PreAuthorisation/ValidateTokenV2',
  Jwt2ContentModel,
  (authUrl: string, takesBalanceTransfers: boolean) => ({
    authUrl,
    isVrpSupported: true,
    isChapsSupported: true,
    ...(takesBalanceTransfers && { isCcbtSupported: true }),
  }),
)

/**
 * Reads what the provider behind a link asks for. Only a link that leads on to the society's own authorisation pages is
 * one of ours; any other goes on in the browser.
 */
export async function validateToken(link: string): Promise<Jwt2ContentModel> {
  const target = await RequestHandler.followSingleRedirect(link)
  const root = Links.authUiWebroot()
  if (!target.startsWith(root)) {
    if (isSecurePage(target)) System.openInBrowser(target)
    throw new Error(`Not redirected to ${root}`)
  }
  return validate(target, await FeatureFlags.getFlag('ObR27', false))
}
