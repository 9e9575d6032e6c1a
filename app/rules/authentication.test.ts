import { expect, test } from 'vitest'
import { RCAStatus } from '#model/enums/security'
import {
  canUseCardReader,
  enrolmentMethods,
  loginMethods,
  noCardReaderConsentMessage,
  noCardReaderMessage,
} from './authentication'

test.each([
  [RCAStatus.RCAUnknown, true, 'M382', 'CM038'],
  [RCAStatus.NotRCAEnabled, false, 'M379', 'CM035'],
  [RCAStatus.RCALostStolen, true, 'M380', 'CM036'],
  [RCAStatus.RCAClosed, false, 'M379', 'CM035'],
  [RCAStatus.RCAFraud, true, 'M381', 'CM037'],
])('card-reader status %i', (status, usable, message, consentMessage) => {
  expect([canUseCardReader(status), noCardReaderMessage(status), noCardReaderConsentMessage(status)]).toEqual([
    usable,
    message,
    consentMessage,
  ])
})

test('where the card reader should have worked, nobody knows why it does not', () => {
  for (const status of [RCAStatus.RCAEnabled, RCAStatus.RCAPending, null]) {
    expect([noCardReaderMessage(status), noCardReaderConsentMessage(status)]).toEqual(['M382', 'CM038'])
  }
})

const yes = { Available: true }
const no = { Available: false }

test('a way to enrol needs each of its factors', () => {
  const options = {
    RcaMethodAvailable: true,
    PassnumberSmsOtpMethodAvailable: true,
    PassnumberSelfieMethodAvailable: true,
    RcaFactorDetails: yes,
    PassnumberFactorDetails: yes,
    SmsOtpFactorDetails: no,
    SelfieFactorDetails: yes,
  }
  expect(enrolmentMethods(options)).toEqual({ Rca: true, Passnumber: false, PassnumberSelfie: true })
  const less = { ...options, RcaMethodAvailable: false, PassnumberFactorDetails: null }
  expect(enrolmentMethods(less)).toEqual({ Rca: false, Passnumber: false, PassnumberSelfie: false })
})

test('a way to log in needs a card or positions to ask for', () => {
  const options = {
    RcaMethodAvailable: true,
    PassnumberMethodAvailable: true,
    BiometricsMethodAvailable: false,
    RcaFactorDetails: { ...yes, Cards: [{}] },
    PassnumberFactorDetails: { ...yes, Positions: [49] },
  }
  expect(loginMethods(options)).toEqual({ Rca: true, Passnumber: true, Biometrics: false })
  const less = {
    ...options,
    RcaFactorDetails: { ...yes, Cards: [] },
    PassnumberFactorDetails: { ...yes, Positions: null },
  }
  expect(loginMethods(less)).toEqual({ Rca: false, Passnumber: false, Biometrics: false })
})
