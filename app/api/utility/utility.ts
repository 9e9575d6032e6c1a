import type { RawReply } from '#framework/requests/envelope'
import { SignedCopy } from '#framework/requests/signed-copy'
import type { CmsBundleContentModel } from '#model/utility/content'
import type { Plain } from '#screen/record'
import { form, raw } from '../operation'

type Bundle = Plain<CmsBundleContentModel>

/** The bundles of content texts: from the service, and from the signed copy that the phone keeps between runs. */
export const Utility = {
  getBundleContent: form('Utility/Cms/BundleContent', (bundleName: string) => ({ bundleName }), {
    answer: raw<Bundle>(),
  }),

  getCachedBundleContent(bundleName: string): Promise<RawReply<Bundle> | null> {
    return SignedCopy.read(`CmsBundle${bundleName}`)
  },

  setCachedBundleContent(bundleName: string, signature: string, responseText: string): Promise<void> {
    return SignedCopy.write(`CmsBundle${bundleName}`, signature, responseText)
  },
}
