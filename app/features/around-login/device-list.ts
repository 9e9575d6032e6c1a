/*
 * Shows a member's registered devices in two groups, this phone and the others, and prepares the
 * values for that screen. rowsFor turns the service's answer into those values, and the view model
 * works out the heading and what is visible from them. The rows fire rename and deregister, which
 * the view controller passes on beside load and goOn. The work itself is left to whoever listens
 * to those events.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { content } from '#framework/cms'
import { numbersToWords } from '#framework/formatters/texts'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { RegisteredDeviceModel, RegisteredDevicesModel } from '#model/customer/devices'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, list, number, value, wording } from '#screen/fields'
import type { Plain } from '#screen/record'
import { arrival, notCome } from '../shared/filled-later'
import { DeviceRow, type NamedDevice } from './device-row'

export interface ListedDevice extends NamedDevice {
  /** By this it is found again when those above it have gone. Only this phone keeps its place; names come more than once. */
  mark: string
}

/** What has led to the list: the member's own wish, or a way on which it is a stage. */
export type DeviceFlow = 'customer' | 'login' | 'enrolment' | 'registration'

/** Only small numbers have a word. */
const inWords = (count: number) => (count > 9 ? String(count) : numbersToWords(count))

/**
 * The flow decides which ways on are offered: 'customer' gives neither button nor footer, 'login'
 * and 'registration' give "Continue", and 'enrolment' gives both.
 */
class DeviceListViewModel extends model({
  ...arrival,
  /** What stands here is as the service has it. */
  isTrue: flag(true),
  /** All of them. */
  devices: list<ListedDevice>([]),
  deviceList: list<object>([]),
  currentDeviceList: list<object>([]),
  /** There are more than the member may have. */
  warning: wording(),
  flow: value<DeviceFlow>('customer'),
  limit: number(0),
})
  .computed('title', ({ currentDeviceList, deviceList, limit }) => {
    // Counted from the rows on show, this phone included, so the heading can't disagree with the
    // two groups below it.
    const count = currentDeviceList.length + deviceList.length
    // Having exactly the limit is still allowed. With a limit of two, this phone and one other
    // give "You have two registered devices"; a second other makes three, and the sentence then
    // names the limit, not the count.
    if (count > limit) return `You have exceeded the limit of ${inWords(limit)} registered devices.`
    // Zero is caught before inWords and reads "no registered devices"; one alone takes the
    // singular.
    return `You have ${count ? inWords(count) : 'no'} registered ${count === 1 ? 'device' : 'devices'}`
  })
  .computed('hasCurrentDevice', (m) => m.currentDeviceList.length > 0)
  .computed('anyOtherDevices', (m) => m.deviceList.length > 0)
  .computed('showContinue', (m) => m.flow !== 'customer')
  .computed('showFooter', (m) => m.flow === 'enrolment') {}

/**
 * Changes nothing in the model itself, so a renamed or removed phone stays as it was on the screen
 * until a listener fills the model again.
 */
class DeviceListViewController extends ViewController<
  DeviceListViewModel,
  { rename: [device: NamedDevice]; deregister: [device: NamedDevice]; load: []; goOn: [] }
> {
  rename(device: NamedDevice): void {
    this.fire('rename', device)
  }

  deregister(device: NamedDevice): void {
    this.fire('deregister', device)
  }

  load(): void {
    this.fire('load')
  }

  goOn(): void {
    this.fire('goOn')
  }
}

/**
 * Takes a binding such as '{deviceList}', not the rows themselves, so one builder serves both
 * groups. The listener names must match the events that DeviceRow fires and the methods of the
 * controller above.
 */
const devices = (data: string) =>
  ComplexList.create({
    cls: 'ccl-sheet',
    useDividers: 'inner',
    itemViewType: DeviceRow,
    itemListeners: { rename: 'rename', deregister: 'deregister' },
    binder: { data },
  })

/** The phones that a member has set up, to rename them and to take them off the list. */
export const DeviceList = screen({
  name: 'Quillmarsh.view.Customer.ManageDevices.DeviceList',
  base: DynamicDockingContainer,
  model: DeviceListViewModel,
  controller: DeviceListViewController,
  titlebar: { title: 'Manage Devices', leftBtn: 'closeifchild', sendNavigationData: true },
  alignTop: true,
  // The binding says when to hide, so the condition is turned round: the bar is there for
  // 'enrolment' alone.
  dockedBottom: () => [BrandFooterBar.create({ binder: { hidden: '{!showFooter}' } })],
  items: () => [
    Page.create({
      items: [
        Group.create({
          binder: { hidden: '{!isTrue}' },
          items: [
            Html.create({ tag: 'h2', binder: { html: '{title}' } }),
            BasicMessage.create({ variant: 'yellow', binder: { message: '{warning}', hidden: '{!warning}' } }),
            Container.create({
              binder: { hidden: '{!hasCurrentDevice}' },
              items: [
                Html.create({ tag: 'h3', cls: 'ccl-group-name', html: 'This device' }),
                devices('{currentDeviceList}'),
              ],
            }),
            Container.create({
              binder: { hidden: '{!anyOtherDevices}' },
              items: [
                Html.create({ tag: 'h3', cls: 'ccl-group-name', html: 'Other devices' }),
                devices('{deviceList}'),
              ],
            }),
            Component.create({ cls: 'ccl-text-body-small', html: content('BACT0589') }),
          ],
        }),
        notCome('your devices', 'load'),
        Actions.create({
          binder: { hidden: '{!showContinue}' },
          items: [PrimaryButton.create({ titleText: 'Continue', sendNavigationData: true, handler: 'goOn' })],
        }),
      ],
    }),
  ],
})

/** What the list is filled with. */
export function rowsFor({ CurrentDevice, OtherDevices, DeviceLimit }: RegisteredDevicesModel) {
  // There may be no current device. It is then left out altogether, as a null in this array would
  // make nameOf throw and would count towards the limit.
  const all = [...(CurrentDevice ? [CurrentDevice] : []), ...OtherDevices]
  const nameOf = ({ DeviceName }: { DeviceName: string | null }) => DeviceName || 'Unnamed device'
  // The index can't serve as the mark, because it may shift when another phone goes. An iPhone
  // last used on 4 March gets "2026-03-04T00:00:00 iPhone" and so differs from one used on 5
  // March. The comparison with CurrentDevice is by identity, which works because the array above
  // holds that same object.
  const devices = all.map(
    (device): ListedDevice => ({
      name: nameOf(device),
      index: device.DeviceIndex,
      mark: device === CurrentDevice ? 'this' : `${device.LastUsedDate} ${nameOf(device)}`,
    }),
  )
  // Each row is given the full list, its own phone included, since a new name has to be compared
  // with those in both groups.
  const row = (device: RegisteredDeviceModel | Plain<RegisteredDeviceModel>, deviceGroup: 'this' | 'other') => ({
    deviceName: nameOf(device),
    deviceIndex: device.DeviceIndex,
    lastUsedDate: device.LastUsedDate,
    deviceGroup,
    deviceList: devices,
  })
  // Empty lists and a null warning are written out so that filling the model again clears what
  // stood there before. The flow isn't among these values, so they leave it as it is. The warning
  // uses the same "more than" as the title, and both appear together.
  return {
    isTrue: true,
    devices,
    currentDeviceList: CurrentDevice ? [row(CurrentDevice, 'this')] : [],
    deviceList: OtherDevices.map((device) => row(device, 'other')),
    warning: all.length > DeviceLimit ? content('BACT0588') : null,
    limit: DeviceLimit,
  }
}
