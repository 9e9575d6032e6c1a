import { addIcons } from '#ccl/icons'
import { CMS } from '#framework/cms'

/** The texts of the screens around one type of verification message, and their icons' drawings. */
interface Bundle extends Record<string, string> {
  AuthType: string
}

/** What the end of an icon's name is, by the text that holds its drawing. */
const icons = {
  AuthFailedIcon: 'AuthFailed',
  NotMeBlockedIcon: 'NotMeBlocked',
  SecureMessageIcon: 'SecureMessageIcon',
  YesMeBlockedIcon: 'YesMeBlockedIcon',
}

/** The texts come as a list. From here on they are found by type, and their icons by name like any other. */
export function applySecureAuthBundle(): void {
  const bundles = CMS.SecureAuthBundles as readonly Bundle[]
  CMS.SecureAuthBundles = Object.fromEntries(bundles.map((bundle) => [bundle.AuthType, bundle]))
  for (const bundle of bundles) {
    for (const [text, name] of Object.entries(icons)) {
      const drawing = bundle[text]
      if (drawing) addIcons({ [`SecureAuth_${bundle.AuthType}_${name}`]: drawing })
    }
  }
}
