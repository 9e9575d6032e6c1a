/*
 * Checks which messages a card reader's status leads to, and when a way to enrol or log in is
 * offered. Statuses with an entry of their own run through a table, and those without one through
 * a loop. The two tests of methods share the factor objects declared between them and spread them
 * into new ones, so neither changes what the other sees.
 */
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
  // Null becomes RCAUnknown before the lookup, while the other two find no entry and fall back to
  // it afterwards. Both paths must end at the same pair.
  for (const status of [RCAStatus.RCAEnabled, RCAStatus.RCAPending, null]) {
    expect([noCardReaderMessage(status), noCardReaderConsentMessage(status)]).toEqual(['M382', 'CM038'])
  }
})

const yes = { Available: true }
const no = { Available: false }
const reader = { ...yes, Cards: [{}] }
/**
 * One position is enough: the rule looks at the length of the list, not at what is in it.
 */
const digits = { ...yes, Positions: [49] }

test('a way to enrol needs each of its factors, and something to ask for', () => {
  const options = {
    RcaMethodAvailable: true,
    PassnumberSmsOtpMethodAvailable: true,
    PassnumberSelfieMethodAvailable: true,
    RcaFactorDetails: reader,
    PassnumberFactorDetails: digits,
    SmsOtpFactorDetails: no,
    SelfieFactorDetails: yes,
  }
  // Both passnumber ways use the same digits. Only the second factor differs, so the missing SMS
  // code turns off one and not the other.
  expect(enrolmentMethods(options)).toEqual({ rca: true, passnumber: false, passnumberSelfie: true })
  // The reader is still available here, so it is the empty list alone that rules it out.
  const less = { ...options, RcaFactorDetails: { ...yes, Cards: [] }, PassnumberFactorDetails: null }
  expect(enrolmentMethods(less)).toEqual({ rca: false, passnumber: false, passnumberSelfie: false })
})

test('a way to log in needs a card or positions to ask for', () => {
  const options = {
    RcaMethodAvailable: true,
    PassnumberMethodAvailable: true,
    BiometricsMethodAvailable: false,
    RcaFactorDetails: reader,
    PassnumberFactorDetails: digits,
  }
  // Biometrics has no factor to check and simply follows its flag.
  expect(loginMethods(options)).toEqual({ rca: true, passnumber: true, biometrics: false })
  const less = {
    ...options,
    RcaFactorDetails: { ...yes, Cards: [] },
    PassnumberFactorDetails: { ...yes, Positions: null },
  }
  expect(loginMethods(less)).toEqual({ rca: false, passnumber: false, biometrics: false })
})
