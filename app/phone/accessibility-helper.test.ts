/*
 * Tries the helper on a real page, with the base styles loaded because heights are measured, and
 * with a fake phone that writes what it is told into a log. The screen and the lightbox are
 * mounted once and shared by the tests, as is the helper's own state, so each test begins by
 * putting that state back.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test } from 'vitest'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { LightboxContainer } from '#ccl/component/layout/lightbox-container'
import { SlideNav } from '#ccl/external'
import { display } from '#framework/display'
import { Device } from '#framework/external'
import { CardStack } from '#screen/card-stack'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { AccessibilityHelper } from './accessibility-helper'
import { MobileAccessibility } from './external'

/**
 * Speech and focus share one log, so that their order can be tested too.
 */
const log: string[] = []
/**
 * Read anew at each question, so a test can change the phone midway.
 */
let platform: 'iOS' | 'Android' = 'Android'
/**
 * Answers at once, within the call, so the tests needn't wait.
 */
const answers = (on: boolean) => (answer: (on: boolean) => void) => answer(on)
Object.assign(Device, { information: () => ({ platform }) })
Object.assign(MobileAccessibility, {
  isScreenReaderRunning: answers(true),
  isClosedCaptioningEnabled: answers(false),
  isGuidedAccessEnabled: answers(false),
  isInvertColorsEnabled: answers(true),
  isMonoAudioEnabled: answers(false),
  isTouchExplorationEnabled: answers(true),
  speak: (text: string) => log.push(text),
  resetFocus: () => log.push('focus'),
})
Object.assign(SlideNav, { disableForComponent() {}, enableForComponent() {} })

/**
 * Higher than the window, so that the page can only fit if the content scrolls by itself.
 */
const tall = () => Component.create({ height: 3000 })
const view = AutoScrollContainer.create({ items: [tall()], dockedBottom: [Component.create({ height: 50 })] })
const main = CardStack.create()
const lightbox = LightboxContainer.create()
const root = Container.create({ layout: 'fit', height: '100%', items: [main, lightbox] })
root.mount(document.body)
main.setActiveItem(view)

beforeEach(() => {
  // The log is emptied last, so that nothing these resets may cause is left in it.
  AccessibilityHelper.setIsScreenReaderOn(false)
  AccessibilityHelper.setActiveComponent(null)
  log.length = 0
  platform = 'Android'
})

const pageHeight = () => document.documentElement.scrollHeight

test('while a screen reader runs, the page is as high as its screen and nothing slides', () => {
  // Kept before the reader starts, to compare with what comes back after it.
  const { slideDuration } = display
  AccessibilityHelper.setActiveComponent(view)
  expect(pageHeight()).toBe(innerHeight)
  AccessibilityHelper.checkAccessibilitySettings()
  expect(AccessibilityHelper.settings).toMatchObject({ isInvertColorsOn: true, isTouchExplorationOn: true })
  // 3000 for the content and 50 for the docked part: nothing is cut off or scrolls alone.
  expect(pageHeight()).toBe(3050)
  expect(display.slideDuration).toBe(0)
  expect(log).toEqual(['Screen changed', 'focus'])

  AccessibilityHelper.setIsScreenReaderOn(false)
  expect(pageHeight()).toBe(innerHeight)
  expect(display.slideDuration).toBe(slideDuration)
})

test('components take their accessible layout where the member goes', () => {
  AccessibilityHelper.setActiveComponent(lightbox)
  expect(lightbox.cards.getAccessibilityMode()).toBe(false)
  AccessibilityHelper.setIsScreenReaderOn(true)
  expect(lightbox.cards.getAccessibilityMode()).toBe(true)
  // The lightbox is left before the reader stops, and must still get its usual layout back.
  AccessibilityHelper.setActiveComponent(view)
  AccessibilityHelper.setIsScreenReaderOn(false)
  expect(lightbox.cards.getAccessibilityMode()).toBe(false)
})

test('the reader begins each screen at its top, and only Android has to be told', () => {
  AccessibilityHelper.setIsScreenReaderOn(true)
  platform = 'iOS'
  AccessibilityHelper.setActiveComponent(view)
  // Going to the component that is already active must not move the reader again, hence one
  // "focus" in the log.
  AccessibilityHelper.setActiveComponent(view)
  expect(log).toEqual(['focus'])
})
