import { Reports } from '#analytics/reports'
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
import { canUseCardReader } from '#rules/authentication'
import { Journey } from '#shell/journey'
import { protectedCall } from '#shell/protected-call'
import { PersonalDetails, type PhoneField, phones, trackPhone } from './personal-details'

type PersonalDetailsView = InstanceType<typeof PersonalDetails>

type Field = PhoneField | 'customerEmailField' | 'customerGreetings'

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
  private saved: { [K in Field]?: string } = {}
  /** What was sent without an answer: only the service knows what became of it. */
  private readonly unsure = new Set<Field>()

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
    this.unsure.clear()
  }

  async showPersonalDetails(entry: Entry): Promise<void> {
    this.entry = entry
    const view = this.present(PersonalDetails, {
      customerNumber: removePrecedingZeros(session.getCustomerNumber()),
      rcaEnabled: canUseCardReader(session.getRcaStatus()),
      hasMarketingPreferences: Feature.isEnabled('MarketingPreference'),
    })
    try {
      this.fill(view, await beginVisit(view)(Customer.mySettings.getBankingPreferences()))
    } catch (error) {
      // The rows themselves offer another try.
      this.fill(view, { GreetingLookupSuccessful: false, EmailLookupSuccessful: false })
      if ((error as Failure).responseStatus) throw error
    }
    if (!entry.skipTrackState) Reports.trackState(view)
  }

  /** What failed this time takes nothing away that came before. */
  private fill({ viewModel }: PersonalDetailsView, found: Partial<MySettingsResultModel['data']>): void {
    const { greetingLookupSuccessful, emailAndNumbersLookupSuccessful } = viewModel.values
    if (found.GreetingLookupSuccessful || !greetingLookupSuccessful) {
      viewModel.set('greetingLookupSuccessful', Boolean(found.GreetingLookupSuccessful))
      this.keep(viewModel, { customerGreetings: found.Greeting ?? '' })
    }
    if (found.EmailLookupSuccessful || !emailAndNumbersLookupSuccessful) {
      viewModel.set('emailAndNumbersLookupSuccessful', Boolean(found.EmailLookupSuccessful))
      this.keep(viewModel, { ...numbersOf(found), customerEmailField: found.EmailAddress ?? '' })
    }
    if (found.CanViewAddress !== undefined) viewModel.set('hideAddress', !found.CanViewAddress)
  }

  /** Shows what the service holds. */
  private keep(viewModel: PersonalDetailsView['viewModel'], known: typeof this.saved): void {
    Object.assign(this.saved, known)
    for (const field of Object.keys(known)) this.unsure.delete(field as Field)
    viewModel.applyData(known)
  }

  // Saving

  private isAsSaved(field: Field, entry: string): boolean {
    return entry === this.saved[field] && !this.unsure.has(field)
  }

  /** What the service refuses it names inside its answer. */
  private async save(field: Field, call: Promise<RawReply>): Promise<Saving> {
    const outcome = await protectedCall(call)
    if (typeof outcome === 'string') return { end: outcome }
    if ('refused' in outcome) {
      if (outcome.failure) this.unsure.add(field)
      return { end: 'refused', refused: outcome.refused, failure: outcome.failure }
    }
    const { ErrorMessageCode: refused } = Object(outcome.answer.data) as { ErrorMessageCode?: string | null }
    return refused ? { end: 'refused', refused } : { end: 'saved' }
  }

  private async onCustomerEmailUpdate(email: string, view: PersonalDetailsView): Promise<void> {
    if (this.isAsSaved('customerEmailField', email)) return sayItIsSaved()
    const saving = await this.save('customerEmailField', Customer.mySettings.setEmailAddress(email, null))
    if (saving.refused === 'M272') {
      const answer = (deletes: boolean) => () => this.respondToEmailDeletionPrompt(deletes, view)
      return showMessage('M272', { primaryAfterCallback: answer(true), secondaryAfterCallback: answer(false) })
    }
    if (saving.failure) this.putBack('customerEmailField', view)
    this.settle('customerEmailField', email, saving, view)
    tellRefusal(saving, 'Change Email address')
  }

  /** The service wants to hear either answer. */
  private async respondToEmailDeletionPrompt(deletes: boolean, view: PersonalDetailsView): Promise<void> {
    const saving = await this.save('customerEmailField', Customer.mySettings.setEmailAddress(null, deletes))
    if (deletes && saving.end === 'saved') this.settle('customerEmailField', '', saving, view)
    else this.putBack('customerEmailField', view)
    tellRefusal(saving, 'Change Email address')
  }

  private async onCustomerGreetingsUpdate(greeting: string, view: PersonalDetailsView): Promise<void> {
    const saving = await this.save('customerGreetings', Customer.mySettings.setGreeting(greeting))
    this.settle('customerGreetings', greeting, saving, view)
    if (saving.end === 'saved') session.setGreeting(greeting)
    else if (saving.refused) showMessage('M271')
  }

  private async onConfirmPhoneNumber(field: PhoneField, number: string, view: PersonalDetailsView): Promise<void> {
    if (this.isAsSaved(field, number)) return sayItIsSaved()
    const ContactPhoneType = phones[field].kind
    const saving = await this.save(field, Customer.mySettings.setPhoneNumber({ Number: number, ContactPhoneType }))
    this.settle(field, number, saving, view)
    if (saving.end === 'saved') trackPhone(field, 'saved')
    tellRefusal(saving, 'Change telephone number', ContactPhoneType)
  }

  /** A refused entry stays there to be corrected. One whose challenge was turned down doesn't. */
  private settle(field: Field, entry: string, { end }: Saving, view: PersonalDetailsView): void {
    if (end === 'cancelled') this.putBack(field, view)
    if (end !== 'saved') return
    this.keep(view.viewModel, { [field]: entry })
    sayItIsSaved()
  }

  private putBack(field: Field, { viewModel }: PersonalDetailsView): void {
    viewModel.set(field, this.saved[field] ?? null)
  }
}

interface Saving {
  end: 'saved' | 'refused' | 'cancelled' | 'ended'
  refused?: string
  /** Where the service may not have heard of it at all. */
  failure?: Failure
}

const sayItIsSaved = () => globalSuccessOverlay().showOverlay()

function tellRefusal({ refused, failure }: Saving, title: string, ...args: unknown[]): void {
  if (failure) throw failure
  if (refused) showMessage(getMessage<string>(refused, ...args), { title })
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
