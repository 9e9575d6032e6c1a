import { expect, test } from 'vitest'
import { RCAStatus } from '#model/enums/security'
import { BABR2154, BABR2156, BABR2272, BABR2287, OBBR1042 } from './authentication'

test.each([
  [RCAStatus.RCAUnknown, true, 'M382', 'CM038'],
  [RCAStatus.NotRCAEnabled, false, 'M379', 'CM035'],
  [RCAStatus.RCALostStolen, true, 'M380', 'CM036'],
  [RCAStatus.RCAClosed, false, 'M379', 'CM035'],
  [RCAStatus.RCAFraud, true, 'M381', 'CM037'],
])('card-reader status %i', (status, usable, message, consentMessage) => {
  expect([BABR2154(status), BABR2156(status), OBBR1042(status)]).toEqual([usable, message, consentMessage])
})

test('a status in which a challenge should have been possible is an error', () => {
  for (const status of [RCAStatus.RCAEnabled, RCAStatus.RCAPending, null]) {
    expect(() => BABR2156(status)).toThrow(`Unexpected Rca Status on challenge unavailable: ${status}`)
    expect(() => OBBR1042(status)).toThrow()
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
  expect(BABR2272(options)).toEqual({ Rca: true, Passnumber: false, PassnumberSelfie: true })
  const less = { ...options, RcaMethodAvailable: false, PassnumberFactorDetails: null }
  expect(BABR2272(less)).toEqual({ Rca: false, Passnumber: false, PassnumberSelfie: false })
})

test('a way to log in needs a card or positions to ask for', () => {
  const options = {
    RcaMethodAvailable: true,
    PassnumberMethodAvailable: true,
    BiometricsMethodAvailable: false,
    RcaFactorDetails: { ...yes, Cards: [{}] },
    PassnumberFactorDetails: { ...yes, Positions: [49] },
  }
  expect(BABR2287(options)).toEqual({ Rca: true, Passnumber: true, Biometrics: false })
  const less = {
    ...options,
    RcaFactorDetails: { ...yes, Cards: [] },
    PassnumberFactorDetails: { ...yes, Positions: null },
  }
  expect(BABR2287(less)).toEqual({ Rca: false, Passnumber: false, Biometrics: false })
})
