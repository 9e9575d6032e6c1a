import { html, type Markup } from '#screen/markup'
import { getIconWithClass, type IconName } from './icons'
import { createTag, type ImageName } from './images'

/** Beside words that say the same, a shield is enough. */
const drawn = (image: ImageName) =>
  image === 'fscs' ? createTag('fscs_shield', { width: '28px', height: '36px' }) : createTag(image, { width: '80px' })

/** What stands at the left of a panel: an image, else an icon. Without words for a screen reader it is decoration. */
export function panelPicture(image: ImageName | null, icon: IconName | null, spoken: string | null): Markup {
  const picture = image ? drawn(image) : getIconWithClass(icon, 'ccl-productpanel-icon')
  return spoken && picture.source ? html`<span role="img" aria-label="${spoken}">${picture}</span>` : picture
}
