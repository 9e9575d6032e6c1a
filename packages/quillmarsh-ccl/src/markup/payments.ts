import {
  accessibleAccountNumberOnly,
  accessiblePhoneNumber,
  accessibleReferenceNumber,
  accessibleSortCodeOnly,
} from '#framework/formatters/identifiers'
import { html, type Markup } from '#screen/markup'
import { type AccountRow, accountCells } from './accounts'
import { type Cells, captioned, label, row, sentence } from './row'

/** Somebody to pay. */
export interface PayeeRow {
  Name: string
  Description?: string | null
  SortCode: string
  AccountNumber: string
  ReferenceNumber?: string | null
}

/** One of the choices made for a payment, with the way back to it. */
interface Choice {
  /** What was chosen: "From", "To", "Amount". */
  label: string
  labelScreenReaderText?: string
  extraScreenReaderText?: string
  withoutEdit?: boolean
}

export function SelectPayeeRow(payee: PayeeRow): Markup {
  return row(payeeCells(payee))
}

export function PaymentAccountSummaryWithEdit({ account, ...choice }: Choice & { account: AccountRow }): Markup {
  return chosen(choice, accountCells(account))
}

export function PaymentMandateSummaryWithEdit({ account, ...choice }: Choice & { account: PayeeRow }): Markup {
  return chosen(choice, payeeCells(account))
}

export function PaymentMandateSummaryWithEditButWithoutReference(summary: Choice & { account: PayeeRow }): Markup {
  const { account, ...choice } = summary
  const { Name, Description, SortCode, AccountNumber } = account
  return chosen(choice, payeeCells({ Name, Description, SortCode, AccountNumber }))
}

export function PaymentNominatedSummaryWithEdit({ account, ...choice }: Choice & { account: PayeeRow }): Markup {
  const { Name, SortCode, AccountNumber } = account
  return chosen({ ...choice, withoutEdit: false }, payeeCells({ Name, SortCode, AccountNumber }))
}

/** Somebody who is paid by their mobile number. */
export function PaymSummaryWithEdit({
  account: { Name, Number },
  ...choice
}: Choice & { account: { Name: string; Number: string } }): Markup {
  const spoken = sentence(Name, accessiblePhoneNumber(Number))
  return chosen({ ...choice, withoutEdit: false }, { spoken, title: Name, detail: Number })
}

export function PaymentSummaryItem({ value, ...choice }: Choice & { value: string }): Markup {
  return chosen(choice, { spoken: value, title: value })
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

function payeeCells({ Name, Description, SortCode, AccountNumber, ReferenceNumber = null }: PayeeRow): Cells {
  return {
    spoken: sentence(
      Name,
      Description,
      accessibleSortCodeOnly(SortCode),
      accessibleAccountNumberOnly(AccountNumber),
      accessibleReferenceNumber(ReferenceNumber),
    ),
    cls: 'ccl-row-payee',
    title: Name,
    detail: `${SortCode}/${AccountNumber}`,
    figure: Description,
    note: ReferenceNumber,
  }
}

function chosen({ label: caption, labelScreenReaderText, ...choice }: Choice, cells: Cells): Markup {
  const spoken = sentence(cells.spoken, choice.extraScreenReaderText)
  const heading = html`<span${label(labelScreenReaderText)}>${caption}</span>`
  return captioned(heading, row({ ...cells, spoken, edit: !choice.withoutEdit }))
}
