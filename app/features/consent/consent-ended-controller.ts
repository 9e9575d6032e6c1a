import { EndingJourney } from '../shared/ending'
import { ConsentAbandoned, ConsentBlocked, ConsentFailed, ConsentInBrowser, ConsentUncertain } from './consent-ended'

/** Tells a member who was handed back without a consent what the provider has got. */
export class ConsentEndedController extends EndingJourney {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.ConsentEndedController'

  protected override readonly endings = {
    'consentended/abandoned': ConsentAbandoned,
    'consentended/failed': ConsentFailed,
    'consentended/blocked': ConsentBlocked,
    'consentended/uncertain': ConsentUncertain,
    'consentended/inbrowser': ConsentInBrowser,
  }
}
