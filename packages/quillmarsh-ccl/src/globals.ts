import type { Component } from '#screen/component'
import { ActionableSuccessOverlay } from './component/misc/actionable-success-overlay'
import { FormMask } from './component/misc/form-mask'
import { SuccessOverlay } from './component/misc/success-overlay'

// What lies over every screen, one of each.

/** The root view takes it in; it comes and goes by itself. */
export const formMask = FormMask.create()

export const globalSuccessOverlay = onceNeeded(() => SuccessOverlay.create())
export const globalActionableSuccessOverlay = onceNeeded(() => ActionableSuccessOverlay.create())

/** Makes a component and puts it into the page when it is first asked for. */
function onceNeeded<C extends Component>(create: () => C): () => C {
  let made: C | null = null
  return () => (made ??= create().mount(document.body))
}
