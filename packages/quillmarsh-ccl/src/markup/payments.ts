import {
  accessibleAccountNumberOnly,
  accessiblePhoneNumber,
  accessibleReferenceNumber,
  accessibleSortCodeOnly,
} from '#framework/formatters/identifiers'
import { html, type Markup } from '#screen/markup'
import { createTag } from '../images'
import { beginningWith } from '../spoken'
import { type AccountRow, accountCells } from './accounts'
import { type Cells, editable, edited, joined, row, sentence } from './row'

/** Somebody to pay. */
export interface PayeeRow {
  Name: string
  Description?: string | null
  SortCode: string
  AccountNumber: string
  ReferenceNumber?: string | null
}

/** Somebody who is paid by their mobile number. */
interface Contact {
  Name: string
  Number: string
}

/** One of the choices made for a payment, with the way back to it. */
interface Choice {
  /** What was chosen: "From", "To", "Amount". */
  label: string
  labelScreenReaderText?: string
  extraScreenReaderText?: string
  withoutEdit?: boolean
}

export function MandateDetailRow(payee: PayeeRow): Markup {
  return row(payeeCells(payee))
}

/** The same in a list that can be searched, as every row can. */
export const SelectPayeeRow = MandateDetailRow

/** Somebody to pay, with a word on what kind of payee they are. A search finds that, too. */
export function ManagedPayeeRow({ badge, ...payee }: PayeeRow & { badge: string | null }): Markup {
  return row({
    ...payeeCells(payee, badge),
    below: badge && html`<span class="ccl-badge ccl-redoutlinebadge searchable">${badge}</span>`,
  })
}

/** The payee of a payment. A tap leads back to the choice. */
export function MandateDetailRowEdit(payee: PayeeRow): Markup {
  return editable(payeeCells(payee), 'Select to pay another person or organisation.')
}

/** What there is to say about an account that somebody's payments are linked to. */
export function LinkedAccountDetailRow({ Message }: { Message: string }): Markup {
  return row({ title: Message })
}

/** Offers to pay somebody by their mobile number. */
export function PaymDetailRow({ string }: { string: string }): Markup {
  return row({
    spoken: beginningWith(
      string,
      'Pay someone using their mobile number and Pay M. Purple logo representing Pay M service. Select to make a Pay M payment to a contact.',
    ),
    title: string,
    end: createTag('paym', { width: '32px' }),
  })
}

export function PaymDetailRowEdit(contact: Contact): Markup {
  return editable(contactCells(contact), 'Select to pay a different person.')
}

export function PaymentAccountSummaryWithEdit({ account, ...choice }: Choice & { account: AccountRow }): Markup {
  return chosen(choice, accountCells(account))
}

export function PaymentMandateSummaryWithEdit({ account, ...choice }: Choice & { account: PayeeRow }): Markup {
  return chosen(choice, chosenPayee(account))
}

export function PaymentMandateSummaryWithEditButWithoutReference(summary: Choice & { account: PayeeRow }): Markup {
  const { account, ...choice } = summary
  const { Name, Description, SortCode, AccountNumber } = account
  return chosen(choice, chosenPayee({ Name, Description, SortCode, AccountNumber }))
}

export function PaymentNominatedSummaryWithEdit({ account, ...choice }: Choice & { account: PayeeRow }): Markup {
  const { Name, SortCode, AccountNumber } = account
  return chosen({ ...choice, withoutEdit: false }, chosenPayee({ Name, SortCode, AccountNumber }))
}

export function PaymSummaryWithEdit({ account, ...choice }: Choice & { account: Contact }): Markup {
  return chosen({ ...choice, withoutEdit: false }, contactCells(account))
}

export function PaymentSummaryItem({ value, ...choice }: Choice & { value: string }): Markup {
  return chosen(choice, { spoken: value, cls: /^£/.test(value) ? 'ccl-row-large' : '', title: value })
}

export function PaymentSummaryItemWithoutEdit(item: Choice & { value: string }): Markup {
  return PaymentSummaryItem({ ...item, withoutEdit: true })
}

export function AmendStandingOrderRowItem(item: { value: string; screenReaderText: string }): Markup {
  return row({ spoken: item.screenReaderText, title: item.value, edit: true })
}

export function MembershipBenefitsPanel({ title, info }: { title: string | Markup; info: string | Markup }): Markup {
  return html`<span class="ccl-captioned"><strong>${title}</strong><span>${info}</span></span>`
}

const contactCells = ({ Name, Number }: Contact): Cells => ({
  spoken: sentence(Name, accessiblePhoneNumber(Number)),
  title: Name,
  detail: Number,
})

function payeeCells(payee: PayeeRow, badge: string | null = null): Cells {
  const { Name, Description, SortCode, AccountNumber, ReferenceNumber = null } = payee
  const account = joined(' / ', SortCode, AccountNumber)
  return {
    spoken: sentence(
      Name,
      Description,
      badge,
      accessibleSortCodeOnly(SortCode),
      accessibleAccountNumberOnly(AccountNumber),
      accessibleReferenceNumber(ReferenceNumber),
    ),
    cls: 'ccl-row-payee',
    title: Name || account,
    detail: Name && account,
    figure: Description,
    note: ReferenceNumber,
  }
}

/** With the member's own word for the payee beside the name. */
function chosenPayee(payee: PayeeRow): Cells {
  const { figure, ...cells } = payeeCells(payee)
  return { ...cells, badge: figure && html`<small>${figure}</small>` }
}

function chosen({ label: caption, labelScreenReaderText, ...choice }: Choice, cells: Cells): Markup {
  const { withoutEdit, extraScreenReaderText: hint } = choice
  const spoken = sentence(labelScreenReaderText ?? caption, cells.spoken, withoutEdit ? hint : edited(hint))
  return row({ ...cells, caption, spoken, edit: !withoutEdit })
}
