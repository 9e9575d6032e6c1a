/*
 * Lists permissions given to other providers in their different states: running, without an end,
 * run out, and stopped early. Dates are counted from today, so each stays in its state whenever
 * the sample is made. `account` is an index into the sample accounts.
 */
import { PeriodType } from '#model/enums/payments'
import { writeDate } from '#screen/dates'
import { inDays } from '../days'
import type { Authorisation } from '../member'

/** What the sample member lets other providers do, and used to. */
export function sampleAuthorisations(): Authorisation[] {
  // Spread first, so that an entry can override any of it. `as const` keeps `kind` a literal type
  // instead of a plain string.
  const usual = { fourthParty: '', kind: 'AccountAuthorisation', stopped: null, details: {} } as const
  // The details of a5 repeat its `given` and `expires` through `writeDate`, so the pairs change
  // together; its payee is the member's own Rainy day account. a6 simply ran out, while a7 was
  // stopped 66 days before its end.
  return [
    { ...usual, id: 'a1', provider: 'Pennywise Budgets', account: 0, given: inDays(-40), expires: inDays(50) },
    { ...usual, id: 'a2', provider: 'Pennywise Budgets', account: 3, given: inDays(-40), expires: inDays(50) },
    {
      ...usual,
      id: 'a3',
      provider: 'Openharbour',
      fourthParty: 'Tallow & Wick Accountants',
      account: 1,
      given: inDays(-12),
      expires: null,
    },
    {
      ...usual,
      id: 'a4',
      provider: 'Cardwell Payments',
      kind: 'FundsConfirmationAuthorisation',
      account: 0,
      given: inDays(-75),
      expires: inDays(290),
    },
    {
      ...usual,
      id: 'a5',
      provider: 'Sweepwell',
      kind: 'DomesticVrpConsentsAuthorisation',
      account: 0,
      given: inDays(-20),
      expires: inDays(345),
      details: {
        PayeeAccountNumber: '62019485',
        SortCode: '07-41-16',
        Reference: 'SWEEP',
        ValidFromDateTime: writeDate(inDays(-20)),
        ValidToDateTime: writeDate(inDays(345)),
        PeriodicLimits: [
          { Amount: 200, PeriodType: PeriodType.Month, SortOrder: 1 },
          { Amount: 1500, PeriodType: PeriodType.Year, SortOrder: 2 },
        ],
      },
    },
    { ...usual, id: 'a6', provider: 'Ledgerling', account: 0, given: inDays(-400), expires: inDays(-310) },
    {
      ...usual,
      id: 'a7',
      provider: 'Moss & Mortar Mortgages',
      account: 0,
      given: inDays(-120),
      expires: inDays(-30),
      stopped: inDays(-96),
    },
  ]
}
