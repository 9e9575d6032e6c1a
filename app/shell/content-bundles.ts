import { Utility } from '#api/utility/utility'
import { CMS, contentTexts } from '#framework/cms'
import { statusFailure } from '#framework/requests/failure'
import { SignedCopy } from '#framework/requests/signed-copy'

type Content = Readonly<Record<string, unknown>>

let versions: Readonly<Record<string, string>> = {}

/** Entries that are read whole, with what is in them. */
const WHOLE = ['ServiceMessage']

/** The cause of a failure where the service has a bundle, but not in the announced version. Only another start helps. */
export const OTHER_VERSION = 'bundle-other-version'

/** Fetches the society's texts by the bundle: from the copy on the phone, as long as that has the announced version. */
export const ContentBundles = {
  /** The versions that the phone announces at the start, by bundle. Nothing can be loaded before. */
  setCmsVersions(announced: Readonly<Record<string, string>>): void {
    versions = announced
  },

  /** As below, without a word about what went wrong. */
  loadBundle: (name: string, keepWhole = false): Promise<boolean> =>
    ContentBundles.needBundle(name, keepWhole).then(
      () => true,
      () => false,
    ),

  /**
   * Adds a bundle to the content texts; with `keepWhole`, as one entry under its own name. Fails when neither the phone nor
   * the service has it in the announced version.
   */
  async needBundle(name: string, keepWhole = false): Promise<void> {
    const isAnnounced = (reply: { data: { Version: string } | null } | null) =>
      name in versions && reply?.data?.Version === versions[name]

    // What can't be verified counts as none.
    const copy = await Utility.getCachedBundleContent(name).catch(() => null)
    if (isAnnounced(copy)) return pour(name, copy!.data.Bundle, keepWhole)

    const fresh = await Utility.getBundleContent(name).then(SignedCopy.verify)
    if (!fresh.data) throw statusFailure('TechnicalProblem')
    if (!isAnnounced(fresh)) throw { ...statusFailure('TechnicalProblem'), description: OTHER_VERSION }
    Utility.setCachedBundleContent(name, fresh.signature ?? '', fresh.responseText).catch(() => {})
    pour(name, fresh.data.Bundle, keepWhole)
  },
}

function pour(name: string, bundle: Content, keepWhole: boolean): void {
  if (keepWhole) CMS[name] = bundle
  else spread(bundle)
  contentTexts.fire('datachange', ['texts'])
}

/** Maps within a bundle only group its texts. */
function spread(content: Content): void {
  for (const [key, value] of Object.entries(content)) {
    const isGroup = value !== null && typeof value === 'object' && !Array.isArray(value)
    if (isGroup && !WHOLE.includes(key)) spread(value as Content)
    else CMS[key] = value || ''
  }
}
