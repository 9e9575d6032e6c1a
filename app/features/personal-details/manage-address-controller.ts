/*
 * Leads a member from the address on record to a new one: enter a postcode, pick a match, confirm
 * it, submit it and read the summary. Screens fire events, and the handlers here either redirect
 * or call the service and then redirect. Matches, choice and outcome are kept on the controller,
 * so each must be stored before the redirect to the step that reads it. Changing the address
 * online and contacting the society are side routes from several of the screens.
 */
import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { UpdateAddressProcessOutcome as Outcome } from '#model/enums/customer'
import { Journey } from '#shell/journey'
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

/**
 * The last part of the summary's page name, by outcome; an outcome without an entry gets no page
 * name.
 */
const pageNames: Record<number, string> = {
  [Outcome.TotalFailure]: 'failure',
  [Outcome.PartialFailure]: 'partialsuccess',
  [Outcome.Success]: 'fullsuccess',
}

/** Shows a member the address that the society has for them, and replaces it by one found by its postcode. */
export class ManageAddressController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.ManageAddressController'
  /**
   * Redirects below spell out this prefix, while the keys in `routes` and `steps` leave it out, so
   * a change here has to be made in each redirect too.
   */
  override readonly routePrefix = 'manageAddress'
  override readonly showViewsInSubContainer = true

  /** Found by the postcode. */
  private matchingAddresses: string[][] = []
  /**
   * The lines of the picked address. They are shown for confirmation, form the key of the submit
   * screen and are what is sent.
   */
  private chosen: readonly string[] = []
  /**
   * Starts as a total failure, so a summary opened before any answer doesn't claim success.
   */
  private outcome: number = Outcome.TotalFailure

  override routes() {
    return { currentAddress: this.fetchCurrentAddress }
  }

  override steps() {
    // For screens that need no data. The other steps read the controller's fields inside their own
    // functions, so they see the values at the time of showing.
    const shows = (screen: Parameters<Journey['show']>[0]) => () => void this.show(screen)
    return {
      enterPostcode: shows(EnterPostcode),
      addressPicker: () => this.show(SelectAddress, { matchingAddresses: this.matchingAddresses }),
      // A copy, so the view gets an array of its own and not the one that will be sent.
      confirmAddress: () => this.show(ChangeAddressConfirmation, { newAddress: [...this.chosen] }),
      // Each address has a tick of its own.
      submitAddress: () => void this.show(ChangeAddressSubmit, {}, { key: this.chosen.join() }),
      contactUs: shows(ChangeAddressContactUs),
      addressChangeSummary: this.showChangesSummary,
      changeAddressOnIB: shows(ChangeAddressOnIB),
    }
  }

  override listeners(): void {
    // Builds handlers that do nothing but redirect; those with work to do first are methods of the
    // controller.
    const goesTo = (route: string) => () => Navigation.redirectTo(route)
    const changeOnline = goesTo('manageAddress/changeAddressOnIB')
    const contactUs = goesTo('manageAddress/contactUs')
    const leave = () => this.toSettings()

    this.hears(CurrentAddress, { changeAddress: goesTo('manageAddress/enterPostcode') })
    this.hears(EnterPostcode, { findAddress: this.findAddress, changeOnline })
    this.hears(SelectAddress, { choose: this.choose, changeOnline })
    this.hears(ChangeAddressConfirmation, { goOn: goesTo('manageAddress/submitAddress') })
    this.hears(ChangeAddressSubmit, { confirm: this.confirm, contactUs })
    this.hears(ChangeAddressOnIB, { contactUs })
    this.hears(ChangeAddressContactUs, { leave })
    this.hears(ChangesSummary, { contactUs, leave })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    // A later visit starts without old matches or an old choice.
    this.matchingAddresses = []
    this.chosen = []
  }

  /** Whoever comes back finds the address as it was. */
  private async fetchCurrentAddress({ start }: { start?: string }): Promise<void> {
    // An empty list of lines means that the address hasn't been loaded, or was cleared by
    // `confirm`. Otherwise the view that is already there is shown without another call, unless
    // the route carries `start`.
    const isKnown = this.getView(CurrentAddress).viewModel.values.currentAddress.length > 0
    if (isKnown && !start) return void this.show(CurrentAddress)
    const { AddressLines, CanChangeAddress } = await onThisRoute(Customer.mySettings.viewAddress())
    // The service says whether the address can be changed, the screen wants to know whether it
    // can't, hence the negation.
    this.show(CurrentAddress, { currentAddress: AddressLines, isReadOnly: !CanChangeAddress })
  }

  private async findAddress({ viewModel }: InstanceType<typeof EnterPostcode>): Promise<void> {
    const { AddressLinesModels } = await onThisRoute(
      Customer.manageAddress.lookUpAddress(viewModel.values.postcode ?? ''),
    )
    // Keeps just the lines of each match, and must come before the redirect, because the picker
    // reads this field when it is shown. If the lookup fails, neither happens.
    this.matchingAddresses = AddressLinesModels.map(({ AddressLines }) => AddressLines)
    Navigation.redirectTo('manageAddress/addressPicker')
  }

  private choose(lines: readonly string[]): void {
    // Set first, because the confirmation step copies it and the submit step builds its key from
    // it.
    this.chosen = lines
    Navigation.redirectTo('manageAddress/confirmAddress')
  }

  /** Sent once for each time that it is confirmed: the summary only shows what came of it. */
  private async confirm(): Promise<void> {
    // Whoever looks at their address after a lost answer sees what it is.
    this.getView(CurrentAddress).viewModel.clearData()
    // The lines are sent as they were picked; the copy made for the confirmation screen plays no
    // part.
    const call = Customer.manageAddress.updateToLookedUpAddress(this.chosen)
    const outcome = await this.sends(call, () => this.toSettings())
    if ('refused' in outcome) {
      // Only this refusal has a message of its own here. Any other is thrown on, so it isn't
      // mistaken for an answer with an outcome.
      if (outcome.refused !== 'M347') throw outcome.failure
      // The titlebar is merged, not replaced: the message keeps its other settings, and only the
      // left button changes, to a "Close" that leads to the settings.
      const { titlebarConfig, ...message } = getMessage('M347')
      const leftBtn = { titleText: 'Close', callback: () => this.toSettings() }
      return showMessage({ ...message, titlebarConfig: { ...titlebarConfig, leftBtn } }, { title: 'Change address' })
    }
    // Stored before the redirect, since the summary reads it from the controller and not from the
    // route. An answer may still report a partial or total failure, and the summary is shown for
    // those too.
    this.outcome = outcome.answer.Outcome
    Navigation.redirectTo('manageAddress/addressChangeSummary', { clearHistory: 'controller' })
  }

  private showChangesSummary(): void {
    const { outcome } = this
    // `Outcome.Success` gives "customer:manageaddress:changessummary:fullsuccess". The check in
    // front keeps "undefined" from being put into the name.
    const pageName = pageNames[outcome] && `customer:manageaddress:changessummary:${pageNames[outcome]}`
    this.show(ChangesSummary, { outcome }, { pageName })
  }

  private toSettings(): void {
    Navigation.redirectTo('mysettings', { clearHistory: 'controller' })
  }
}
