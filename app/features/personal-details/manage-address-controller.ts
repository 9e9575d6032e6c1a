import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { UpdateAddressProcessOutcome as Outcome } from '#model/enums/customer'
import { Journey } from '#shell/journey'
import { failureOf, protectedCall } from '#shell/protected-call'
import {
  ChangeAddressConfirmation,
  ChangeAddressContactUs,
  ChangeAddressOnIB,
  ChangeAddressSubmit,
  ChangesSummary,
  CurrentAddress,
  EnterPostcode,
  SelectAddress,
} from './address'

const pageNames: Record<number, string> = {
  [Outcome.TotalFailure]: 'failure',
  [Outcome.PartialFailure]: 'partialsuccess',
  [Outcome.Success]: 'fullsuccess',
}

/** Shows a member the address that the society has for them, and replaces it by one found by its postcode. */
export class ManageAddressController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.ManageAddressController'
  override readonly routePrefix = 'manageAddress'
  override readonly showViewsInSubContainer = true

  /** Found by the postcode. The service remembers them, too, and is told only a position among them. */
  private matchingAddresses: string[][] = []
  private chosen = 0
  private outcome: number = Outcome.TotalFailure

  override routes() {
    return { currentAddress: this.fetchCurrentAddress }
  }

  override steps() {
    const shows = (screen: Parameters<Journey['show']>[0]) => () => void this.show(screen)
    return {
      enterPostcode: shows(EnterPostcode),
      addressPicker: () => this.show(SelectAddress, { matchingAddresses: this.matchingAddresses }),
      confirmAddress: () =>
        this.show(ChangeAddressConfirmation, { newAddress: this.matchingAddresses[this.chosen] ?? [] }),
      submitAddress: shows(ChangeAddressSubmit),
      contactUs: shows(ChangeAddressContactUs),
      addressChangeSummary: this.showChangesSummary,
      changeAddressOnIB: shows(ChangeAddressOnIB),
    }
  }

  override listeners(): void {
    const goesTo = (route: string) => () => Navigation.redirectTo(route)
    const goToChangeAddressOnIB = goesTo('manageAddress/changeAddressOnIB')
    const changeAddressContactUs = goesTo('manageAddress/contactUs')
    const closeTap = () => this.toSettings()

    this.hears(CurrentAddress, { changeAddress: goesTo('manageAddress/enterPostcode') })
    this.hears(EnterPostcode, { submitPostcode: this.submitPostcode, goToChangeAddressOnIB })
    this.hears(SelectAddress, { selectAddress: this.selectAddress, goToChangeAddressOnIB })
    this.hears(ChangeAddressConfirmation, { confirmAddress: goesTo('manageAddress/submitAddress') })
    this.hears(ChangeAddressSubmit, { submitAddressChange: this.updateAddress, changeAddressContactUs })
    this.hears(ChangeAddressOnIB, { changeAddressContactUs })
    this.hears(ChangeAddressContactUs, { closeTap })
    this.hears(ChangesSummary, { changeAddressContactUs, closeTap })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.matchingAddresses = []
  }

  /** Whoever comes back finds the address as it was. */
  private async fetchCurrentAddress({ start }: { start?: string }): Promise<void> {
    const isKnown = this.getView(CurrentAddress).viewModel.values.currentAddress.length > 0
    if (isKnown && !start) return void this.show(CurrentAddress)
    const { AddressLines, CanChangeAddress } = await onThisRoute(Customer.mySettings.viewAddress())
    this.show(CurrentAddress, { currentAddress: AddressLines, hideChangeAddress: !CanChangeAddress })
  }

  private async submitPostcode({ viewModel }: InstanceType<typeof EnterPostcode>): Promise<void> {
    const { AddressLinesModels } = await onThisRoute(
      Customer.manageAddress.lookUpAddress(viewModel.values.postcode ?? ''),
    )
    this.matchingAddresses = AddressLinesModels.map(({ AddressLines }) => AddressLines)
    Navigation.redirectTo('manageAddress/addressPicker')
  }

  private selectAddress(index: number): void {
    this.chosen = index
    Navigation.redirectTo('manageAddress/confirmAddress')
  }

  /** Sent once for each time that it is confirmed: the summary only shows what came of it. */
  private async updateAddress(): Promise<void> {
    const outcome = await protectedCall(Customer.manageAddress.updateToLookedUpAddress(this.chosen))
    if (outcome === 'ended') return
    if (outcome === 'cancelled') return this.toSettings()
    if ('refused' in outcome) {
      if (outcome.refused !== 'M347') throw failureOf(outcome)
      const { titlebarConfig, ...message } = getMessage('M347')
      const leftBtn = { titleText: 'Close', callback: () => this.toSettings() }
      return showMessage({ ...message, titlebarConfig: { ...titlebarConfig, leftBtn } }, { title: 'Change address' })
    }
    this.outcome = outcome.answer.Outcome ?? Outcome.TotalFailure
    Navigation.redirectTo('manageAddress/addressChangeSummary', false, { clearHistory: 'controller' })
  }

  private showChangesSummary(): void {
    const { outcome } = this
    const pageName = pageNames[outcome] && `customer:manageaddress:changessummary:${pageNames[outcome]}`
    this.show(ChangesSummary, { outcome }, { pageName })
  }

  private toSettings(): void {
    Navigation.redirectTo('mysettings', false, { clearHistory: 'controller' })
  }
}
