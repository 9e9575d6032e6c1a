/*
 * Checks how a statement record becomes the rows of savings details and rate tiers. Raw objects go
 * through readRecord first, so the values that the models give to fields left out here are part of
 * what is tested.
 */
import { expect, test } from 'vitest'
import { AccountModel } from '#model/accounts/account'
import { CardSavingsAndCurrentAccountModel } from '#model/accounts/statement'
import { readRecord } from '#screen/record'
import { savingsDetails, tierRows } from './savings-details'

/**
 * The default account is no ISA, so portfolio details need an account of the test's own.
 */
const details = (statement: object, account: object = { AccountGroupType: 'CardSavings' }) =>
  savingsDetails(readRecord(CardSavingsAndCurrentAccountModel, statement), readRecord(AccountModel, account))
const pairs = (rows: readonly { column1: unknown; column2: unknown }[] = []) =>
  rows.map(({ column1, column2 }) => `${column1}: ${column2}`)

// The same 9999-12-31 is dropped as the end of a preferential period but kept as a bond's start
// date, because only the former lists it as meaningless. A rate or count of 0 stays.
test('a statement tells the rates and rules of its account, and leaves out what means nothing', () => {
  const known = details({
    AccountInterestRateGross: 0,
    AccountAnniversaryDate: '2026-03-01',
    BonusExpiryDate: '2001-01-01',
    AccountBondCurrentStartDate: '9999-12-31',
    PreferentialPeriodEndDate: '9999-12-31',
    AccountWithdrawalsMade: 0,
    RateTiers: [],
  })
  expect(pairs(known.interestDetails)).toEqual([
    'Gross interest rate: 0.00%',
    'Anniversary date: 1 March 2026',
    'Account bond current start date: 31 December 9999',
  ])
  expect(pairs(known.withdrawalDetails)).toEqual(['Withdrawals made: 0'])
  expect([known.portfolioDetails, known.rateTiers]).toEqual([undefined, undefined])
})

test('only an ISA that takes money tells its allowance', () => {
  const isa = { AccountGroupType: 'TaxFreeSavings', AccountType: 'CashISA' }
  // Allowances aren't filtered for missing values, so an empty statement still gives all three
  // rows.
  expect(details({}, isa).portfolioDetails).toHaveLength(3)
  expect(details({}, { ...isa, AccountType: 'CTFMaturityISA' })).toEqual({})
})

test('the highest tier is open', () => {
  const tiers = [
    { FloorAmount: 1, CeilAmount: 9999, InterestRate: 1.5 },
    { FloorAmount: 10000, CeilAmount: null, InterestRate: 2 },
  ]
  expect(tierRows(tiers as never).map(({ column1, column2 }) => [column1, column2])).toEqual([
    ['£1.00 - £9,999.00', '1.50%'],
    ['£10,000.00 + ', '2.00%'],
  ])
})
