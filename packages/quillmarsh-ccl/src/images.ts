import { html, type Markup } from '#screen/markup'

const ROOT = 'resources/quillmarsh-ccl/images/'

const files = {
  dulmere: 'account/dulmere.svg',
  sarnhold: 'account/sarnhold.svg',
  ambrith: 'account/ambrith.svg',
  corvane: 'account/corvane.svg',
  tovrane: 'account/tovrane.svg',
  quenbry: 'account/quenbry.svg',
  pellisk: 'account/pellisk.svg',
  creditcard: 'account/creditcard.svg',
  genericcard: 'account/genericcard.svg',
  goldcreditcard: 'account/goldcreditcard.svg',
  membercreditcard: 'account/membercreditcard.svg',
  savingscard: 'account/savingscard.svg',
  savings_isas: '../icons/savings_isas.svg',
  personal_loan: '../icons/personal_loan.svg',
  account_mortgage: '../icons/account_mortgage.svg',
  card_reader: 'card_reader.svg',
  fscs: 'fscs.svg',
  fscs_shield: 'fscs_shield.svg',
  paym: 'paym.svg',
  settings: '../icons/settings.svg',
  trophy: 'trophy.svg',
}

export type ImageName = keyof typeof files

interface Look {
  /** A length of the style sheet, such as "80px". */
  width?: string
  height?: string
  /** What a screen reader says; without it the picture is decoration. */
  ariaLabel?: string
  cls?: string
  /** Fits the picture into an element of any shape. */
  asBackground?: boolean
}

/** The file of a named picture, below the library's images. A name that has none gets the generic card. */
export function getImageRelativeSrc(name: string): string {
  return (files as Record<string, string>)[name.toLowerCase()] ?? files.genericcard
}

/** One of the library's pictures. Icons are always fitted into their element. */
export function createTag(name: string, look: Look = {}): Markup {
  const file = getImageRelativeSrc(name)
  return createTagFromImgPath(ROOT + file, { ...look, asBackground: look.asBackground || file.startsWith('../icons/') })
}

/** A picture by its path, or by a data address from the service. */
export function createTagFromImgPath(path: string, { width, height, ariaLabel, cls, asBackground }: Look = {}): Markup {
  const size = `${width ? `width:${width};` : ''}${height ? `height:${height};` : ''}`
  const common = html`${cls && html` class="${cls}"`}${ariaLabel && html` aria-label="${ariaLabel}"`}`
  if (asBackground) {
    // Quoted as a text of the style sheet: an address from the service could otherwise go on with styles of its own.
    const fitted = `${size}background:url(${JSON.stringify(path)}) left/contain no-repeat`
    return html`<span${ariaLabel && html` role="img"`}${common} style="display:block;${fitted}"></span>`
  }
  return html`<img loading="lazy" src="${path}"${common}${!ariaLabel && html` alt=""`}${size && html` style="${size}"`}>`
}
