import { RegisteredDevicesModel } from '#model/customer/devices'
import { form, load } from '../operation'

/** The phones that the member has registered. */
export const DeviceAuthentication = {
  getBoundDevicesByCustomer: load('Customer/DeviceAuthentication/GetBoundDevicesByCustomer', RegisteredDevicesModel),
  updateCustomerDeviceDetails: form(
    'Customer/DeviceAuthentication/UpdateCustomerDeviceDetails',
    (deviceIndex: number, modifiedName: string) => ({ deviceIndex, modifiedName }),
    { indicator: 'Renaming...' },
  ),
  deregisterCustomerDevice: form(
    'Customer/DeviceAuthentication/DeregisterCustomerDevice',
    (deviceIndex: number) => ({ deviceIndex }),
    { indicator: 'De-registering...' },
  ),
}
