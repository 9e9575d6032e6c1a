import { external } from '#ccl/external'
import { external as framework } from '#framework/external'

/** The least that the components ask of an application. What a tap would do is told in the console. */
export function standIns(): void {
  const quiet = () => {}
  const tell = (name: string) => () => console.info(name)
  Object.assign(external.ADBHelper, {
    setNavigationData: quiet,
    startPageTimer: quiet,
    setSubState: quiet,
    trackState: quiet,
    trackAction: quiet,
  })
  Object.assign(external.Mask, { showMask: tell('The form mask covers the screen'), hideMask: quiet })
  Object.assign(framework.Mask, { hideMask: quiet })
  Object.assign(external.SlideNav, {
    disableForComponent: quiet,
    enableForComponent: quiet,
  })
  Object.assign(external.AccessibilityHelper, {
    getIsScreenReaderOn: () => false,
    setActiveComponent: quiet,
    setActiveComponentToCurrentView: quiet,
    changeAccessibilityEnabledOnView: quiet,
    speak: quiet,
  })
  Object.assign(external.BusinessRules, {
    BABR0007b_GetCardImageInfo: (product: string) => ({ imageName: product, alt: 'A card' }),
    BABR2076: ({ AccountNewnessDetails }: { AccountNewnessDetails: object | null }) => AccountNewnessDetails !== null,
    BABR2166: (ordered: Date | null) => ordered !== null,
  })
  Object.assign(external.Keyboard, { show: quiet })
  Object.assign(external.Message, { showInvalid: tell('A dialog says what is wrong') })
  Object.assign(external.Picker, { show: tell('The phone shows its list picker') })
  Object.assign(external.DatePicker, { show: tell('The phone shows its date picker') })
  Object.assign(external.UIBreakpoints, { medium: () => 600, large: () => 960 })
}
