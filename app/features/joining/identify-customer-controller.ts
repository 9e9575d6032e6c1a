import { IdentifyCustomer } from '#api/security/identify-customer'
import { content } from '#framework/cms'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import { type SessionEntries, session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { IdentifyWithAccountNumberModel, IdentifyWithCustomerNumberModel } from '#model/security/identification'
import type { Query } from '#screen/router'
import { BaseStartupController } from '#shell/base-startup-controller'
import { type AuthenticationState, SessionState } from '#shell/session-state'
import type { StartUpName } from '#shell/start-up'
import { EnterAccountDetails } from './enter-account-details'
import { EnterCustomerNumber } from './enter-customer-number'
import { EnterPersonalDetails } from './enter-personal-details'
import { AddressKind } from './home-questions'
import { thisPhone } from './this-phone'

const { IdentifyingCustomer, Enrolling, Registering } = SessionState.states

/** Finds out who holds a phone that nobody knows: by customer number, or by their name and an account. */
export class IdentifyCustomerController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.IdentifyCustomerController'

  /** The way that was chosen last. */
  private isByCustomerNumber = false

  override routes() {
    return {
      identifyCustomer: this.startIdentifyCustomer,
      startRegistrationFromNative: this.startRegistrationFromNative,
    }
  }

  override steps() {
    return { enteraccountdetails: () => void this.show(EnterAccountDetails) }
  }

  override listeners() {
    const choose = (tab: string) => () => Navigation.redirectTo(`identifyCustomer?tab=${tab}`, { slide: 'none' })
    const tabs = { showPersonalDetails: choose('personalDetails'), showCustomerNumber: choose('customerNumber') }
    this.hears(EnterCustomerNumber, {
      ...tabs,
      chooseAddress: ({ viewModel }) => viewModel.clearValidationErrors(),
      identify: this.identifyByCustomerNumber,
    })
    this.hears(EnterPersonalDetails, { ...tabs, chooseAddress: this.chooseAddress, identify: this.askForAccount })
    this.hears(EnterAccountDetails, { identify: this.identifyByAccount })
  }

  startIdentifyCustomer({ tab }: Query): void {
    SessionState.setStateFromNative(IdentifyingCustomer)
    if (tab) this.isByCustomerNumber = tab === 'customerNumber'
    const needsAccount = session.get('needsAccount') !== null
    if (this.isByCustomerNumber && !needsAccount) this.show(EnterCustomerNumber)
    else this.show(EnterPersonalDetails, { needsAccount })
  }

  async identifyByCustomerNumber({ viewModel }: InstanceType<typeof EnterCustomerNumber>): Promise<void> {
    const { customerNumber, postcode, dateOfBirth, addressSelectorValue } = viewModel.values
    const identified = IdentifyCustomer.identifyCustomerWithCustomerNumber(
      new IdentifyWithCustomerNumberModel({
        CustomerNumber: customerNumber ?? '',
        PostCode: postcode ?? '',
        AddressIsOverseas: addressSelectorValue === AddressKind.Overseas,
        DateOfBirth: dateOfBirth,
        ...thisPhone(),
      }),
    )
    await onThisRoute(identified)
    this.startEnrolment()
  }

  /** Other questions follow from it, and what was wrong with the last ones no longer matters. Who lives abroad can't be found by their name. */
  private chooseAddress({ viewModel }: InstanceType<typeof EnterPersonalDetails>): void {
    viewModel.clearValidationErrors()
    const { addressSelectorValue } = viewModel.values
    if (addressSelectorValue === AddressKind.UK) return
    viewModel.set('postcode', null)
    if (addressSelectorValue !== AddressKind.Overseas) return
    const message = getMessage('M440')
    message.config.primaryButton!.callback = () => {
      viewModel.set('addressSelectorValue', AddressKind.UK)
      this.show(EnterPersonalDetails)
    }
    showMessage(message)
  }

  private askForAccount({ viewModel }: InstanceType<typeof EnterPersonalDetails>): void {
    const { firstName, surname, dateOfBirth, postcode, emailAddress, addressSelectorValue } = viewModel.values
    session.set('personalDetails', {
      firstName: firstName ?? '',
      lastName: surname ?? '',
      dateOfBirth,
      postcode,
      emailAddress: emailAddress ?? '',
      isBfpo: addressSelectorValue === AddressKind.BFPO,
      addressIsOverseas: addressSelectorValue === AddressKind.Overseas,
    })
    Navigation.redirectTo('enteraccountdetails')
  }

  async identifyByAccount({ viewModel }: InstanceType<typeof EnterAccountDetails>): Promise<void> {
    const { SortCode, AccountNumber, isMortgage } = viewModel.values
    const person = session.get('personalDetails')!
    try {
      const identified = IdentifyCustomer.identifyCustomerWithAccountNumber(
        new IdentifyWithAccountNumberModel({
          FirstName: person.firstName,
          LastName: person.lastName,
          DateOfBirth: person.dateOfBirth,
          PostCode: person.postcode ?? '',
          AddressIsOverseas: person.addressIsOverseas,
          IsBfpo: person.isBfpo,
          Email: person.emailAddress,
          SortCode: SortCode ?? '',
          AccountNumber: AccountNumber ?? '',
          ...thisPhone(),
        }),
      )
      const { IsNotRegistered, OTCChannel, ObfuscatedMobileNumber } = await onThisRoute(identified)
      const registers = IsNotRegistered || session.get('needsAccount') === 'toRegister'
      if (registers) this.startRegistration({ OTCChannel, ObfuscatedMobileNumber })
      else this.startEnrolment()
    } catch (error) {
      if (codeOf(error) !== 'M426') throw error
      showMessage(getMessage('M426', content(isMortgage ? 'BAMSG0720' : 'BAMSG0719')))
    }
  }

  // Where it leads

  private startEnrolment(): void {
    this.begin('enrolmentJourney', 'termsandconditions/mobile', Enrolling)
  }

  private startRegistration(codeGoesTo: SessionEntries['otcDetails']): void {
    if (!this.canAccessFeature('Registration', true)) return showMessage('M439')
    session.set('otcDetails', codeGoesTo)
    this.begin('registrationJourney', 'termsandconditions/internet', Registering)
  }

  /** The phone has screens of its own to identify somebody, and hands over where their code goes. */
  startRegistrationFromNative({ channel, number }: Query): void {
    if (!channel) return
    session.set('personalDetails', null)
    this.startRegistration({ OTCChannel: Number.parseInt(channel, 10), ObfuscatedMobileNumber: number ?? '' })
  }

  /** Somebody else may have come this far before them. What those were sent is not for this member. */
  private begin(journey: StartUpName, route: string, state: AuthenticationState): void {
    session.set('enrolmentCodeSent', false)
    this.beginStartUp(journey)
    SessionState.setStateFromNative(IdentifyingCustomer)
    SessionState.setState(state)
    Navigation.redirectTo(route)
  }
}
