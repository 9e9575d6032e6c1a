import { getViewportSize, isPortrait } from '#ccl/viewport-size'
import { Authentication } from '#framework/external'
import { isIPhone } from '#framework/platform'
import { session } from '#framework/session'
import type { ValidationError } from '#framework/view-model'
import { type AnalyticsData, type CookieChoices, CrashLog } from '#phone/external'
import { qmPlugins } from '#phone/plugins'
import { loginMethods } from '#rules/authentication'
import { timeouts } from '#rules/journeys'
import { Component } from '#screen/component'
import { viewport } from '#screen/viewport'
import { CookieConsent } from './cookie-consent'
import { processes, reportProcesses } from './processes'
import {
  type AnalyticsError,
  buildErrorData,
  buildPromptData,
  buildServiceMessageData,
  clickThrough,
  interaction,
  lower,
  present,
  product,
  type ReportedPrompt,
  reception,
  receptionClickThrough,
  userAction,
} from './records'
import { actionName, sourceComponent } from './words'

/** A screen, or the name of a page that has none of its own. */
type Page = object | string
type Errors = readonly AnalyticsError[]

/** What the next page view takes along, once. */
interface NextPage {
  /** The tap that leads there. */
  navigation?: { source: string; label: string }
  event?: { name: string; type: string }
  /** Words that its name ends in. */
  subState?: readonly string[]
  /** It was opened by a push message of that name. */
  push?: { messageName: string | null }
}

let next: NextPage = {}
let previousPage: string | null = null
let pageBeforeThat: string | null = null
/** Of the last page; actions there repeat them. */
let errorData: AnalyticsData = {}
let loadStartTime: number | null = null
let biometryActivated = false

/** Pages on the way to what marketing has led to: they report that and leave it for the next. */
const passedOn = ['tpx:campaigns:receptionpage', 'tpx:communication:popup:two']

/**
 * Tells analytics which pages a member sees and what they do there: one call for a page. A report leaves when the phone
 * has told the member's cookie choices, with what is known by then.
 */
export const Reports = {
  sourceComponent,
  actionName,
  ...processes,

  trackState(page: Page, data?: AnalyticsData | null, errors: Errors = []): void {
    withPreferences((preferences) => {
      const name = Reports.determinePageName(page)
      const { navigation, event, push } = next
      next = {}
      errorData = buildErrorData(errors)
      qmPlugins.ADB.trackState(name, {
        ...baseData(name, previousPage, preferences),
        ...data,
        ...takeMarketingData(name),
        ...reportProcesses(),
        ...errorData,
        ...present({
          'tpx.page.push_launch': Boolean(push),
          push_message_name: push?.messageName,
          'tpx.qmx_user.qmx_login_event': event?.name === 'logon' && 1,
          'tpx.qmx_user.qmx_login_type': event?.name === 'logon' && event.type,
          'tpx.qmx_navigation.qmx_nav_component': navigation?.source,
          'tpx.qmx_navigation.qmx_nav_label': navigation?.label,
        }),
      })
      pageBeforeThat = previousPage
      previousPage = name
    })
  },

  /** The same page again, with what a member's entries have failed in. */
  trackFailedChecks(page: Page, errors: readonly ValidationError[]): void {
    const wrong = ({ field, message }: ValidationError) => ({
      category: 'user',
      errorCode: '',
      text: message,
      description: field,
    })
    Reports.trackState(page, null, errors.map(wrong))
  },

  trackStateWithProduct(
    page: Page,
    type: string | null,
    name: string | null,
    category: string | null = null,
    data?: AnalyticsData | null,
    errors?: Errors,
  ): void {
    if (!type || !name) CrashLog.log(`Product details not specified - ${type} ${name}`)
    Reports.trackState(page, { ...product(type, name, category), ...data }, errors)
  },

  /** The page that a campaign prompt opens before it leads on. */
  trackStateForReception(
    page: Page,
    product_category: string,
    system_id: string,
    data?: AnalyticsData | null,
    errors?: Errors,
  ): void {
    Reports.trackState(page, { ...reception({ action: 'impression', product_category, system_id }), ...data }, errors)
  },

  /** A page with all the campaign prompts it shows. */
  trackStateWithPrompts(
    page: Component,
    prompts: readonly ReportedPrompt[],
    data?: AnalyticsData | null,
    errors?: Errors,
  ): void {
    const notice = prompts.length ? buildServiceMessageData(page) : null
    Reports.trackState(page, { ...buildPromptData(prompts), ...notice, ...data }, errors)
  },

  trackAction(action: string, data: AnalyticsData = {}, withProcesses = false): void {
    withPreferences((preferences) => {
      qmPlugins.ADB.trackAction(action, {
        ...data,
        ...baseData(previousPage, pageBeforeThat, preferences),
        ...errorData,
        ...(withProcesses && reportProcesses()),
      })
    })
  },

  trackActionWithPrompt(prompt: ReportedPrompt, type: string, category: string, kind: string, label: string): void {
    Reports.trackAction(actionName.MarketingContent, {
      ...userAction({ action: actionName.MarketingContent }),
      ...interaction(prompt, type, category, kind, label),
    })
  },

  trackActionWithCarousel({ text, image }: { text: string; image: string }): void {
    const { Carousel } = sourceComponent
    const data = { name: Carousel, action: actionName.Rotation, text: lower(text), image: lower(image) }
    Reports.trackAction(Carousel, userAction(data))
  },

  trackActionWithButton(name: string, text: string): void {
    const { Button } = sourceComponent
    Reports.trackAction(Button, userAction({ name, action: actionName.Tapped, text, type: Button }))
  },

  /** What the member did when asked to rate the application. */
  trackFeedback(label: string, pageName: string | null): void {
    Reports.trackAction('Feedback', {
      'app_data.link_page_name': pageName,
      'app_data.custom_link_name': `FEEDBACK |${label}`,
    })
  },

  trackExternalUrl(url: string): void {
    Reports.trackAction(actionName.LeavingApp, { 'tpx.qmx_external_navigation.url': lower(url) })
  },

  /** "tpx:accounts:accountlist", from the screen's full name. Blanks and colons of a given name stay. */
  determinePageName(page: Page): string {
    const words = (next.subState ?? []).filter(Boolean).map(lower)
    return ['tpx', ...lower(nameOf(page)).split('.'), ...words].join(':').slice(0, 100)
  },

  // For the next page view

  setNavigationData(navigation: { source: string; label: string }): void {
    next.navigation = navigation
  },

  /** The campaign prompt that leads there. */
  setTappedPrompt(prompt: ReportedPrompt, position: number | null, type: string, onReceptionPage = false): void {
    session.set('tappedPrompt', {
      ...(session.get('tappedPrompt') ?? clickThrough(prompt, position, type)),
      ...(onReceptionPage && receptionClickThrough(prompt)),
    })
  },

  /** With the name "logon", the type says how the member logged in. */
  setEvent(event: { name: string; type: string }): void {
    next.event = event
  },

  setSubState(words: readonly string[]): void {
    next.subState = words
  },

  setLaunchFromPush(messageName: string | null): void {
    next.push = { messageName }
  },

  /** Begins to measure how long a page takes, unless something measures already. The next report ends it. */
  startPageTimer(restart = false): void {
    if (restart || loadStartTime === null) loadStartTime = Date.now()
  },

  // For the start and the end of the application

  setLoadStartTime(milliseconds: number): void {
    loadStartTime = milliseconds
  },

  setPreviousPage(name: string | null): void {
    previousPage = name
  },

  /** Has the phone keep the page for the next start. Never fails. */
  setPreviousPageOnClient: (): Promise<void> =>
    new Promise((resolve) => {
      const done = () => resolve()
      if (previousPage) qmPlugins.analyticsBridge.setPreviousPage(previousPage, done, done)
      else done()
    }),

  setBiometryActivationStatus(on: boolean): void {
    biometryActivated = on
    // Some phones don't want to know.
    qmPlugins.ADB.setBiometryActivationStatus?.(on)
  },
}

/** Whatever goes wrong with a report is not the member's concern. */
function withPreferences(report: (preferences: CookieChoices | null) => void): void {
  const reported = CookieConsent.getCookiePreferences().then(report)
  reported.catch((reason) => CrashLog.log(`Not reported to analytics - ${reason}`))
}

/** What a screen may say about its name. Overlays of the library are reported too, and say nothing. */
interface TrackedComponent extends Component {
  getUseActiveItemForTrackState?(): boolean
  getTrackStatePageName?(): string | null
  readonly activeItem?: TrackedComponent | null
}

function nameOf(page: Page): string {
  if (typeof page === 'string') return page
  if (page instanceof Component) {
    const view: TrackedComponent = page
    const shown = (view.getUseActiveItemForTrackState?.() && view.activeItem) || view
    const name = shown.getTrackStatePageName?.() ?? shown.screenName?.split('.').slice(2).join('.')
    if (name) return name
  }
  throw new Error(`Unable to determine page name for ${page}`)
}

function takeMarketingData(pageName: string): AnalyticsData | null {
  const data = session.get('tappedPrompt')
  if (data && !passedOn.includes(pageName)) session.set('tappedPrompt', null)
  return data
}

/** What every report says. It ends the measuring of the page. */
function baseData(pageName: string | null, previous: string | null, preferences: CookieChoices | null) {
  return {
    'tpx.page.pageInfo.pageName': pageName,
    'tpx.page.pageInfo.qmx_page_responsive_orientation': isPortrait(viewport.size) ? 'portrait' : 'landscape',
    'tpx.qmx_user.qmx_authentication_status': authenticationStatus(),
    'tpx.page.pageInfo.qmx_page_responsive_state': getViewportSize(),
    ...present({
      ...(isIPhone() && {
        'tpx.qmx_user.qmx_biometric_capability': qmPlugins.biometry.type,
        'tpx.qmx_user.qmx_biometric_status': biometryActivated,
        'tpx.qmx_user.qmx_rca_eligibility': cardReaderEligibility(),
      }),
      'tpx.page.pageInfo.previously_tracked_page': previous,
      'tpx.qmx_user.qmx_user_customer_number':
        preferences && Object.values(preferences.cookieList).some(Boolean) && session.getCustomerNumber(),
      'tpx.qmx_user.qmx_inauth_broken': session.get('InAuthBroken'),
      ...takeLoadTime(),
    }),
  }
}

function authenticationStatus(): string {
  if (Authentication.isLoggedIn()) return 'authenticated'
  return Authentication.isLoggedInWithGuid() ? 'guidauthenticated' : 'nonauthenticated'
}

function cardReaderEligibility(): string | null {
  const options = session.get('LoginOrEnrolmentSignedData')
  return options && (loginMethods(options).rca ? 'RCAEnabled' : 'NotRCAEnabled')
}

/** These two keys are spelt unlike the others. */
function takeLoadTime(): AnalyticsData | null {
  if (loadStartTime === null) return null
  const elapsed = Date.now() - loadStartTime
  loadStartTime = null
  const isValid = elapsed <= timeouts.loading
  return { [`tpx.page.pageinfo.page_load_time${isValid ? '' : '_invalid'}`]: elapsed }
}
