import { ADBHelper } from '#analytics/adb-helper'
import { Customer } from '#api/customer/customer'
import { globalSuccessOverlay } from '#ccl/globals'
import { Feature } from '#framework/feature'
import { removePrecedingZeros } from '#framework/formatters/identifiers'
import { Navigation } from '#framework/navigation'
import type { RawReply } from '#framework/requests/envelope'
import type { Failure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { beginVisit } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { MySettingsResultModel } from '#model/customer/personal-details'
import { BABR2154 } from '#rules/authentication'
import { Journey } from '#shell/journey'
import { type Outcome, protectedCall } from '#shell/protected-call'
import { PersonalDetails, type PhoneField, phones, trackPhone } from './personal-details'

type PersonalDetailsView = InstanceType<typeof PersonalDetails>

/** How the member came here. */
interface Entry {
  /** Set where a prompt at the login has sent them to give their number. */
  updatePhoneNumber?: string
  skipTrackState?: string
}

/** Shows what the society knows of a member, and saves each change by itself. */
export class PersonalDetailsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.PersonalDetailsController'
  override readonly childControllers = ['Customer.ManageAddressController']
  override readonly showViewsInSubContainer = true

  private entry: Entry = {}
  /** What the service holds, as far as it is known. What equals it needs no saving. */
  private saved: { [K in PhoneField | 'customerEmailField']?: string } = {}

  override routes() {
    return { personaldetails: this.showPersonalDetails }
  }

  override listeners(): void {
    this.hears(PersonalDetails, {
      customerEmailUpdateEvent: this.onCustomerEmailUpdate,
      customerGreetingsUpdateEvent: this.onCustomerGreetingsUpdate,
      confirmPhoneNumberTap: this.onConfirmPhoneNumber,
      retryCustomerDefaultSettings: () => this.showPersonalDetails(this.entry),
      showAddress: () => Navigation.redirectTo('manageAddress/currentAddress?start=true'),
      closeTap: () => (this.entry.updatePhoneNumber ? Navigation.redirectTo('accountlist') : this.leave()),
    })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.saved = {}
  }

  async showPersonalDetails(entry: Entry): Promise<void> {
    this.entry = entry
    const view = this.present(PersonalDetails, {
      customerNumber: removePrecedingZeros(session.getCustomerNumber()),
      rcaEnabled: BABR2154(session.getRcaStatus()),
      hasMarketingPreferences: Feature.isEnabled('MarketingPreference'),
    })
    try {
      this.fill(view, await beginVisit(view)(Customer.mySettings.getBankingPreferences()))
    } catch (error) {
      if ((error as Failure).responseStatus) throw error
      // The rows themselves offer another try.
      this.fill(view, { GreetingLookupSuccessful: false, EmailLookupSuccessful: false })
    }
    if (!entry.skipTrackState) ADBHelper.trackState(view)
  }

  /** What failed this time takes nothing away that came before. */
  private fill({ viewModel }: PersonalDetailsView, found: Partial<MySettingsResultModel['data']>): void {
    const { greetingLookupSuccessful, emailAndNumbersLookupSuccessful } = viewModel.values
    if (found.GreetingLookupSuccessful || !greetingLookupSuccessful) {
      viewModel.applyData({
        customerGreetings: found.Greeting ?? null,
        greetingLookupSuccessful: Boolean(found.GreetingLookupSuccessful),
      })
    }
    if (found.EmailLookupSuccessful || !emailAndNumbersLookupSuccessful) {
      const numbers = numbersOf(found)
      viewModel.applyData({
        ...numbers,
        customerEmailField: found.EmailAddress ?? null,
        emailAndNumbersLookupSuccessful: Boolean(found.EmailLookupSuccessful),
      })
      this.saved = found.EmailLookupSuccessful ? { ...numbers, customerEmailField: found.EmailAddress ?? '' } : {}
    }
    if (found.CanViewAddress !== undefined) viewModel.set('hideAddress', !found.CanViewAddress)
  }

  // Saving

  private async onCustomerEmailUpdate(email: string, view: PersonalDetailsView): Promise<void> {
    if (email === this.saved.customerEmailField) return sayItIsSaved()
    const outcome = await change(Customer.mySettings.setEmailAddress(email, null))
    if (typeof outcome === 'object' && 'refused' in outcome && outcome.refused === 'M272') {
      const answer = (deletes: boolean) => () => this.respondToEmailDeletionPrompt(deletes, view)
      return showMessage('M272', { primaryAfterCallback: answer(true), secondaryAfterCallback: answer(false) })
    }
    this.settle('customerEmailField', email, outcome, view)
  }

  /** The service wants to hear either answer. */
  private async respondToEmailDeletionPrompt(deletes: boolean, view: PersonalDetailsView): Promise<void> {
    const outcome = await change(Customer.mySettings.setEmailAddress(null, deletes))
    if (deletes) this.settle('customerEmailField', '', outcome, view)
    else {
      this.putBack('customerEmailField', view)
      tellRefusal(outcome, 'Change Email address')
    }
  }

  private async onCustomerGreetingsUpdate(greeting: string): Promise<void> {
    const outcome = await change(Customer.mySettings.setGreeting(greeting))
    if (outcome === 'ended' || outcome === 'cancelled') return
    if ('refused' in outcome) return showMessage('M271')
    session.setGreeting(greeting)
    sayItIsSaved()
  }

  private async onConfirmPhoneNumber(field: PhoneField, number: string, view: PersonalDetailsView): Promise<void> {
    if (number === this.saved[field]) return sayItIsSaved()
    const ContactPhoneType = phones[field].kind
    const outcome = await change(Customer.mySettings.setPhoneNumber({ Number: number, ContactPhoneType }))
    if (this.settle(field, number, outcome, view)) trackPhone(field, 'saved')
  }

  /** A refused entry stays there to be corrected. One whose challenge was turned down, or that got lost, doesn't. */
  private settle(
    field: keyof typeof this.saved,
    entry: string,
    outcome: Outcome<unknown>,
    view: PersonalDetailsView,
  ): boolean {
    if (typeof outcome === 'object' && 'answer' in outcome && !('refused' in outcome)) {
      this.saved[field] = entry
      view.viewModel.set(field, entry)
      sayItIsSaved()
      return true
    }
    const isEmail = field === 'customerEmailField'
    if (outcome === 'cancelled' || (isEmail && typeof outcome === 'object' && outcome.failure))
      this.putBack(field, view)
    if (isEmail) tellRefusal(outcome, 'Change Email address')
    else tellRefusal(outcome, 'Change telephone number', phones[field].kind)
    return false
  }

  private putBack(field: keyof typeof this.saved, { viewModel }: PersonalDetailsView): void {
    viewModel.set(field, this.saved[field] ?? null)
  }
}

/** What the service refuses it names inside its answer. */
async function change(call: Promise<RawReply>): Promise<Outcome<RawReply>> {
  const outcome = await protectedCall(call)
  if (typeof outcome !== 'object' || 'refused' in outcome) return outcome
  const { ErrorMessageCode: refused } = Object(outcome.answer.data) as { ErrorMessageCode?: string | null }
  return refused ? { refused } : outcome
}

const sayItIsSaved = () => globalSuccessOverlay().showOverlay()

function tellRefusal(outcome: Outcome<unknown>, title: string, ...args: unknown[]): void {
  if (typeof outcome !== 'object' || !('refused' in outcome)) return
  if (outcome.failure) throw outcome.failure
  showMessage(getMessage<string>(outcome.refused, ...args), { title })
}

/** A later number of a kind replaces an earlier one. */
function numbersOf({ ContactNumbers }: Partial<MySettingsResultModel['data']>): Record<PhoneField, string> {
  const numbers = { mobileNumber: '', homeNumber: '', workNumber: '' }
  for (const { ContactPhoneType, DialingCode, Number } of ContactNumbers ?? []) {
    const field = Object.keys(phones).find((one) => phones[one as PhoneField].kind === ContactPhoneType)
    if (field) numbers[field as PhoneField] = `${DialingCode ?? ''}${Number ?? ''}`
  }
  return numbers
}
