import '#messages/catalogue'
import { vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { formMask, globalActionableSuccessOverlay, globalSuccessOverlay } from '#ccl/globals'
import { contentTexts } from '#framework/cms'
import { display } from '#framework/display'
import { navigationHistory, passages } from '#framework/navigation'
import { session } from '#framework/session'
import { rootView, stage } from '#shell/root-view'
import { StartUp, startUp } from '#shell/start-up'

// Runs before each file of tests here. They share one loaded application, because loading it takes longer than most tests
// do, and none finds anything of the one before: spies, a clock, a way, or another page.
vi.restoreAllMocks()
vi.useRealTimers()
// On a busy machine a second is not enough.
const { waitFor } = vi
vi.waitFor = (check, options = 10_000) => waitFor(check, options)
passages.giveUp()
navigationHistory.clear()
Object.assign(startUp, new StartUp())
Reports.setSubState([])
// Screens of other tests would work out again what their session no longer tells.
contentTexts.dropListeners()
Object.assign(session, { entries: new Map() })
for (const overlay of [globalSuccessOverlay(), globalActionableSuccessOverlay()]) overlay.hide()
// These two are made once.
document.body.replaceChildren(...document.querySelectorAll('body > dialog'))
rootView.mount(document.body)
display.setStage(stage)
display.slideDuration = 0
formMask.hide()
