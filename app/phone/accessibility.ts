import { isAndroid } from '#framework/platform'
import './accessibility.css'
import { followTextZoom } from '#ccl/text-zoom'
import { display } from '#framework/display'
import type { Component } from '#screen/component'
import { qmPlugins } from './plugins'

/** What the phone says about itself at the start. */
const settings = {
  isCloseCaptioningOn: false,
  isGuidedAccessOn: false,
  isInvertColorsOn: false,
  isMonoAudioOn: false,
  isTouchExplorationOn: false,
}

let isScreenReaderOn = false
let slideDuration = 0
/** The component that the member is in: the screen on view, or what lies over it. */
let active: Component | null = null
/** Those that have changed to the layout that a screen reader can follow. */
const adapted = new Set<Component>()

/**
 * Follows the phone's screen reader. While one runs the page scrolls as a whole and nothing in it by itself, components
 * take their accessible layout, nothing slides, and the reader begins each screen at its top.
 */
export const Accessibility = {
  settings,

  /** Asks the phone, once at the start. The answers may come in any order. */
  checkAccessibilitySettings(): void {
    const keep = (name: keyof typeof settings) => (on: boolean) => {
      settings[name] = on
    }
    qmPlugins.MobileAccessibility.isScreenReaderRunning(Accessibility.setIsScreenReaderOn)
    qmPlugins.MobileAccessibility.isClosedCaptioningEnabled(keep('isCloseCaptioningOn'))
    qmPlugins.MobileAccessibility.isGuidedAccessEnabled(keep('isGuidedAccessOn'))
    qmPlugins.MobileAccessibility.isInvertColorsEnabled(keep('isInvertColorsOn'))
    qmPlugins.MobileAccessibility.isMonoAudioEnabled(keep('isMonoAudioOn'))
    if (isAndroid()) qmPlugins.MobileAccessibility.isTouchExplorationEnabled(keep('isTouchExplorationOn'))
  },

  getIsScreenReaderOn: (): boolean => isScreenReaderOn,

  setIsScreenReaderOn(on: boolean): void {
    if (on === isScreenReaderOn) return
    isScreenReaderOn = on
    document.documentElement.classList.toggle('screen-reader', on)
    if (on) {
      slideDuration = display.slideDuration
      display.slideDuration = 0
      enter()
    } else {
      display.slideDuration = slideDuration
      for (const component of adapted) if (!component.destroyed) component.set('accessibilityMode', false)
      adapted.clear()
    }
  },

  setActiveComponent(component: Component | null): void {
    if (component === active) return
    active = component
    if (isScreenReaderOn) enter()
  },

  setActiveComponentToCurrentView(): void {
    Accessibility.setActiveComponent(display.currentView)
  },

  /** False hides the current screen from screen readers, for as long as something of the phone's lies over it. */
  changeAccessibilityEnabledOnView(enabled: boolean): void {
    display.currentView?.attribute('aria-hidden', enabled ? null : 'true')
  },

  speak: (text: string): void => qmPlugins.MobileAccessibility.speak(text),
  stopSpeaking: (): void => qmPlugins.MobileAccessibility.stop(),

  /** Moves the screen reader to the top. Android says nothing by itself when a screen has changed. */
  resetFocus(text = 'Screen changed'): void {
    if (isScreenReaderOn && isAndroid()) qmPlugins.MobileAccessibility.speak(text)
    qmPlugins.MobileAccessibility.resetFocus()
  },

  setTextZoom: (percent: number, answer?: (percent: number) => void): void =>
    qmPlugins.MobileAccessibility.setTextZoom(percent, answer),
  applyPreferredTextZoom(): void {
    followTextZoom()
    qmPlugins.MobileAccessibility.usePreferredTextZoom(true)
  },
}

function enter(): void {
  if (!active) return
  for (const component of active.descend()) {
    if (!component.hasSetting('accessibilityMode') || component.get('accessibilityMode')) continue
    component.set('accessibilityMode', true)
    adapted.add(component)
  }
  window.scrollTo(0, 0)
  Accessibility.resetFocus()
}
