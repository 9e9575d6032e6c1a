import { Config } from '#ccl/config'
import { display } from '#framework/display'
import { done } from '#framework/done'
import { Authentication } from '#framework/external'
import { session } from '#framework/session'
import type { FeedbackJourney } from '#model/enums/feedback'
import { Feedback, Links } from '#phone/external'
import { LocalStorageHelper } from '#phone/local-storage'
import { BABR2150 } from '#rules/journeys'
import { ADBHelper } from './adb-helper'

/** The page on which the last request was decided. */
let lastRequestPage: string | null = null

/** Asks now and then, after something pleasant, whether the member would rate the application: at most once in a login. */
export const FeedbackHelper = {
  showFeedbackPrompt(journey: FeedbackJourney): void {
    Feedback.supported((bySystem) => {
      if (bySystem) return draw(journey, askBySystem)
      // Who once said yes is not asked again on this phone, and nobody is while it can't tell.
      const accepted = LocalStorageHelper.getFeedbackRequested().catch(() => true)
      done(accepted.then((yes) => yes || draw(journey, askByMessage)))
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
  setTimeout(() => Authentication.isLoggedIn() && ask(), delay)
}

function askBySystem(): void {
  Feedback.request()
  ADBHelper.trackFeedback('iOS native requested', lastRequestPage)
}

function askByMessage(): void {
  Links.openUrlInNewWindow(Config.App.Url.AppStore, 'M378')
}
