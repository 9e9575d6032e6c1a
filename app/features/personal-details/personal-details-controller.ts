/*
 * Shows the screen at once with what the session holds, fills it from the service, and passes each
 * change that the view fires through save. The view model's known is what the methods share: held
 * renews it after a lookup or a success, differs reads it to see whether anything needs sending,
 * and putBack restores an entry from it. save turns a reply into an outcome, and its caller then
 * keeps the entry, puts the old one back or tells the refusal.
 */
import { Reports } from '#analytics/reports'
import { Customer } from '#api/customer/customer'
import { globalSuccessOverlay } from '#ccl/globals'
import { Feature } from '#framework/feature'
import { removePrecedingZeros } from '#framework/formatters/identifiers'
import { Navigation } from '#framework/navigation'
import type { RawReply } from '#framework/requests/envelope'
import { codedFailure, type Failure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { beginVisit } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { MySettingsResultModel } from '#model/customer/personal-details'
import { canUseCardReader } from '#rules/authentication'
import { Journey } from '#shell/journey'
import type { Outcome, Refusal } from '#shell/outcome'
import { fillWith } from '../shared/filled-later'
import { lastKnown } from '../shared/last-known'
import { type Field, PersonalDetails, type PhoneField, phones, trackPhone } from './personal-details'

type Screen = InstanceType<typeof PersonalDetails>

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

  /**
   * Kept so that another try and leaving still know how the member came here.
   */
  private entry: Entry = {}

  override routes() {
    return { personaldetails: this.showPersonalDetails }
  }

  override listeners(): void {
    this.hears(PersonalDetails, {
      saveEmail: this.saveEmail,
      saveGreeting: this.saveGreeting,
      saveNumber: this.saveNumber,
      tryAgain: () => this.showPersonalDetails(this.entry),
      showAddress: () => Navigation.redirectTo('manageAddress/currentAddress?start=true'),
      leave: () => (this.entry.updatePhoneNumber ? Navigation.redirectTo('accountlist') : this.leave()),
    })
  }

  async showPersonalDetails(entry: Entry): Promise<void> {
    this.entry = entry
    const view = this.showUnreported(PersonalDetails, {
      customerNumber: removePrecedingZeros(session.getCustomerNumber()),
      rcaEnabled: canUseCardReader(session.getRcaStatus()),
      hasMarketingPreferences: Feature.isEnabled('MarketingPreference'),
    })
    // An error with a responseStatus goes on to the caller and skips the tracking below; one
    // without it leaves the retry rows standing, and the visit is still tracked.
    try {
      await fillWith(view, Customer.mySettings.getBankingPreferences(), (found) => ({
        ...held(view, entriesIn(found)),
        hideAddress: !found.CanViewAddress,
      }))
    } catch (error) {
      // The rows themselves offer another try.
      if ((error as Failure).responseStatus) throw error
    }
    if (!entry.skipTrackState) Reports.trackState(view)
  }

  // Saving

  private async saveEmail(email: string, view: Screen): Promise<void> {
    // An unchanged entry isn't sent, yet the member still sees that it is saved.
    if (!differs('customerEmailField', email, view)) return sayItIsSaved()
    const outcome = await this.save('customerEmailField', view, Customer.mySettings.setEmailAddress(email, null))
    if (!('refused' in outcome)) return keep('customerEmailField', email, view)
    if (outcome.refused === 'M272') {
      // Either button sends its answer, so this takes two calls: the first went out with null, the
      // second carries true or false.
      const answer = (deletes: boolean) => () => this.answerAboutDeletion(deletes, view)
      return showMessage('M272', { primaryAfterCallback: answer(true), secondaryAfterCallback: answer(false) })
    }
    // Without an answer tellRefusal throws, so the old entry has to be back before it runs. With
    // one, the entry stays to be corrected.
    if (!outcome.answer) putBack('customerEmailField', view)
    tellRefusal(outcome, 'Change Email address')
  }

  /** The service wants to hear either answer. */
  private async answerAboutDeletion(deletes: boolean, view: Screen): Promise<void> {
    const outcome = await this.save('customerEmailField', view, Customer.mySettings.setEmailAddress(null, deletes))
    // Only a deletion that went through empties the field; a refusal, a failure or a 'no' brings
    // the known address back.
    if (deletes && !('refused' in outcome)) return keep('customerEmailField', '', view)
    putBack('customerEmailField', view)
    if ('refused' in outcome) tellRefusal(outcome, 'Change Email address')
  }

  private async saveGreeting(greeting: string, view: Screen): Promise<void> {
    const outcome = await this.save('customerGreetings', view, Customer.mySettings.setGreeting(greeting))
    if ('refused' in outcome) return showMessage('M271')
    session.setGreeting(greeting)
    keep('customerGreetings', greeting, view)
  }

  private async saveNumber(field: PhoneField, number: string, view: Screen): Promise<void> {
    if (!differs(field, number, view)) return sayItIsSaved()
    const ContactPhoneType = phones[field].kind
    const call = Customer.mySettings.setPhoneNumber({ Number: number, ContactPhoneType })
    const outcome = await this.save(field, view, call)
    if ('refused' in outcome) return tellRefusal(outcome, 'Change telephone number', ContactPhoneType)
    trackPhone(field, 'saved')
    keep(field, number, view)
  }

  /** The service names a refusal inside its answer, and then the entry stays there to be corrected. */
  private async save(field: Field, view: Screen, call: Promise<RawReply>): Promise<Outcome<RawReply>> {
    // Marks the known entry as uncertain, so that after a lost answer even a return to the old one
    // is sent. A field that was never looked up has nothing to mark.
    view.viewModel.values.known[field]?.sending()
    // What is still on its way to the screen shows how things were.
    beginVisit(view)
    const outcome = await this.sends(call, () => putBack(field, view))
    if ('refused' in outcome) return outcome
    // Object() turns missing data into an empty object, which counts as success. {
    // ErrorMessageCode: 'M347' } gives refused 'M347' with the answer kept, and that answer is how
    // callers tell a refusal from a failed call.
    const { ErrorMessageCode: refused } = Object(outcome.answer.data) as { ErrorMessageCode?: string | null }
    return refused ? { ...outcome, refused, failure: codedFailure(refused, null) } : outcome
  }
}

/**
 * A missing field means that it wasn't looked up; an empty string means that the service holds
 * nothing.
 */
type Entries = Partial<Record<Field, string>>

/** What the service couldn't look up takes nothing away that came before. */
const entriesIn = (found: MySettingsResultModel): Entries => ({
  ...(found.GreetingLookupSuccessful && { customerGreetings: found.Greeting ?? '' }),
  ...(found.EmailLookupSuccessful && { customerEmailField: found.EmailAddress ?? '', ...numbersOf(found) }),
})

/** Shows what the service holds from now on. */
const held = ({ viewModel }: Screen, entries: Entries) => ({
  ...entries,
  known: {
    ...viewModel.values.known,
    ...Object.fromEntries(Object.entries(entries).map(([field, entry]) => [field, lastKnown(entry)])),
  },
})

/**
 * Entry and known change together, so the next comparison is with what was just saved.
 */
function keep(field: Field, entry: string, view: Screen): void {
  view.viewModel.applyData(held(view, { [field]: entry }))
  sayItIsSaved()
}

/**
 * An entry that was never looked up counts as changed, so it is sent rather than reported as
 * saved.
 */
const differs = (field: Field, entry: string, { viewModel }: Screen) =>
  viewModel.values.known[field]?.differs(entry) ?? true

const putBack = (field: Field, { viewModel }: Screen) =>
  viewModel.set(field, viewModel.values.known[field]?.value ?? null)

const sayItIsSaved = () => globalSuccessOverlay().showOverlay()

/**
 * Without an answer nothing is shown here: the failure is thrown on to whoever called the save.
 */
function tellRefusal({ refused, answer, failure }: Refusal<RawReply>, title: string, ...args: unknown[]): void {
  if (!answer) throw failure
  showMessage(getMessage<string>(refused, ...args), { title })
}

/** A later number of a kind replaces an earlier one. */
function numbersOf({ ContactNumbers }: MySettingsResultModel): Record<PhoneField, string> {
  // Starts with all three empty, so a number that the service no longer lists disappears instead
  // of staying from before.
  const numbers = { mobileNumber: '', homeNumber: '', workNumber: '' }
  for (const { ContactPhoneType, DialingCode, Number } of ContactNumbers) {
    const field = Object.keys(phones).find((one) => phones[one as PhoneField].kind === ContactPhoneType)
    // A kind that isn't in phones is left out. The two parts are joined as they are: '0161' and
    // '4960000' give '01614960000', and null counts as empty.
    if (field) numbers[field as PhoneField] = `${DialingCode ?? ''}${Number ?? ''}`
  }
  return numbers
}
