import { session } from '#framework/session'
import { AuthType } from '#model/enums/consent'
import { getAuthorisationInfo, getPaymentType } from '#rules/consent-words'
import type { Query } from '#screen/router'
import { ConsentSession } from '#shell/consent-session'
import { Journey } from '#shell/journey'
import { MemberSession } from '#shell/member-session'
import { AuthenticationSuccess } from './authentication-success'
import { announced, filled, onBehalf, paymentText, via } from './authorisation'
import type { WayOn } from './consent-journey'

/** Tells a member what they have agreed to, and hands them back to the provider. */
export class AuthenticationSuccessController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.AuthenticationSuccessController'

  override routes() {
    return { authsuccess: this.showAuthenticationSuccess }
  }

  override listeners() {
    this.hears(AuthenticationSuccess, { restart: MemberSession.restartApp })
  }

  /** The session keeps the address to go on at, under the id in the route. */
  showAuthenticationSuccess({ records }: Query): void {
    const wayOn = records ? session.getTemp<WayOn>(records) : null
    if (!wayOn) return
    const { thirdPartyName, authorisationType, paymentType, authSuccessDelay } = announced()
    const word = getPaymentType(paymentType)
    const { authType } = getAuthorisationInfo(authorisationType)!
    const data = {
      headerMsg: filled(word === 'vrp' || word === 'ccbt' ? 'CACT0194' : 'CACT0085', thirdPartyName),
      summary: summary(),
    }
    const pageName = `customerauthorisation.${authType}.redirecting to tpp.successful`
    const view = this.show(AuthenticationSuccess, data, { pageName })
    // Without an address, there is nothing to wait for.
    view.after(wayOn.RedirectionUrl ? authSuccessDelay : 0, async () => {
      const isHandedBack = await ConsentSession.redirectAndTidyUp(wayOn.RedirectionUrl)
      view.viewModel.set('handBack', isHandedBack ? 'done' : 'failed')
    })
  }

  /** There is nothing to go back to. */
  override customHandleBackButton(): boolean {
    return true
  }
}

function summary() {
  const { authorisationType, thirdPartyName, fourthPartyName } = announced()
  if (authorisationType === AuthType.PaymentInitiation) return paymentText('told', via(thirdPartyName, fourthPartyName))
  const key = authorisationType === AuthType.AccountAuthorisation ? 'CACT0087' : 'CACT0091'
  return filled(key, onBehalf(thirdPartyName, fourthPartyName))
}
