import { html } from '#screen/markup'

/** What the switch beside the phone stands at; a tick is "on" or nothing. Several chosen ones have commas between them. */
export function switched(name: string): string {
  return new FormData(panel()).getAll(name).join()
}

export function setSwitch(name: string, value: string): void {
  for (const control of panel().querySelectorAll<HTMLInputElement | HTMLSelectElement>(
    `[name="${CSS.escape(name)}"]`,
  )) {
    if (control instanceof HTMLInputElement && control.type === 'checkbox') {
      control.checked = value.split(',').includes(control.value)
    } else control.value = value
  }
}

export function panel(): HTMLFormElement {
  return document.querySelector<HTMLFormElement>('#switches')!
}

/** Offers a tick for each of the names. */
export function offerChoices(name: string, choices: readonly string[]): void {
  const ticks = choices.map(
    (value) => html`<label class="tick"><input type="checkbox" name="${name}" value="${value}">${value}</label>`,
  )
  panel()
    .querySelector(`[data-choices="${name}"]`)
    ?.insertAdjacentHTML('beforeend', String(html`${ticks}`))
}
