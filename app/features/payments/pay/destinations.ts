/*
 * Keeps in one table what sets the five kinds of destination apart, from their wording and icon to
 * the route that follows and the row on the form. A kind is looked up here first to offer it, then
 * next gives the route for the payment, and summary later draws the terms that came of it. As the
 * table is a Record over PayeeType, a kind added there won't compile without an entry here.
 */
import type { IconName } from '#ccl/icons'
import {
  PaymentAccountSummaryWithEdit,
  PaymentMandateSummaryWithEdit,
  PaymentMandateSummaryWithEditButWithoutReference,
  PaymentNominatedSummaryWithEdit,
  PaymSummaryWithEdit,
} from '#ccl/markup/payments'
import type { FeatureName } from '#framework/feature'
import { PayeeType } from '#model/enums/payments'
import type { Markup } from '#screen/markup'
import type { Payment } from './payment'
import type { Terms } from './terms'

/** All that differs by what is paid to. */
interface Destination {
  title: string
  /** A line below it. */
  info?: string
  spoken: string
  icon: IconName
  feature: FeatureName
  /** The message where that is switched off. */
  unavailable: 'M541' | 'M236'
  /** What analytics calls the choice. */
  choice: string
  /** The route that leads on. */
  next(payment: Payment): string
  /** On the payment form. */
  summary(terms: Terms): Markup
  /** A single payment can wait for another day. */
  isDated: boolean
  button: string
  /** The content text above the receipt of a single payment. */
  done: 'BACT0256' | 'BACT0259'
}

/**
 * Leaves out isDated, so each kind that spreads it has to state its own: true for payees old and
 * new, false for PayM.
 */
const toOthers = { feature: 'PayNewOrExisting', unavailable: 'M541', button: 'Make payment', done: 'BACT0256' } as const
const toOwn = {
  feature: 'MakePaymentOrTransfer',
  unavailable: 'M236',
  button: 'Make transfer',
  done: 'BACT0259',
  isDated: false,
} as const

/** Says before the row what a tap does. */
const chosen = { label: 'To', extraScreenReaderText: 'Edit.' }

/**
 * The shared part is spread first in each entry, so a field written below it would win.
 */
export const destinations: Record<PayeeType, Destination> = {
  [PayeeType.ExistingPayee]: {
    ...toOthers,
    title: "Someone you've paid before",
    spoken: "Pay a person or organisation I've paid before",
    icon: 'people',
    choice: "someone you've paid before",
    // Three kinds share the selectPayee route and differ only in the last segment, which is the
    // value of the kind.
    next: () => `payormovemoney/selectPayee/${PayeeType.ExistingPayee}`,
    // The terms must have been made for this same kind. The assertion is gone at run time, so
    // terms with an account or a contact instead would pass undefined on.
    summary: ({ payee }) => PaymentMandateSummaryWithEditButWithoutReference({ ...chosen, account: payee! }),
    isDated: true,
  },
  [PayeeType.QuillmarshAccount]: {
    ...toOwn,
    title: 'One of your Quillmarsh accounts',
    spoken: 'Pay to one of my quillmarsh accounts',
    icon: 'transfer',
    choice: 'one of your quillmarsh accounts',
    next: () => `payormovemoney/selectPayee/${PayeeType.QuillmarshAccount}`,
    summary: ({ account }) => PaymentAccountSummaryWithEdit({ ...chosen, account: account! }),
  },
  [PayeeType.NewPayee]: {
    ...toOthers,
    title: 'A new person or company',
    spoken: 'Pay a new person or organisation',
    icon: 'person_plus',
    choice: 'a new person or company',
    next: () => 'payormovemoney/paymentPurpose',
    summary: ({ payee }) => PaymentMandateSummaryWithEdit({ ...chosen, account: payee! }),
    isDated: true,
  },
  [PayeeType.PayM]: {
    ...toOthers,
    title: 'Pay a UK mobile number',
    info: "We're removing this service soon",
    spoken: 'Pay someone using their mobile number and PayM',
    icon: 'mobile',
    choice: 'pay a uk mobile number',
    // The one route that needs the payment itself: source index 3 and id 7 give
    // paym/getContact/3/7.
    next: ({ from, id }) => `paym/getContact/${from.AccountIndex}/${id}`,
    summary: ({ contact }) => PaymSummaryWithEdit({ ...chosen, account: contact! }),
    isDated: false,
  },
  [PayeeType.NominatedAccount]: {
    ...toOwn,
    title: 'Your nominated account',
    spoken: 'Transfer funds to a nominated or Switched account',
    icon: 'profile_2',
    choice: 'a nominated or linked account',
    next: () => `payormovemoney/selectPayee/${PayeeType.NominatedAccount}`,
    // Name comes after the spread, so the name from the terms replaces the payee's own. The payee
    // is copied, not changed.
    summary: ({ payee, name }) => PaymentNominatedSummaryWithEdit({ ...chosen, account: { ...payee!, Name: name } }),
  },
}
