import { boolean, integer, json, nullable, record, text } from '#screen/record'
import type { PassnumberFactorDetails, RcaFactorDetails, SelfieFactorDetails, SmsOtpFactorDetails } from './factors'

/** The ways in which a member can register this phone. */
export class EnrolOptionsResponseModel extends record('Quillmarsh.model.Security.EnrolOptionsResponseModel', {
  ChannelLockDuration: integer, // minutes
  CustomerWarningMessage: text, // "None" when there is nothing to warn of
  PassnumberFactorDetails: nullable(json<PassnumberFactorDetails>()),
  PassnumberSelfieMethodAvailable: boolean,
  PassnumberSmsOtpMethodAvailable: boolean,
  RcaFactorDetails: nullable(json<RcaFactorDetails>()),
  RcaMethodAvailable: boolean,
  SelfieFactorDetails: nullable(json<SelfieFactorDetails>()),
  SmsOtpFactorDetails: nullable(json<SmsOtpFactorDetails>()),
}) {}

/** Another passcode is on its way. */
export class ResendOTPResponseModel extends record('Quillmarsh.model.Security.ResendOTPResponseModel', {
  SmsResendsRemaining: integer,
}) {}

/** This phone is registered. */
export class EnrolAuthenticationResponseModel extends record(
  'Quillmarsh.model.Security.EnrolAuthenticationResponseModel',
  {
    CustomerNumber: text,
    DeviceGuid: text, // identifies this phone from now on; belongs in protected storage
    RcaStatus: integer,
    ShowConsents: boolean,
    ShowManageDevices: boolean,
  },
) {}
