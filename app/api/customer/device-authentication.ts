import { RegisteredDevicesModel } from '#model/customer/devices'
import { Memory } from '../memory'
import { form, load } from '../operation'

/** Phones are known by their places in the list. */
const places = new Memory()

/** The phones that the member has registered. */
export const DeviceAuthentication = {
  getBoundDevicesByCustomer: load('Customer/DeviceAuthentication/GetBoundDevicesByCustomer', RegisteredDevicesModel),
  updateCustomerDeviceDetails: form(
    'Customer/DeviceAuthentication/UpdateCustomerDeviceDetails',
    (deviceIndex: number, modifiedName: string) => ({ deviceIndex, modifiedName }),
    { indicator: 'Renaming...', goesBy: places, letsOn: 'sameChange' },
  ),
  deregisterCustomerDevice: form(
    'Customer/DeviceAuthentication/DeregisterCustomerDevice',
    (deviceIndex: number) => ({ deviceIndex }),
    { indicator: 'De-registering...', goesBy: places, letsOn: 'nobody' },
  ),
}
