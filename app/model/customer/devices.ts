import { boolean, dateTime, integer, json, listOf, nullable, type Plain, record, text } from '#screen/record'

/** The phones a member banks with. */
export class RegisteredDevicesModel extends record('Quillmarsh.model.Customer.RegisteredDevicesModel', {
  CurrentDevice: nullable(json<Plain<RegisteredDeviceModel>>()),
  DeviceLimit: integer,
  OtherDevices: listOf(() => RegisteredDeviceModel),
}) {}

/** A phone registered for the member's bank. */
export class RegisteredDeviceModel extends record(
  'Quillmarsh.model.Customer.RegisteredDeviceModel',
  {
    DeviceIndex: integer,
    DeviceName: text,
    DeviceStatus: boolean,
    LastUsedDate: nullable(dateTime),
  },
  'DeviceIndex',
) {}
