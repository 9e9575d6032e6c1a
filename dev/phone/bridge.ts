// An ordinary script, not a module: it imports nothing and keeps its names to itself.
{
  type DeviceInformation = import('#framework/external').DeviceInformation
  type ToPhone = import('./wire').ToPhone
  type FromPhone = import('./wire').FromPhone
  type Answer = ((value: never) => void) | undefined

  const description = window.frameElement?.getAttribute('data-phone')
  // Opened without a phone around it: the phone brings the application along.
  if (!description) window.location.replace('/')

  const waiting = new Map<number, [success: Answer, failure: Answer]>()
  let calls = 0
  let keyboardWatcher: Answer

  const { device, offers } = JSON.parse(description ?? '{}') as { device: DeviceInformation; offers: string[] }
  const send = (message: ToPhone) => window.parent.postMessage(JSON.stringify(message), window.location.origin)

  window.nativeBridge = {
    device,
    offers,
    exec(service, action, values, success, failure) {
      if (action === 'onKeyboardVisibleChange') {
        keyboardWatcher = success
        return
      }
      waiting.set(++calls, [success, failure])
      send({ call: calls, service, action, values })
    },
  }

  const tell = (event: string, details = {}) => document.dispatchEvent(Object.assign(new Event(event), details))

  window.addEventListener('message', ({ origin, source, data }) => {
    if (origin !== window.location.origin || source !== window.parent) return
    const message = JSON.parse(data) as FromPhone
    if ('event' in message) {
      tell(message.event, message.details)
      return
    }
    const [success, failure] = waiting.get(message.answer) ?? []
    waiting.delete(message.answer)
    const callback = message.ok ? success : failure
    callback?.(message.value as never)
  })

  for (const sign of ['pointerdown', 'keydown']) {
    window.addEventListener(sign, () => send({ active: true }), { capture: true, passive: true })
  }

  // The keyboard opens with a text field's focus. Android reports that to whoever asked, iOS as an event.
  let keyboardIsOpen = false
  const keyboard = (open: boolean) => {
    if (open === keyboardIsOpen) return
    keyboardIsOpen = open
    if (device.platform === 'iOS') tell(open ? 'showkeyboard' : 'hidekeyboard')
    else keyboardWatcher?.({ open } as never)
  }
  const isTextField = (target: EventTarget | null) =>
    target instanceof HTMLElement &&
    target.matches('textarea, input:not([type=checkbox], [type=radio], [type=button], [type=submit], [type=range])')
  document.addEventListener('focusin', ({ target }) => isTextField(target) && keyboard(true))
  // It takes a moment to slide away. Until then a tap finds everything in its place.
  document.addEventListener('focusout', () => setTimeout(() => keyboard(isTextField(document.activeElement)), 300))
}
