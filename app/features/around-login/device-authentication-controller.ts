import { Reports } from '#analytics/reports'
import { DeviceAuthentication } from '#api/customer/device-authentication'
import { globalSuccessOverlay } from '#ccl/globals'
import { MessageType } from '#framework/message'
import type { Action } from '#framework/navigation-history'
import { codeOf } from '#framework/requests/failure'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { textOf } from '#screen/markup'
import type { Query } from '#screen/router'
import { BaseStartupController } from '#shell/base-startup-controller'
import { MemberSession } from '#shell/member-session'
import { SessionState } from '#shell/session-state'
import { Deregistered } from './deregistered'
import { type DeviceFlow, DeviceList, rowsFor } from './device-list'
import type { NamedDevice } from './device-row'

/** The service knows the phone that asks by this. */
const THIS_DEVICE = 0

/** Lists the phones that a member banks with: when they want to see them, and on the way in when there are too many. */
export class DeviceAuthenticationController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Customer.DeviceAuthenticationController'
  override readonly showViewsInSubContainer = 'ifChild'

  private flow: DeviceFlow = 'customer'

  override routes() {
    return { manageDevices: this.showDevices, successView: this.showSuccessView }
  }

  override listeners() {
    this.hears(DeviceList, {
      deviceNameModified: this.renameDevice,
      deregisterDevice: this.showPreConfirm,
      returnToFlow: this.returnToFlow,
    })
    this.hears(Deregistered, { reRegisterDeviceTapped: MemberSession.restartApp })
  }

  /** The session is over when a member reads that their phone is off the list. */
  override canStart(next: Action, ancestor: Action | null): boolean {
    return (next.url === 'successView' || SessionState.getAuthenticated()) && super.canStart(next, ancestor)
  }

  async showDevices({ flow }: Query): Promise<void> {
    if (flow) this.flow = flow as DeviceFlow
    try {
      await this.load()
    } catch (error) {
      if (codeOf(error) === 'M483') return this.showUnavailable()
      // On the way in, nobody is held up by it.
      if (this.flow === 'customer') throw error
      await this.returnToFlow()
    }
  }

  private async load(): Promise<void> {
    const devices = await onThisRoute(DeviceAuthentication.getBoundDevicesByCustomer())
    const view = this.getView(DeviceList)
    view.viewModel.applyData({ ...rowsFor(devices), flow: this.flow })
    this.show(DeviceList, {}, { pageName: `${this.flow}.managedevices.devicelist`, report: reportOf(view) })
  }

  private showUnavailable(): void {
    const message = getMessage('M483')
    if (this.flow === 'customer') return showMessage(message)
    const primaryButton = { text: 'Continue', callback: () => this.returnToFlow() }
    showMessage({
      ...message,
      type: MessageType.ERR01,
      config: { ...message.config, primaryButton },
      titlebarConfig: { ...message.titlebarConfig, leftBtn: null },
    })
  }

  async returnToFlow(): Promise<void> {
    const isStage = this.flow !== 'customer'
    this.flow = 'customer'
    if (isStage) await this.goToNextStage()
  }

  // Changing the list

  async renameDevice(name: string, index: number): Promise<void> {
    await this.change(DeviceAuthentication.updateCustomerDeviceDetails(index, name))
    globalSuccessOverlay().showOverlay()
    await this.load()
  }

  private showPreConfirm(device: NamedDevice, view: InstanceType<typeof DeviceList>): void {
    const isThis = device.index === THIS_DEVICE
    const answered = (answer: string) =>
      Reports.setNavigationData({ source: 'button', label: `${isThis ? 'this' : 'other'} device|${answer}` })
    showMessage(isThis ? getMessage('M459') : getMessage('M460', device), {
      primaryAfterCallback: () => {
        answered('de-register')
        return this.deregister(device.index)
      },
      secondaryAfterCallback: () => {
        answered('cancel')
        Reports.trackState(view, reportOf(view))
      },
    })
  }

  private async deregister(index: number): Promise<void> {
    await this.change(DeviceAuthentication.deregisterCustomerDevice(index))
    if (index === THIS_DEVICE) return MemberSession.restartAppDeregistered()
    globalSuccessOverlay().showOverlay({ text: 'De-registered' })
    await this.load()
  }

  /** After a refusal the list shows again what is true. */
  private async change(work: Promise<unknown>): Promise<void> {
    try {
      await work
    } catch (error) {
      await this.load().catch(() => {})
      throw error
    }
  }

  showSuccessView(): void {
    this.show(Deregistered, {}, { pageName: `${this.flow}.managedevices.deregistercomplete.success` })
  }
}

/** Analytics hear of the warning above the list. */
function reportOf({ viewModel }: InstanceType<typeof DeviceList>) {
  const warning = textOf(viewModel.values.warning ?? '')
  return warning ? { 'tpx.qmx_service_message.qmx_service_message_text': warning.slice(0, 50) } : null
}
