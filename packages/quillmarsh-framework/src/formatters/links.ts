import { html, Markup, trustedMarkup } from '#screen/markup'
import { accessiblePhoneNumber } from './identifiers'
import { readText, type Text } from './reading'

const EXIT = ' This will take you out of the Quillmarsh app'
const BROWSER = 'launch a new browser window'

const exits: Record<string, (text: string, prefix: string) => string> = {
  contacts: (text) => `${text}.${EXIT} and launch your default Contacts app`,
  payment: (text) => `${text} or choose another payment option.${EXIT} and ${BROWSER}`,
  link: (text) => `${text}.${EXIT} and ${BROWSER}`,
  product: (text) => `View our ${text} products. ${EXIT} and ${BROWSER}`,
  call: (text, prefix) => `${prefix && `${prefix}, `}${accessiblePhoneNumber(text)}.${EXIT} and make a call`,
}

/** Warns that a control leaves the application, and says where it leads. */
export function exitAndLaunch(text: Text, kind: string | null = null, prefix: Text = null): string {
  const exit = exits[kind ?? '']
  return `${exit ? exit(readText(text), readText(prefix)) : `${readText(text)}.${EXIT}`}. `
}

/** Lets the telephone links of a content text be read digit by digit. */
export function accessibleTelLinks(markup: Markup | string | null): Markup {
  if (!(markup instanceof Markup)) return html`${markup}`
  // What stands in a template element is inert: nothing in it loads or runs.
  const holder = document.createElement('template')
  holder.innerHTML = markup.source
  for (const link of holder.content.querySelectorAll('a[href*="tel:"]')) {
    const [, number] = /(?:^|\D)(\d{11})(?!\d)/.exec(link.getAttribute('href')!) ?? []
    if (!number) continue
    // In place of its words, since a label would have to repeat them.
    const { source } = html`<span class="ccl-spoken">${accessiblePhoneNumber(number)}</span>`
    link.innerHTML = `<span class="ccl-shown" aria-hidden="true">${link.innerHTML}</span>${source}`
  }
  return trustedMarkup(holder.innerHTML)
}
