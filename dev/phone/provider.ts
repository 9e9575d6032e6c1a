import { html } from '#screen/markup'
import { leaveFor, start } from './application'
import { setSwitch } from './switches'

/** Another company's page, and the link that its own application answers. */
const HOMES = /^(https:\/\/pennywise\.example\/back|pennywise:)/

/** What the society says came of a request. */
const outcomes: [sign: string, told: string][] = [
  ['code=given', "Thank you. You've agreed, and we have what we asked for."],
  ['error=declined', "You didn't agree, so we have nothing."],
  ['error=failed', "The society says that this didn't work. We have nothing."],
]

export const isProvider = (address: string): boolean => HOMES.test(address)

/** Plays the provider: it sends the member to the society with one of its links, and hears what has come of it. */
export async function visitProvider(address = ''): Promise<void> {
  const [, told = 'What may we ask you for?'] = outcomes.find(([sign]) => address.includes(sign)) ?? []
  const links = [...document.querySelectorAll<HTMLOptionElement>('#links option')].map(({ value }) => value)
  const choice = await leaveFor({
    owner: 'System',
    look: 'full',
    title: 'Pennywise',
    body: html`<p>${told}</p>${address && html`<p><small>${address}</small></p>`}
      <label class="switch">
        Ask for <select name="link">${links.map((link) => html`<option value="${link}">${link.split('/').at(-1)}</option>`)}</select>
      </label>`,
    buttons: ['Go to Quillmarsh', 'Back to Quillmarsh'],
  })
  if (choice?.button !== 0) return
  setSwitch('authUrl', String(choice.fields.get('link')))
  await start()
}
