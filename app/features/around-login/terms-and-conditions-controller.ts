/*
 * Shows the terms that fit the journey the start-up is on, and decides where an agreement leads. A
 * login has one screen, with the changed terms already in the session. Registration goes from the
 * Internet Bank's terms to those of the application and on to the use of personal information,
 * while enrolment is done after the application's terms. The screens share one model and one
 * event, so the listeners tell them apart by screen class.
 */
import { Communication } from '#api/communication/communication'
import { Security } from '#api/security/security'
import { content, contentText } from '#framework/cms'
import { Navigation } from '#framework/navigation'
import { statusFailure } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { cleanMarkup } from '#screen/clean-markup'
import { html, textOf } from '#screen/markup'
import { BaseStartupController } from '#shell/base-startup-controller'
import { startUp } from '#shell/start-up'
import {
  HowWeUseYourInformation,
  InternetTermsAndConditions,
  TermsAndConditions,
  type TermsAndConditionsViewModel,
} from './terms-and-conditions'

/**
 * Partial, because the screens fill in different fields: a login gives neither type nor title, and
 * the last screen of a registration has no link.
 */
type Terms = Partial<TermsAndConditionsViewModel['$data']>

/** The terms in force, as the service sent them last. */
const LATEST = 'TermsAndConditionsContent'

/** Has members agree to the terms: to all of them when they join, at a login to those that have changed. */
export class TermsAndConditionsController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Communication.TermsAndConditionsController'
  override readonly routePrefix = 'termsandconditions'
  override readonly childControllers = ['Security.EnrolmentController', 'Security.RegistrationController']

  override routes() {
    return {
      mobile: this.showMobileTermsAndConditions,
      internet: this.showInternetTermsAndConditions,
      howweuseyourinformation: this.showHowWeUseYourInfo,
    }
  }

  /**
   * The first two screens of a registration lead on by address, so that each step is a route of
   * its own. The application's terms need a method, as their next step depends on the journey.
   */
  override listeners() {
    this.hears(TermsAndConditions, { agree: this.agreeToMobileTerms })
    this.hears(InternetTermsAndConditions, { agree: () => Navigation.redirectTo('termsandconditions/mobile') })
    this.hears(HowWeUseYourInformation, { agree: () => this.goToNextStage(true) })
  }

  /**
   * Any journey but the login fetches the terms anew.
   */
  async showMobileTermsAndConditions(): Promise<void> {
    if (startUp.name !== 'loginJourney') return this.showLatestTerms()
    this.showChangedTerms()
  }

  /**
   * The session must hold the changed terms before this is called. Without a type the screen has
   * no introduction, so a text from the CMS stands above the line instead.
   */
  private showChangedTerms(): void {
    this.showTerms(TermsAndConditions, 'security:login:termsandconditions', {
      termsAndConditions: html`${content('BACT0369')}<hr>${cleanMarkup(session.get(LATEST))}`,
      webLink: contentText('BACT0614'),
    })
  }

  /**
   * Nothing is shown or stored until the answer has proved to hold words. Markup such as an empty
   * paragraph counts as no terms and ends in the failure message.
   */
  private async showLatestTerms(): Promise<void> {
    const { TermsAndConditions: latest } = await onThisRoute(Communication.getLatestTermsAndConditions())
    // Nobody can agree to nothing.
    if (!textOf(cleanMarkup(latest)).trim()) throw statusFailure('TechnicalProblem')
    // Kept as it came, which is why whoever reads it from the session has to clean it, as
    // showChangedTerms does.
    session.set(LATEST, latest)
    // Every journey other than enrolment is reported as registration.
    const joining = startUp.name === 'enrolmentJourney' ? 'enrolment' : 'registration'
    this.showTerms(TermsAndConditions, `security:${joining}:mobiletermsandconditions`, {
      termsType: 'mobile',
      title: contentText('BACT0140'),
      termsAndConditions: cleanMarkup(latest),
      webLink: contentText('BACT0614'),
    })
  }

  /**
   * These terms are in the CMS, so unlike those of the application they need no request.
   */
  showInternetTermsAndConditions(): void {
    this.showTerms(InternetTermsAndConditions, 'security:registration:internettermsandconditions', {
      termsType: 'internet',
      title: contentText('BACT0140'),
      termsAndConditions: content('BACT0611'),
      webLink: contentText('BACT0651'),
    })
  }

  showHowWeUseYourInfo(): void {
    this.showTerms(HowWeUseYourInformation, 'security:registration:howweuseyourinformation', {
      termsType: 'howweuseyourinformation',
      title: contentText('BACT0579'),
      termsAndConditions: content('BACT0580'),
    })
  }

  private showTerms(screen: ScreenClass<View<TermsAndConditionsViewModel>>, pageName: string, terms: Terms): void {
    this.show(screen, terms, { pageName })
  }

  /**
   * Registration still has a screen to come, the other two journeys go on to their next stage.
   * Under any other journey name agreeing does nothing.
   */
  async agreeToMobileTerms(): Promise<void> {
    if (startUp.name === 'registrationJourney') Navigation.redirectTo('termsandconditions/howweuseyourinformation')
    else if (startUp.name === 'enrolmentJourney') await this.goToNextStage(true)
    else if (startUp.name === 'loginJourney') {
      // Cleared before the next stage is looked for, and without waiting for the service: a failed
      // update does not hold up this login.
      startUp.hasNewTerms = false
      // Who is not noted down as having agreed is asked again at the next login.
      Security.updateTermsAndConditionsVersionSeen().catch(() => {})
      await this.goToNextStage()
    }
  }
}
