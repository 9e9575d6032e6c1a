/*
 * Tries Accessibility on a real page whose heights depend on the base styles, with fake plugins
 * that log speech and focus. The reader's state and the active component live in the module and
 * outlast a test, so both are put back before each one. Either may be set first: the work on the
 * components is done once there is a reader and an active component.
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
import { Accessibility } from './accessibility'
import { qmPlugins } from './plugins'

const log: string[] = []
let platform: 'iOS' | 'Android' = 'Android'
/**
 * Calls back before it returns, so all settings are known when checkAccessibilitySettings ends.
 */
const answers = (on: boolean) => (answer: (on: boolean) => void) => answer(on)
Object.assign(Device, { information: () => ({ platform }) })
const MobileAccessibility = {
  isScreenReaderRunning: answers(true),
  isClosedCaptioningEnabled: answers(false),
  isGuidedAccessEnabled: answers(false),
  isInvertColorsEnabled: answers(true),
  isMonoAudioEnabled: answers(false),
  isTouchExplorationEnabled: answers(true),
  speak: (text: string) => log.push(text),
  resetFocus: () => log.push('focus'),
}
// Accessibility looks the plugin up at each call, so it can be put in after the import.
Object.assign(qmPlugins, { MobileAccessibility })
Object.assign(SlideNav, { disableForComponent() {}, enableForComponent() {} })

const tall = () => Component.create({ height: 3000 })
const view = AutoScrollContainer.create({ items: [tall()], dockedBottom: [Component.create({ height: 50 })] })
const main = CardStack.create()
const lightbox = LightboxContainer.create()
const root = Container.create({ layout: 'fit', height: '100%', items: [main, lightbox] })
root.mount(document.body)
main.setActiveItem(view)

beforeEach(() => {
  // The reader goes off first: this gives back the slide duration and the layouts, and the change
  // of component after it then has nothing to enter.
  Accessibility.setIsScreenReaderOn(false)
  Accessibility.setActiveComponent(null)
  log.length = 0
  platform = 'Android'
})

const pageHeight = () => document.documentElement.scrollHeight

test('while a screen reader runs, the page is as high as its screen and nothing slides', () => {
  const { slideDuration } = display
  Accessibility.setActiveComponent(view)
  expect(pageHeight()).toBe(innerHeight)
  // The answer that a reader is running goes straight to setIsScreenReaderOn, which enters the
  // view set above. Touch exploration is asked about only because the platform is Android.
  Accessibility.checkAccessibilitySettings()
  expect(Accessibility.settings).toMatchObject({ isInvertColorsOn: true, isTouchExplorationOn: true })
  expect(pageHeight()).toBe(3050)
  expect(display.slideDuration).toBe(0)
  // On Android the change is spoken before the focus moves.
  expect(log).toEqual(['Screen changed', 'focus'])

  Accessibility.setIsScreenReaderOn(false)
  expect(pageHeight()).toBe(innerHeight)
  expect(display.slideDuration).toBe(slideDuration)
})

test('components take their accessible layout where the member goes', () => {
  Accessibility.setActiveComponent(lightbox)
  expect(lightbox.cards.getAccessibilityMode()).toBe(false)
  Accessibility.setIsScreenReaderOn(true)
  expect(lightbox.cards.getAccessibilityMode()).toBe(true)
  // Moving on doesn't undo the lightbox. It stays among the adapted components until the reader
  // stops, which then resets it although it is no longer active.
  Accessibility.setActiveComponent(view)
  Accessibility.setIsScreenReaderOn(false)
  expect(lightbox.cards.getAccessibilityMode()).toBe(false)
})

test('the reader begins each screen at its top, and only Android has to be told', () => {
  // No component is active yet, so nothing is logged here.
  Accessibility.setIsScreenReaderOn(true)
  platform = 'iOS'
  Accessibility.setActiveComponent(view)
  // Returns early, as the component is already active.
  Accessibility.setActiveComponent(view)
  expect(log).toEqual(['focus'])
})
