import type { Played } from '#ccl/component/form/questions'
import { amount } from '#framework/formatters/amounts'
import { date } from '#framework/formatters/dates'
import { multilineAddress } from '#framework/formatters/texts'
import type { Wording } from '#screen/fields'
import type { ApplicationViewModel } from './application-questions'

const line = (label: string, answer: Wording | null): Played => ({ name: label, label, answer: answer ?? '' })

/** What the member applies for and who they are, as the last step shows it. */
export function summaryOf({ played, closesAccount, investment, holder }: ApplicationViewModel['values']): Played[] {
  const { AccountHolderName, DateOfBirth, Address } = holder!
  const lines = [
    // Who moves all that an account holds wasn't asked for an amount.
    ...played.flatMap((one) =>
      one.name === 'closes' && closesAccount ? [one, line('Amount', amount(investment))] : one,
    ),
    line('Name', AccountHolderName),
    line('Date of birth', date(DateOfBirth)),
    line('Address', multilineAddress(Address)),
  ]
  return lines.filter(({ answer }) => String(answer))
}
