import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Device } from '#framework/external'
import { displayAlertDialog } from '#framework/message'
import { qmPlugins } from '#phone/plugins'
import { html } from '#screen/markup'

/** The same questions, as each phone knows them. */
const surveys = { iOS: 'helpAndContactUs', Android: '29381' }

/** What the member is told, by what has stopped the survey. */
const failures = {
  technicalProblem: {
    title: 'Sorry',
    text: html`The feedback system is currently experiencing a technical problem.<br/><br/>The Quillmarsh Banking app is not affected and you can continue to use it as normal.`,
  },
  userExperienceCookiesDisabled: {
    title: 'Enable cookies',
    text: 'Your cookies are disabled. If you want to give feedback you need to enable cookies in Settings.',
  },
}

/** Opens the phone's survey, where it has one. */
export function askForFeedback(): void {
  const { medallia } = qmPlugins
  if (!medallia) return
  Reports.trackAction(
    'button',
    userAction({ type: 'table row', name: 'button', action: 'tapped', text: 'give feedback' }),
  )
  medallia.showForm(surveys[Device.information().platform], undefined, (reason) => {
    if (!Object.hasOwn(failures, reason)) return
    displayAlertDialog({ ...failures[reason as keyof typeof failures], primaryButton: { text: 'Close' } })
  })
}
