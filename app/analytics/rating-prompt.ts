import { Config } from '#ccl/config'
import { display } from '#framework/display'
import { done } from '#framework/done'
import { Authentication } from '#framework/external'
import { session } from '#framework/session'
import type { FeedbackJourney } from '#model/enums/feedback'
import { Links } from '#phone/external'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { feedbackOdds } from '#rules/journeys'
import { Reports } from './reports'

/** The page on which the last request was decided. */
let lastRequestPage: string | null = null

/** Asks now and then, after something pleasant, whether the member would rate the application: at most once in a login. */
export const RatingPrompt = {
  showFeedbackPrompt(journey: FeedbackJourney): void {
    const ask = (bySystem: boolean) => {
      if (bySystem) return draw(journey, askBySystem)
      // Who once said yes is not asked again on this phone, and nobody is while it can't tell.
      const accepted = PhoneStorage.getFeedbackRequested().catch(() => true)
      done(accepted.then((yes) => yes || draw(journey, askByMessage)))
    }
    if (qmPlugins.feedback) qmPlugins.feedback.supported(ask)
    else ask(false)
  },

  requestAccepted(): void {
    PhoneStorage.setFeedbackRequested(true).catch(() => {})
    Reports.trackFeedback('Rate our app', lastRequestPage)
  },

  requestDeclined(): void {
    Reports.trackFeedback('No Thanks', lastRequestPage)
  },
}

function draw(journey: FeedbackJourney, ask: () => void): void {
  const { geometricExpectation: oneIn, delay } = feedbackOdds(journey)
  if (session.getFeedbackRequested() || Math.random() * oneIn >= 1) return
  session.setFeedbackRequested(true)
  lastRequestPage = display.currentView && Reports.determinePageName(display.currentView)
  setTimeout(() => Authentication.isLoggedIn() && ask(), delay)
}

function askBySystem(): void {
  qmPlugins.feedback!.request()
  Reports.trackFeedback('iOS native requested', lastRequestPage)
}

function askByMessage(): void {
  Links.openUrlInNewWindow(Config.App.Url.AppStore, 'M378')
}
