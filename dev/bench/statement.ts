/*
 * Mounts a statement, gives it its account, and prepares the transactions without showing them.
 * The first click hands them over, so making the test data is no part of the work that the click
 * sets off.
 */
import '#resources/styles/base.css'
import { createTitlebar } from '#ccl/component/navigation/titlebar'
import { standIns } from '#dev/look/stand-ins'
import { merchants } from '#dev/service/member/merchants'
import { CurrentAccountStatement } from '#features/statements/current-account'
import { transactionFrom } from '#features/statements/transactions'
import { Titlebar } from '#framework/external'
import { AccountModel } from '#model/accounts/account'
import { CardSavingsAndCurrentAccountModel } from '#model/accounts/statement'
import { Container } from '#screen/container'
import { readRecord } from '#screen/record'

// The statement of a current account on a page of its own: `npm run bench` gives it two thousand transactions, searches
// them, scrolls through them and takes the time.

const shops = Object.values(merchants)
/** A logo as the service gives it: a small picture at a short address. */
const green = atob('R0lGODlhAQABAPAAAA5SRf///yH5BAAAAAAALAAAAAABAAEAAAICRAEAOw==')
/**
 * Each character of the decoded string stands for one byte. All transactions share this one
 * address.
 */
const LOGO = URL.createObjectURL(new Blob([Uint8Array.from(green, (byte) => byte.charCodeAt(0))]))

const answer = {
  StartDate: '2025-03-08T00:00:00',
  EndDate: '2026-03-08T00:00:00',
  Transactions: Array.from({ length: 2000 }, (_, index) => ({
    Heading: shops[index % shops.length]!.name,
    AdditionalData: `${shops[index % shops.length]!.statement}\nCard ending 7314`,
    Location: shops[index % shops.length]!.place,
    Date: new Date(Date.UTC(2026, 2, 8 - Math.floor(index / 3))).toISOString().slice(0, 19),
    Amount: index % 15 === 14 ? 1840 : -(index % 97) - 0.5,
    RunningBalance: 1200 + (index % 700),
  })),
}

standIns()
// Has to be in place before the statement is created below.
Object.assign(Titlebar, { create: createTitlebar })
const { viewModel } = CurrentAccountStatement.create().mount(
  Container.create({ layout: 'fit', height: '100vh' }).mount(document.body).element,
)
viewModel.applyData({
  asked: { option: 0, from: null, to: null },
  account: readRecord(AccountModel, { AccountDescription: 'Everyday account', Balance: 1200 }),
})

const statement = readRecord(CardSavingsAndCurrentAccountModel, answer)
/**
 * LogoURL comes after the spread, so it replaces any that the transaction brings.
 */
const transactions = statement.Transactions.map((record) => ({ ...transactionFrom(record, true), LogoURL: LOGO }))
const shown = { option: 0, from: statement.StartDate, to: statement.EndDate }

// Runs once; later clicks in the page don't apply the data again.
document.addEventListener('click', () => viewModel.applyData({ asked: null, shown, transactions }), { once: true })
