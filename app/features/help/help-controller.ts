import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Communication } from '#api/communication/communication'
import { content, contentText } from '#framework/cms'
import { done } from '#framework/done'
import { locationFollows, Navigation, navigationHistory } from '#framework/navigation'
import { isAndroid, isIPhone } from '#framework/platform'
import { CallCancelled, codedFailure, type Failure, statusFailure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { beginVisit, onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import { FeatureSwitches } from '#phone/feature-switches'
import { qmPlugins } from '#phone/plugins'
import { TargetProcess } from '#rules/journeys'
import { cleanMarkup } from '#screen/clean-markup'
import { ContentBundles, OTHER_VERSION } from '#shell/content-bundles'
import { Journey } from '#shell/journey'
import { openUrlInNewWindow } from '#shell/links'
import { SessionState } from '#shell/session-state'
import { fillWith } from '../shared/filled-later'
import { HelpContent, HelpContentFaq } from './content-pages'
import { HelpAndContactUs } from './hub'
import { LostAndStolenCards } from './lost-and-stolen-cards'
import { hasQuestions, questionAt, questionRows, subjects } from './questions'

/** How the chat knows where the member came from. */
const ENTRY_POINT = 'mbhelpandcontactus'

/** What the society puts into writing. The first one's text is the newest that the service has for the member. */
const documents = [
  { title: 'BACT0140', text: null, webLink: 'BACT0614' },
  { title: 'BACT0140', text: 'BACT0611', webLink: 'BACT0651' },
  { title: 'BACT0579', text: 'BACT0580', webLink: null },
]

/** What the phone decides of the ways to contact the society. */
const contactSwitches = [
  ['isChatOff', 'DisableChat'],
  ['hasMoreWays', 'ContactUsFriction'],
  ['isFeedbackOff', 'DisableGiveFeedbackButton'],
] as const

const CHAT = 'showliveperson'

const afresh = { clearHistory: true, forceLeave: true }

/** Answers members' questions and brings them to somebody who can help, before the login as well. */
export class HelpController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Communication.HelpAndContactUsController'
  override readonly feature = 'Help'
  override readonly needsLogin = false
  override readonly childControllers = ['Communication.TourController']

  override routes() {
    return {
      helpandcontact: this.showHub,
      lostandstolencards: () => this.show(LostAndStolenCards),
      [CHAT]: this.showLivePersonFromPush,
    }
  }

  /** All of them need the questions, or lead back to them. */
  override steps() {
    return {
      'abouttheappcontentpage/:index/:bundleName': this.showSubject,
      'helpfaqcontentpage/:faqGroup/:index': this.showQuestion,
      'termsAndConditions/:index': this.showTermsAndConditions,
      accessiblityStatement: this.showAccessibilityStatement,
    }
  }

  override listeners(): void {
    this.hears(HelpAndContactUs, { chat: () => this.openChat() })
    this.hears(LostAndStolenCards, { showCards })
  }

  /** On Android, Back leads from the help to the accounts when there is nothing else before it. */
  override customHandleBackButton(): boolean {
    const isLast = isAndroid() && !navigationHistory.previous
    const leadsHome = isLast && SessionState.getAuthenticated()
    if (leadsHome) Navigation.redirectTo('accountlist', afresh)
    return leadsHome
  }

  /** Nobody tells when a chat is closed, so it can always be opened. */
  override answersAgain(url: string): boolean {
    return url === CHAT
  }

  async showHub(): Promise<void> {
    const view = this.showUnreported(HelpAndContactUs)
    for (const [field, flag] of contactSwitches) {
      done(FeatureSwitches.getFlag(flag).then((isOn) => view.viewModel.set(field, isOn)))
    }
    if (!hasQuestions()) await fetchQuestions(beginVisit(view))
    Reports.trackState(view)
  }

  async showSubject(index: string, list: string): Promise<void> {
    const subject = subjects[Number(index)]
    if (!subject) throw new Error('Title is not available')
    if (!hasQuestions()) await fetchQuestions(onThisRoute)
    this.show(
      HelpContentFaq,
      { pageTitle: content(subject.title), aboutTheAppFaqList: questionRows(list) },
      { pageName: `communication:help:${contentText(subject.title)}` },
    )
  }

  showQuestion(list: string, index: string): void {
    const { title, answer } = questionAt(list, Number(index))
    const subject = subjects.find((one) => one.list === list)
    const section = subject && contentText(subject.title)
    this.show(
      HelpContent,
      { pageTitle: title, pageContent: answer, webLink: null },
      {
        pageName: ['communication:help', ...(section ? [section] : []), title].join(':'),
        report: {
          'tpx.help.article': title.toLowerCase(),
          ...(section && { 'tpx.help.section': section.toLowerCase() }),
        },
      },
    )
  }

  async showTermsAndConditions(index: string): Promise<void> {
    const document = documents[Number(index)]
    if (!document) throw new Error('Incorrect value clicked')
    const { title, text, webLink } = document
    const view = this.show(
      HelpContent,
      {
        pageTitle: content(title),
        pageContent: text && content(text),
        webLink: webLink && contentText(webLink),
      },
      { key: title + text, pageName: 'Communication.Help.TermsAndConditions' },
    )
    if (!text) await fillWith(view, latestTerms(), (latest) => ({ pageContent: cleanMarkup(latest) }))
  }

  showAccessibilityStatement(): void {
    this.show(
      HelpContent,
      { pageTitle: 'Accessibility Statement', pageContent: content('BACT0288'), webLink: null },
      { pageName: 'Communication.Help.Accessibility' },
    )
  }

  /** Whoever closes the chat finds the help below it. */
  async showLivePersonFromPush(): Promise<void> {
    await Promise.all([this.showHub(), this.openChat(true)])
  }

  /** The chat is a screen of the phone. Where it can't be had, the society's website says who else can help. */
  private async openChat(fromPush = false): Promise<void> {
    if (!fromPush) {
      const data = { name: 'send_message', action: 'tapped', text: contentText('BACT0281') }
      Reports.trackAction('button', userAction(data))
    }
    const { showLivePerson } = qmPlugins.nativeView
    const opened = () => {}
    const openWebsite = () => openUrlInNewWindow(contentText('BACT0334'))
    if (!showLivePerson) return openWebsite()
    if (isIPhone()) return showLivePerson(opened, openWebsite, ENTRY_POINT)
    const token = await onThisRoute(Communication.getChatToken().catch(() => null))
    if (!token) return openWebsite()
    const [canary, customerNumber] = [session.getCanary(), session.getCustomerNumber()]
    showLivePerson(opened, openWebsite, token.data, canary, customerNumber, ENTRY_POINT, fromPush)
  }
}

/**
 * Whatever fails, the member keeps the page, and with it the telephone numbers. Only where the service has no questions for
 * this version of the application, another start has to help.
 */
async function fetchQuestions(arrived: ReturnType<typeof beginVisit>): Promise<void> {
  try {
    await arrived(ContentBundles.needBundle('VESK_FAQ'))
  } catch (error) {
    const { responseStatus, description } = error as Partial<Failure>
    if (description === OTHER_VERSION) {
      Navigation.redirectTo('message/M011/d/faq-load-error', afresh)
      throw new CallCancelled()
    }
    // Another tap on "Help" tries again.
    locationFollows('')
    const isUnanswered = responseStatus === 'NoInternetConnection' || responseStatus === 'RequestTimedOut'
    throw isUnanswered ? statusFailure('NoInternetConnection') : codedFailure('M001', null)
  }
}

/** Fetched once in a session. */
async function latestTerms(): Promise<string> {
  const known = session.get('TermsAndConditionsContent')
  if (known) return known
  const { TermsAndConditions: latest } = await Communication.getLatestTermsAndConditions()
  session.set('TermsAndConditionsContent', latest)
  return latest
}

/** Among their cards, members report the one that is gone. */
function showCards(): void {
  if (session.getStandInProcessActivated()) showMessage('M237')
  else if (session.getUnSanctionsPending()) showMessage('M280')
  else if (SessionState.getAuthenticated()) Navigation.redirectTo('cardlist')
  else Navigation.redirectTo(`showLogIn?tpi=${TargetProcess.CardList}`)
}
