import { Config } from '#ccl/config'
import { display } from '#framework/display'
import { session } from '#framework/session'
import { ADBHelper } from './analytics/adb-helper'
import { BABR2150 } from './business-rules/journeys'
import type { FeedbackJourney } from './enums/feedback'
import { external } from './external'
import { LocalStorageHelper } from './local-storage'
import { external as messages } from './messages/external'

/** The page on which the last request was decided. */
let lastRequestPage: string | null = null

/** Asks now and then, after something pleasant, whether the member would rate the application: at most once in a login. */
export const FeedbackHelper = {
  showFeedbackPrompt(journey: FeedbackJourney): void {
    external.Feedback.supported((bySystem) => {
      if (bySystem) draw(journey, askBySystem)
      else {
        const decided = LocalStorageHelper.getFeedbackRequested()
        // Who once said yes is not asked again on this phone.
        decided.then((accepted) => accepted || draw(journey, askByMessage)).catch(() => {})
      }
    })
  },

  requestAccepted(): void {
    LocalStorageHelper.setFeedbackRequested(true).catch(() => {})
    ADBHelper.trackFeedback('Rate our app', lastRequestPage)
  },

  requestDeclined(): void {
    ADBHelper.trackFeedback('No Thanks', lastRequestPage)
  },
}

function draw(journey: FeedbackJourney, ask: () => void): void {
  const { geometricExpectation: oneIn, delay } = BABR2150(journey)
  if (session.getFeedbackRequested() || Math.random() * oneIn >= 1) return
  session.setFeedbackRequested(true)
  lastRequestPage = display.currentView && ADBHelper.determinePageName(display.currentView)
  setTimeout(ask, delay)
}

function askBySystem(): void {
  external.Feedback.request()
  ADBHelper.trackFeedback('iOS native requested', lastRequestPage)
}

function askByMessage(): void {
  messages.Links.openUrlInNewWindow(Config.App.Url.AppStore, 'M378')
}
