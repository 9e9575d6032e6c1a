/*
 * One row of the device list, where a phone can be renamed in place or de-registered. The view
 * model checks the typed name for presence, length, allowed signs and duplicates. The view
 * controller turns the row's events into rename and deregister for the list, and reports taps to
 * analytics. Nothing is sent to the service from here.
 */
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { EditableRow } from '#ccl/component/input/editable-row'
import { content } from '#framework/cms'
import { accessibleDate, date as writeDate } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { entryChecks } from '#rules/input'
import { Container } from '#screen/container'
import { date, list, number, text, value } from '#screen/fields'

/**
 * In a rename the name is the new one and the index still points at the phone that is to have it.
 */
export interface NamedDevice {
  name: string
  /**
   * Zero is a proper index, so test for null and not for falsiness.
   */
  index: number
}

/** One of the phones that a member banks with: this one, or another. */
class DeviceRowViewModel extends model({
  deviceName: text(),
  deviceIndex: number(),
  lastUsedDate: date(),
  deviceGroup: value<'this' | 'other'>('other'),
  /** All of the member's phones. No two may have the same name. */
  deviceList: list<NamedDevice>([]),
})
  .computed('wasElsewhere', (m) => m.deviceGroup === 'other' && m.lastUsedDate !== null)
  .computed('subtext', (m) => (m.wasElsewhere ? `Last logon: ${writeDate(m.lastUsedDate, 'd/m/Y')}` : null))
  .computed('accessibleSubtext', (m) => (m.wasElsewhere ? `. Last log-on. ${accessibleDate(m.lastUsedDate)}` : '. '))
  .checks([
    { type: 'presence', field: 'deviceName', message: () => content('BAMSG0038'), order: 1 },
    ...entryChecks('deviceName', {
      characterCount: { min: 1, max: 20 },
      specialFormat: 'MaafDeviceName',
    }),
    {
      type: 'validateDuplicate',
      field: 'deviceName',
      key: 'deviceIndex',
      array: 'deviceList',
      // The phone being renamed is in deviceList as well; deviceIndex is the key that tells its
      // own entry from the others.
      message: () => content('BAMSG0566'),
    },
  ]) {}

class DeviceRowViewController extends ViewController<
  DeviceRowViewModel,
  { rename: [device: NamedDevice]; deregister: [device: NamedDevice] }
> {
  /**
   * Uses the name that comes with the event and takes only the index from the model.
   */
  rename(_row: EditableRow, name: string): void {
    this.fire('rename', { name, index: this.viewModel.values.deviceIndex! })
  }

  deregister(): void {
    const { deviceName, deviceIndex, deviceGroup } = this.viewModel.values
    // Set before the event is fired, so the source is already recorded if a listener moves to
    // another screen at once. For another phone the label is "other device|de-register".
    Reports.setNavigationData({ source: 'link', label: `${deviceGroup} device|de-register` })
    this.fire('deregister', { name: deviceName!, index: deviceIndex! })
  }

  /**
   * This and the two below only record a tap. The renaming itself comes through the row's change
   * event.
   */
  reportEdit(): void {
    this.report('rename')
  }

  reportSave(): void {
    this.report('save')
  }

  reportCancel(): void {
    this.report('cancel')
  }

  /**
   * Saving a new name for this phone is reported as "this device|save".
   */
  private report(what: string): void {
    const text = `${this.viewModel.values.deviceGroup} device|${what}`
    Reports.trackAction('device selection', userAction({ name: 'device selection', action: 'select', text }))
  }
}

export const DeviceRow = screen({
  name: 'Quillmarsh.view.Customer.ManageDevices.DeviceListItem',
  base: Container,
  model: DeviceRowViewModel,
  controller: DeviceRowViewController,
  // The maxLength here and the maximum in the model's characterCount check are both 20 and have to
  // be changed together.
  items: () => [
    EditableRow.create({
      editText: 'Rename',
      saveText: 'Save',
      additionalButtonText: 'De-register',
      cancelOnMaskTap: true,
      trim: true,
      maxLength: 20,
      editPrefixScreenReaderText: 'Rename, ',
      errorRef: { field: 'deviceName' },
      binder: {
        value: '{deviceName}',
        subtext: '{subtext}',
        editScreenReaderText: '{accessibleSubtext}',
        additionalButtonScreenReaderText: 'De-register, {deviceName}',
      },
      vcListeners: {
        change: 'rename',
        additionalButtonTapped: 'deregister',
        editTapped: 'reportEdit',
        OKTapped: 'reportSave',
        CancelTapped: 'reportCancel',
      },
    }),
  ],
})
