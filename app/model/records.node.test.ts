/*
 * Tests how record classes turn service JSON into typed fields and back. Two tables drive the
 * conversions: one feeds raw objects through readRecord, the other serialises ready-made records
 * and parses the text again. The remaining tests cover lookup by identity with change events, and
 * the conventions that the exported record classes under this directory must keep. Each table row
 * stands alone, so a case can be added without touching the test bodies.
 */
import { expect, test, vi } from 'vitest'
import { findById, type RecordClass, readRecord, WireRecord } from '#screen/record'
import { AccountModel } from './accounts/account'
import { AccountsAndCustomerInformationModel } from './accounts/account-list'
import { SavingsGoalModel, SetSavingsGoalModel } from './accounts/savings-goal'
import { CardSavingsAndCurrentAccountModel } from './accounts/statement'
import {
  RevokeMultipleAuthorisationsRequestModel,
  RevokeSingleAuthorisationRequestModel,
} from './customer/authorisations'
import { RegisteredDevicesModel } from './customer/devices'
import { SetPaperlessStatementsModel, SetPaperlessStatementsSettingsModel } from './customer/paperless'
import { PaymentsTransferSettingsModel } from './payments/limits'
import { TransferRequest } from './payments/transfer'
import { ConfirmationModel } from './products/savings-application'
import { LoginResponseModel } from './security/login'

/**
 * Each row names just the fields its case is about. Months in Date count from zero, so new
 * Date(2026, 2, 29) is 29 March at local midnight; JavaScript itself would parse the bare
 * '2026-03-29' as midnight UTC. Dates inside plain JSON fields stay texts, as LastUsedDate shows.
 */
const reading: [title: string, of: RecordClass, from: object, holds: object][] = [
  [
    'texts from a native screen',
    LoginResponseModel,
    {
      DisplayAuthUpliftMenu: 'false',
      ShowManageDevices: 'true',
      JourneyType: '2',
      LastLoginDateTime: '2026-03-05T09:30:00',
    },
    {
      DisplayAuthUpliftMenu: false,
      ShowManageDevices: true,
      JourneyType: 2,
      LastLoginDateTime: new Date(2026, 2, 5, 9, 30),
      SelfieStatus: null,
    },
  ],
  [
    'nothing is null, never zero, and letter case counts',
    SavingsGoalModel,
    { StartAmount: null, accountIndex: 3, GoalName: '' },
    { StartAmount: null, AccountIndex: null, GoalName: '', GoalReachedIndicator: null },
  ],
  [
    'a day of winter and a day of summer are local midnights',
    SavingsGoalModel,
    { StartDate: '2026-03-29', TargetDate: '2026-06-01T00:00:00' },
    { StartDate: new Date(2026, 2, 29), TargetDate: new Date(2026, 5, 1) },
  ],
  [
    'lists inside lists, and plain JSON with its dates as texts',
    AccountsAndCustomerInformationModel,
    {
      AccountGroups: [
        { AccountGroupType: 'CurrentAccount', Accounts: [{ AccountIndex: 2 }, { AccountIndex: 1, Balance: '-12.50' }] },
        { AccountGroupType: 'MORTGAGE', Accounts: null },
      ],
      Prompts: { IsPromptAvailable: false },
    },
    {
      AccountGroups: [
        { AccountGroupType: 'CurrentAccount', Accounts: [{ AccountIndex: 2 }, { AccountIndex: 1, Balance: -12.5 }] },
        { AccountGroupType: 'Mortgage', Accounts: [] },
      ],
      Prompts: { IsPromptAvailable: false },
    },
  ],
  [
    'a list that never came is empty',
    RegisteredDevicesModel,
    { CurrentDevice: { DeviceName: 'Ann', LastUsedDate: '2026-06-01T08:00:00' } },
    { CurrentDevice: { DeviceName: 'Ann', LastUsedDate: '2026-06-01T08:00:00' }, OtherDevices: [] },
  ],
  [
    'a list of plain values that came as null, too',
    PaymentsTransferSettingsModel,
    { SourceAccountIndex: 3, TargetAccountsLimits: null },
    { SourceAccountIndex: 3, TargetAccountsLimits: [] },
  ],
  [
    'and one inside of plain JSON',
    AccountModel,
    { TapStashSettings: { SourceAccountIndex: 4, TransferAmounts: null } },
    { TapStashSettings: { SourceAccountIndex: 4, TransferAmounts: [] } },
  ],
  [
    'round-ups under the one spelling that the service fills',
    CardSavingsAndCurrentAccountModel,
    { RoundUpDetails: { Amount: 3 }, RoundupDetails: { Amount: 2 } },
    { RoundupDetails: { Amount: 2 } },
  ],
  ['a default', ConfirmationModel, {}, { CloseFundingAccountSuccessful: false, ConfirmationEmailSent: null }],
]

test.each(reading)('reads %s', (_, of, from, holds) => {
  // Extra object fields are ignored here, but arrays must match in length, so an expected []
  // proves the list is empty.
  expect(readRecord(of, from)).toMatchObject({ data: holds })
})

/**
 * Rows without objectContaining spell out the whole body, so a field that was never set must still
 * be sent as null. Times are written as local clock time without a zone: one hour ahead of UTC,
 * midnight on 1 June is 23:00 on 31 May in UTC, and toISOString would give the wrong day.
 */
const writing: [title: string, record: WireRecord, body: object][] = [
  [
    'the day that was picked, also in summer',
    new SetSavingsGoalModel({
      AccountIndex: 3,
      GoalName: 'Boat',
      TargetAmount: 99.5,
      TargetDate: new Date(2026, 5, 1),
    }),
    { AccountIndex: 3, GoalName: 'Boat', ImageReference: null, TargetAmount: 99.5, TargetDate: '2026-06-01T00:00:00' },
  ],
  [
    'the hours around both clock changes',
    new TransferRequest({
      InitialPaymentDate: new Date(2026, 2, 29, 2),
      FinalPaymentDate: new Date(2026, 9, 25, 1, 30),
    }),
    expect.objectContaining({ InitialPaymentDate: '2026-03-29T02:00:00', FinalPaymentDate: '2026-10-25T01:30:00' }),
  ],
  [
    'the records of a list',
    new RevokeMultipleAuthorisationsRequestModel({
      RevokeAuthorisationsRequest: [new RevokeSingleAuthorisationRequestModel({ AccountRequestId: 'a1' })],
    }),
    { RevokeAuthorisationsRequest: [{ AccountRequestId: 'a1', AccountType: null, ValidatedAccountNumber: null }] },
  ],
  [
    'the records of a list that may be left out',
    new SetPaperlessStatementsModel({
      OnlyEmailUpdate: false,
      PaperlessAccountSettings: [new SetPaperlessStatementsSettingsModel({ AccountIndex: 4, Updated: true })],
    }),
    expect.objectContaining({
      PaperlessAccountSettings: [expect.objectContaining({ AccountIndex: 4, Updated: true })],
    }),
  ],
  [
    'no list when only the address changes',
    new SetPaperlessStatementsModel({ NewEmailAddress: 'ann@example.com', OnlyEmailUpdate: true }),
    {
      ConfirmEmailDeletion: null,
      NewEmailAddress: 'ann@example.com',
      OnlyEmailUpdate: true,
      PaperlessAccountSettings: null,
    },
  ],
]

test.each(writing)('writes %s', (_, record, body) => {
  expect(JSON.parse(JSON.stringify(record))).toEqual(body)
})

test('finds a record by its identity and reports every write to it', () => {
  const goals = [3, 7].map((AccountIndex) => new SavingsGoalModel({ AccountIndex }))
  // The id is a text while AccountIndex holds a number, so the lookup has to match across the two
  // types.
  const goal = findById(goals, '7')
  const heard = vi.fn()
  goal?.on('datachange', heard)

  // The listener has to be attached before this write to hear it. The guard only satisfies the
  // type checker, since a null goal still fails the next expectation.
  if (goal) goal.GoalName = 'Boat'

  expect(goal).toBe(goals[1])
  // The listener gets one argument, a pair of the written field names and their new values.
  expect(heard).toHaveBeenCalledWith([['GoalName'], { GoalName: 'Boat' }])
  expect(goals[0]?.GoalName).toBeNull()
  expect(findById(goals, 18)).toBeNull()
})

test('every record has a full name of its own, and no field that hides what records do', () => {
  // Eager loading makes the exports available at once, and new model files join in by themselves.
  // Test files are left out so that importing them doesn't register their tests here.
  const files = import.meta.glob<Record<string, unknown>>(['./**/*.ts', '!./**/*.test.ts'], { eager: true })
  const classes = Object.values(files).flatMap((file) => Object.entries(file).filter(isRecordClass))
  const names = classes.map(([, of]) => of.fullName)

  expect(new Set(names).size).toBe(names.length)
  // Without this floor, a pattern that matched no files would let the loop below pass without
  // checking anything.
  expect(names.length).toBeGreaterThan(200)
  for (const [name, of] of classes) {
    // The last part of the full name must equal the export name, so renaming a class means
    // changing its string too.
    expect(of.fullName).toMatch(new RegExp(`^Quillmarsh\\.model\\.(CA\\.)?[A-Z][A-Za-z]+\\.${name}$`))
    // Array comparison respects order: even an empty record holds its declared fields, in the
    // order of declaration.
    expect(Object.keys(new of({}).data)).toEqual(Object.keys(of.fields))
    // The in operator also finds inherited names such as toString. It sees only the prototype
    // chain, so data is checked by name.
    expect(Object.keys(of.fields).filter((field) => field in WireRecord.prototype || field === 'data')).toEqual([])
    if (of.identity) expect(of.fields).toHaveProperty(of.identity)
  }
})

function isRecordClass(entry: [string, unknown]): entry is [string, RecordClass] {
  // The typeof test comes first because reading prototype from a null export would throw.
  // WireRecord itself doesn't count, as its prototype is no instance of itself.
  return typeof entry[1] === 'function' && entry[1].prototype instanceof WireRecord
}
