/*
 * Replaces members of the imported external objects with small substitutes, so that components can
 * be drawn without an application behind them. A substitute does nothing, prints a sentence to the
 * console or returns a simple answer. Object.assign changes the shared objects in place, so
 * standIns has to run before a component calls one of these members.
 */
import {
  Accessibility,
  BusinessRules,
  DatePicker,
  FieldMessage,
  Keyboard,
  Mask,
  Picker,
  Reports,
  SlideNav,
  UIBreakpoints,
} from '#ccl/external'
import { FormMessage, Mask as MaskHook } from '#framework/external'
import type { Wording } from '#screen/fields'

/** The least that the components ask of an application. What a tap would do is told in the console. */
export function standIns(): void {
  const quiet = () => {}
  const tell = (name: string) => () => console.info(name)
  Object.assign(Reports, {
    setNavigationData: quiet,
    startPageTimer: quiet,
    setSubState: quiet,
    trackState: quiet,
    trackAction: quiet,
  })
  Object.assign(Mask, { showMask: tell('The form mask covers the screen'), hideMask: quiet })
  Object.assign(MaskHook, { hideMask: quiet })
  Object.assign(SlideNav, {
    disableForComponent: quiet,
    enableForComponent: quiet,
  })
  Object.assign(Accessibility, {
    getIsScreenReaderOn: () => false,
    setActiveComponent: quiet,
    setActiveComponentToCurrentView: quiet,
    changeAccessibilityEnabledOnView: quiet,
    speak: quiet,
  })
  Object.assign(BusinessRules, {
    cardImageOf: (product: string) => ({ imageName: product, alt: 'A card' }),
    isNewAccount: ({ AccountNewnessDetails }: { AccountNewnessDetails: object | null }) =>
      AccountNewnessDetails !== null,
    // Any date counts as new, however long ago it was; only null does not.
    isNewCard: (ordered: Date | null) => ordered !== null,
  })
  Object.assign(Keyboard, { show: quiet })
  Object.assign(FieldMessage, {
    showInvalid: tell('A dialog says what is wrong'),
    inLine: (message: Wording) => message,
  })
  Object.assign(FormMessage, { invalidForm: tell('A dialog says that something is wrong') })
  Object.assign(Picker, { show: tell('The phone shows its list picker') })
  Object.assign(DatePicker, { show: tell('The phone shows its date picker') })
  Object.assign(UIBreakpoints, { medium: () => 600, large: () => 960 })
}
