import type { Component } from '#screen/component'
import type { Wording } from '#screen/fields'
import { hook } from '#screen/hook'

export type AnalyticsData = Record<string, string | number | boolean>

export interface DatePickerOptions {
  date: Date | null
  minDate: Date | null
  maxDate: Date | null
  mode: string
  minDateValidationTitle?: string
  minDateValidationMessage?: string
  maxDateValidationTitle?: string
  maxDateValidationMessage?: string
}

export interface PickerOptions {
  items: string[]
  selectedIndex: number | null
  /** What a screen reader says for each item. */
  accessibilityItems: string[]
  titleLabel: string
}

// What the component library needs of the application. The launch hands it in, before the first screen is created.

export const Reports = hook<{
  /** Describes the navigation about to happen; reported with the next page. */
  setNavigationData(data: { source: string; label: string }): void
  startPageTimer(restart: boolean, component?: Component): void
  /** Words that the next page's name ends in. */
  setSubState(words: readonly string[]): void
  /** Takes a screen, or a page's name. */
  trackState(page: Component | string, data?: AnalyticsData | null): void
  trackAction(component: string, data: AnalyticsData): void
}>('Quillmarsh.CCL.external.ADBHelper')

export const Accessibility = hook<{
  getIsScreenReaderOn(): boolean
  /** Moves the screen reader's attention to a component. */
  setActiveComponent(component: Component): void
  setActiveComponentToCurrentView(): void
  /** False hides the current view from screen readers, for as long as something of the phone's lies over it. */
  changeAccessibilityEnabledOnView(enabled: boolean): void
  speak(text: string): void
}>('Quillmarsh.CCL.external.AccessibilityHelper')

/** What the society's rules say about the accounts and cards that rows show. */
export const BusinessRules = hook<{
  /** The picture of a product, else that of its kind of account. */
  cardImageOf(productName: string | null, accountGroupType: string | null): { imageName: string; alt: string }
  /** Whether an account counts as new to the member. */
  isNewAccount(account: { AccountNumber: string; AccountNewnessDetails: object | null }): boolean
  /** Whether a card was ordered recently. */
  isNewCard(ordered: Date | null): boolean
}>('Quillmarsh.CCL.external.BusinessRules')

/** The phone's date picker. It answers null when it was cancelled. */
export const DatePicker = hook<{
  show(options: DatePickerOptions, answer: (date: Date | null) => void): void
}>('Quillmarsh.CCL.external.DatePicker')

/** Covers the screen, so that nothing else can be tapped, until the next view or dialog is shown. */
export const Mask = hook<{ showMask(): void; hideMask(): void }>('Quillmarsh.CCL.external.Mask')

/** The phone's keyboard, where a field that the application focuses does not bring it up. */
export const Keyboard = hook<{ show(): void }>('Quillmarsh.CCL.external.Keyboard')

export const FieldMessage = hook<{
  /** Says in a dialog what is wrong with a value. The wording may be the code of a catalogued message. */
  showInvalid(message: Wording, dismissed: () => void): void
  /** The same for a line below the value. */
  inLine(message: Wording): Wording
}>('Quillmarsh.CCL.external.Message')

/** The phone's list picker. It answers with the chosen position. */
export const Picker = hook<{
  show(options: PickerOptions, answer: (chosen: number | 'cancel') => void): void
}>('Quillmarsh.CCL.external.Picker')

/** Switches off the side menu's gesture and the tabs, so that they don't get in a component's way. */
export const SlideNav = hook<{
  disableForComponent(component: Component): void
  enableForComponent(component: Component): void
}>('Quillmarsh.CCL.external.SlideNav')

/** The widths in pixels at which the medium and the large layout begin. */
export const UIBreakpoints = hook<{ medium(): number; large(): number }>('Quillmarsh.CCL.external.UIBreakpoints')
