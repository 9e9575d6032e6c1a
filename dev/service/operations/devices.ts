/*
 * Lists, renames and removes a member's phones, and turns biometrics on or off for the phone in
 * use. A phone is named by its place in the order that `devicesOf` builds anew for each call, so a
 * removal can shift the places after it and an older list no longer fits.
 */
import type { RegisteredDeviceModel, RegisteredDevicesModel } from '#model/customer/devices'
import { writeDate } from '#screen/dates'
import type { Device, Member } from '../member/member'
import { type Answer, type Operations, Refusal } from '../operation'
import type { Session } from '../session'
import { openBlocks } from './login'

/**
 * Doesn't stop a new phone: enrolment adds it and then reports that the list is too long.
 */
export const DEVICE_LIMIT = 5

export const devices = {
  'Customer/DeviceAuthentication/GetBoundDevicesByCustomer': (
    _fields,
    member,
    session,
  ): Answer<RegisteredDevicesModel> => {
    // Places are given before the list is split, so the phone in use has 0 and the others start at
    // 1.
    const [current, ...others] = devicesOf(member, session).map(
      (device, DeviceIndex): (Answer<RegisteredDeviceModel> & { LastUsedDate: Date }) | null =>
        device && { DeviceIndex, DeviceName: device.name, DeviceStatus: true, LastUsedDate: device.lastUsed },
    )
    return {
      CurrentDevice: current ? { ...current, LastUsedDate: writeDate(current.LastUsedDate) } : null,
      DeviceLimit: DEVICE_LIMIT,
      OtherDevices: others.filter((device) => device !== null),
    }
  },

  'Customer/DeviceAuthentication/UpdateCustomerDeviceDetails': (fields, member, session) => {
    deviceAt(member, session, fields.number('deviceIndex')).name = fields.text('modifiedName')
  },

  'Customer/DeviceAuthentication/DeregisterCustomerDevice': (fields, member, session) => {
    const device = deviceAt(member, session, fields.number('deviceIndex'))
    // Session and list share the same object, so comparing by identity finds the right phone even
    // where names are equal.
    member.devices = member.devices.filter((one) => one !== device)
  },

  'Customer/MySettings/ActivateTouchID': activateBiometrics,
  'Customer/RegisterBiometricsSca/ActivateTouchId': activateBiometrics,
  'Customer/RegisterBiometricsSca/DeactivateTouchId': (_fields, _member, { device }) => {
    if (device) device.biometricKey = null
  },
} satisfies Operations

/** The phone that asks comes first, or nothing in its place if it has been taken off the list. */
function devicesOf({ devices }: Member, { device }: Session): (Device | null)[] {
  // The first slot is kept even when empty; without it, the others would move up and take over
  // index 0.
  return [devices.find((one) => one === device) ?? null, ...devices.filter((one) => one !== device)]
}

function deviceAt(member: Member, session: Session, index: number): Device {
  const device = devicesOf(member, session)[index]
  // Catches places past the end as well as 0 when the phone in use is off the list.
  if (!device) throw new Refusal('M484')
  return device
}

/** The phone sends the public half of a key that it signs with once a finger or face was recognised. */
function activateBiometrics(...[fields, { stages }, { device }]: Parameters<Operations[string]>): void {
  const key = openBlocks(fields)
  stages.delete('BiometrySetup')
  // A public key in JWK form; on this curve it is the point given by x and y.
  if (device) device.biometricKey = { kty: 'EC', crv: 'P-256', x: key.text('x'), y: key.text('y') }
}
