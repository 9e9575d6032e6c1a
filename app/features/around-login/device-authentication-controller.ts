import { Reports } from '#analytics/reports'
import { DeviceAuthentication } from '#api/customer/device-authentication'
import { globalSuccessOverlay } from '#ccl/globals'
import { MessageType } from '#framework/message'
import type { Action } from '#framework/navigation-history'
import { codedFailure, codeOf } from '#framework/requests/failure'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { textOf } from '#screen/markup'
import type { Query } from '#screen/router'
import { BaseStartupController } from '#shell/base-startup-controller'
import { MemberSession } from '#shell/member-session'
import { SessionState } from '#shell/session-state'
import { fillWith } from '../shared/filled-later'
import { Deregistered } from './deregistered'
import { type DeviceFlow, DeviceList, type ListedDevice, rowsFor } from './device-list'
import type { NamedDevice } from './device-row'

type Screen = InstanceType<typeof DeviceList>

const { getBoundDevicesByCustomer, updateCustomerDeviceDetails, deregisterCustomerDevice } = DeviceAuthentication

/** The service knows the phone that asks by this. */
const THIS_DEVICE = 0

/** Lists the phones that a member banks with: when they want to see them, and on the way in when there are too many. */
export class DeviceAuthenticationController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Customer.DeviceAuthenticationController'
  override readonly showViewsInSubContainer = 'ifChild'

  private flow: DeviceFlow = 'customer'

  override routes() {
    return { manageDevices: this.showDevices, successView: this.showDeregistered }
  }

  override listeners() {
    this.hears(DeviceList, {
      rename: this.rename,
      deregister: this.confirm,
      load: this.load,
      goOn: () => this.goToNextStage(),
    })
    this.hears(Deregistered, { registerDevice: MemberSession.restartApp })
  }

  /** The session is over when a member reads that their phone is off the list. */
  override canStart(next: Action, ancestor: Action | null): boolean {
    return (next.url === 'successView' || SessionState.getAuthenticated()) && super.canStart(next, ancestor)
  }

  /** Whoever is taken elsewhere from a stage comes back because they want to. */
  override onLeave(...way: Parameters<BaseStartupController['onLeave']>): void {
    super.onLeave(...way)
    if (!SessionState.getHasEnded()) this.flow = 'customer'
  }

  override onFailure(error: unknown): void {
    if (codeOf(error) !== 'M483') throw error
    this.showUnavailable()
  }

  async showDevices({ flow }: Query): Promise<void> {
    if (flow) this.flow = flow as DeviceFlow
    try {
      const devices = await onThisRoute(getBoundDevicesByCustomer())
      const view = this.getView(DeviceList)
      view.viewModel.applyData({ ...rowsFor(devices), flow: this.flow })
      this.show(DeviceList, {}, { pageName: `${this.flow}.managedevices.devicelist`, report: reportOf(view) })
    } catch (error) {
      // On the way in, nobody is held up by it.
      if (this.flow === 'customer' || codeOf(error) === 'M483') throw error
      await this.goToNextStage()
    }
  }

  private showUnavailable(): void {
    const message = getMessage('M483')
    if (this.flow === 'customer') return showMessage(message)
    const primaryButton = { text: 'Continue', callback: () => this.goToNextStage() }
    showMessage({
      ...message,
      type: MessageType.ERR01,
      config: { ...message.config, primaryButton },
      titlebarConfig: { ...message.titlebarConfig, leftBtn: null },
    })
  }

  // Changing the list

  /** The service knows each phone by its place in the list, so one that was changed since must not stay on view. */
  async load(): Promise<void> {
    const view = this.getView(DeviceList)
    await fillWith(view, getBoundDevicesByCustomer(), rowsFor).catch((error) => {
      view.viewModel.set('isTrue', false)
      throw error
    })
  }

  async rename({ name, index }: NamedDevice, { viewModel }: Screen): Promise<void> {
    const { devices } = viewModel.values
    const hasName = (listed: readonly ListedDevice[]) => listed.some((one) => one.name === name)
    await this.change(
      placeOf(index, devices, 'M452').then((place) => updateCustomerDeviceDetails(place, name)),
      (left) => hasName(left) && !hasName(devices),
    )
    globalSuccessOverlay().showOverlay()
    await this.load()
  }

  private confirm(device: NamedDevice, view: Screen): void {
    // A newer list may come while the question stands.
    const { devices } = view.viewModel.values
    const isThis = device.index === THIS_DEVICE
    const answered = (answer: string) =>
      Reports.setNavigationData({ source: 'button', label: `${isThis ? 'this' : 'other'} device|${answer}` })
    showMessage(isThis ? getMessage('M459') : getMessage('M460', device), {
      primaryAfterCallback: () => {
        answered('de-register')
        return this.ends(this.deregister(device.index, devices))
      },
      secondaryAfterCallback: () => {
        answered('cancel')
        Reports.trackState(view, reportOf(view))
      },
    })
  }

  private async deregister(index: number, devices: readonly ListedDevice[]): Promise<void> {
    const count = (listed: readonly ListedDevice[]) => alike(index, devices, listed).length
    await this.change(
      placeOf(index, devices, 'M484').then(deregisterCustomerDevice),
      // One that was used meanwhile looks different, and is still there.
      (left) => left.length < devices.length && count(left) < count(devices),
    )
    if (index === THIS_DEVICE) return MemberSession.restartAppDeregistered()
    globalSuccessOverlay().showOverlay({ text: 'De-registered' })
    await this.load()
  }

  /** Whatever was told of a change that has failed, the list says what is true. */
  private async change(work: Promise<unknown>, isDone: (devices: readonly ListedDevice[]) => boolean): Promise<void> {
    const outcome = await this.sends(work, () => void this.ends(this.load()))
    if (!('refused' in outcome)) return
    const { viewModel } = this.getView(DeviceList)
    await this.load().catch(() => {})
    const { isTrue, devices } = viewModel.values
    if (!isTrue || !isDone(devices)) throw outcome.failure
  }

  showDeregistered(): void {
    this.show(Deregistered, {}, { pageName: `${this.flow}.managedevices.deregistercomplete.success` })
  }
}

/** The phones of another list that look like the one at this place: as a rule it alone. */
function alike(index: number, devices: readonly ListedDevice[], others: readonly ListedDevice[]): ListedDevice[] {
  const device = devices.find((one) => one.index === index)
  return others.filter(({ mark }) => mark === device?.mark)
}

/** Where a phone stands by now: a change whose answer was lost may have arrived since, and those below have moved up. */
async function placeOf(index: number, devices: readonly ListedDevice[], gone: 'M452' | 'M484'): Promise<number> {
  const before = alike(index, devices, devices)
  const now = alike(index, devices, rowsFor(await getBoundDevicesByCustomer()).devices)
  // Nobody knows which of several has gone.
  if (now.length !== before.length) throw codedFailure(gone, null)
  return now[before.findIndex((one) => one.index === index)]!.index
}

/** Analytics hear of the warning above the list. */
function reportOf({ viewModel }: Screen) {
  const warning = textOf(viewModel.values.warning ?? '')
  return warning ? { 'tpx.qmx_service_message.qmx_service_message_text': warning.slice(0, 50) } : null
}
