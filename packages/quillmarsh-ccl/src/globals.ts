import { ActionableSuccessOverlay } from './component/misc/actionable-success-overlay'
import { FormMask } from './component/misc/form-mask'
import { SuccessOverlay } from './component/misc/success-overlay'

// What lies over every screen, one of each. The root view takes them in; the mask comes and goes by itself.
export const formMask = FormMask.create()
export const globalSuccessOverlay = SuccessOverlay.create()
export const globalActionableSuccessOverlay = ActionableSuccessOverlay.create()
