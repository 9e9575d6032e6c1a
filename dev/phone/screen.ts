import { html, type MarkupValue } from '#screen/markup'

const element = (id: string) => document.getElementById(id)!

/** Something the phone itself shows over the application. */
export interface Sheet {
  /** The service that shows it, and may take it away again. */
  owner: string
  /** A question in the middle, a choice from below, a whole screen, or the phone at rest. */
  look: 'alert' | 'drawer' | 'full' | 'rest'
  title: string
  body?: MarkupValue
  /** A button without a label is counted, but not drawn. */
  buttons: string[]
}

export interface Choice {
  /** The button's position, from 0. */
  button: number
  fields: FormData
}

/** Answers null when the member dismissed it or it was taken away. */
export function show({ owner, look, title, body, buttons }: Sheet): Promise<Choice | null> {
  const dialog = document.createElement('dialog')
  dialog.className = look
  dialog.dataset.owner = owner
  if (look === 'alert') dialog.role = 'alertdialog'
  dialog.ariaLabel = title
  dialog.innerHTML = String(
    html`<form method="dialog" class="sheet">
      <h2 class="name">${title}</h2>
      <div class="body">${body}</div>
      <div class="buttons">
        ${buttons.map((label, i) => label && html`<button class="button" value="${i}">${label}</button>`)}
      </div>
    </form>`,
  )
  dialog.addEventListener('keydown', ({ key }) => key === 'Escape' && dialog.close())
  element('screen').append(dialog)
  dialog.show()
  shieldApplication()

  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      const fields = new FormData(dialog.querySelector('form')!)
      const held = dialog.contains(document.activeElement)
      dialog.remove()
      shieldApplication()
      if (held) element('screen').querySelector('iframe')?.focus()
      resolve(dialog.returnValue ? { button: Number(dialog.returnValue), fields } : null)
    })
  })
}

export function takeAway(owner?: string): void {
  for (const dialog of element('screen').querySelectorAll('dialog')) {
    if (!owner || dialog.dataset.owner === owner) dialog.close()
  }
}

/** What the phone's own Back does first. Says whether there was something to close; the phone at rest stays so. */
export function closeTop(): boolean {
  const top = [...element('screen').querySelectorAll('dialog')].at(-1)
  if (!top?.matches('.rest')) top?.close()
  return top !== undefined
}

/** Nothing below a sheet can be touched, reached by key or read out. */
function shieldApplication(): void {
  const covered = element('screen').querySelector('dialog') !== null
  for (const id of ['application', 'tabs']) element(id).inert = covered
}

/** The picture that covers the application until it has something to show. */
export function showLoading(state: 'gone' | 'still' | 'working', text = 'Quillmarsh'): void {
  element('loading').hidden = state === 'gone'
  element('loading').classList.toggle('working', state === 'working')
  element('loading-text').textContent = text
}

export function showIndicator(text: string | null): void {
  element('indicator').hidden = text === null
  element('indicator-text').textContent = text
}

/** What the application has the screen reader say. Written below the screen while the switch stands on. */
export function say(text: string): void {
  element('speech').textContent = text
}

export function showTabs(visible: boolean, selected: number | null = null): void {
  element('tabs').hidden = !visible
  element('tabs')
    .querySelectorAll('button')
    .forEach((tab, index) => {
      tab.ariaCurrent = index === selected ? 'page' : null
    })
}
