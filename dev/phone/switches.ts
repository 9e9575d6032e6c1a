/** What the switch beside the phone stands at; a tick is "on" or nothing. */
export function switched(name: string): string {
  return String(new FormData(panel()).get(name) ?? '')
}

export function setSwitch(name: string, value: string): void {
  const control = panel().elements.namedItem(name)
  if (control instanceof HTMLInputElement && control.type === 'checkbox') control.checked = value === 'on'
  else if (control instanceof HTMLInputElement || control instanceof HTMLSelectElement) control.value = value
}

export function panel(): HTMLFormElement {
  return document.querySelector<HTMLFormElement>('#switches')!
}
