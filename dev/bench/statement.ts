import '#resources/styles/base.css'
import { SimpleList } from '#ccl/component/list/simple-list'
import { row } from '#ccl/markup/row'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { date } from '#framework/formatters/dates'

// A long statement on a page of its own: `npm run bench` builds it and takes the time.

interface Transaction {
  Description: string
  Date: Date
  Amount: number
  Balance: number
}

const shops = ['Marlow & Daughters', 'Harbour Lane Bakery', 'Northfold Rail', 'Tanner Street Books', 'Wages']

const transactions = Array.from(
  { length: 2000 },
  (_, index): Transaction => ({
    Description: shops[index % shops.length]!,
    Date: new Date(2026, 5, 30 - Math.floor(index / 3)),
    Amount: index % 5 === 4 ? 1840 : -(index % 97) - 0.5,
    Balance: 1200 + (index % 700),
  }),
)

const list = SimpleList.create({
  useDividers: 'inner',
  itemTpl: (transaction: Transaction) =>
    row({
      spoken: `${transaction.Description}, ${accessibleAmount(transaction.Amount)}`,
      title: transaction.Description,
      detail: date(transaction.Date),
      figure: amount(transaction.Amount),
      note: amount(transaction.Balance),
    }),
}).mount(document.body)

document.addEventListener('click', () => list.setData(transactions), { once: true })
