/*
 * Runs the managing of payees: list, details, deletion. Regular and single payees come from
 * different calls, so a table keyed by the lower-case type holds how each is loaded, cancelled and
 * decided on, and the rest of the code looks its kind up there. A tap in the list leads by route
 * to the details, whose view model then carries id and type on to the deletion. The details and
 * deletion steps both need the account to have been set already.
 */
import { Reports } from '#analytics/reports'
import { Payees } from '#api/payments/payees'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import type { PaymentResult } from '#model/payments/payment'
import { payeesByName } from '#rules/payments'
import { ByAccountJourney, type Decision } from '../by-account-journey'
import { PayeesDetails } from './payee-details'
import { type ListedPayee, ViewPayees } from './payee-list'

const PROCESS = 'delete payee'

interface Kind {
  load: (accountIndex: number, payeeId: string) => Promise<Omit<ListedPayee, 'regularPayeeBadge'>>
  cancel: (accountIndex: number, payeeId: string) => Promise<PaymentResult>
  decision: Decision
}

/** Payees of standing orders, and those who are paid now and then. */
const kinds: Readonly<Record<string, Kind>> = {
  regular: {
    load: async (...payee) => (await Payees.getRegularMandateDetails(...payee)).data,
    cancel: Payees.cancelRegularMandate,
    decision: Payees.decideOnRegular,
  },
  single: {
    // Single payees name their fields differently, so they are renamed to the shape that regular
    // ones already have.
    load: async (...payee) => asListed((await Payees.getSingleMandateDetails(...payee)).data),
    cancel: Payees.cancelSingleMandate,
    decision: Payees.decideOnSingle,
  },
}

/**
 * Adds the list's names beside the original ones; Id, Name and ReferenceNumber stay on the object.
 */
const asListed = <P extends { Id: string; Name: string; ReferenceNumber: string }>(payee: P) => ({
  ...payee,
  PayeeId: payee.Id,
  PayeeName: payee.Name,
  Reference: payee.ReferenceNumber,
})

/** Shows members whom they can pay from an account, and lets them delete who isn't paid any more. */
export class PayeesController extends ByAccountJourney {
  static override readonly fullName = 'Quillmarsh.controller.Payments.PayeesController'

  override routes() {
    return { getPayees: () => this.showPayees(''), 'getPayees/:accountId': this.showPayees }
  }

  override steps() {
    return { 'getPayeeDetails/:type/:id': this.showPayeesDetails }
  }

  override listeners(): void {
    this.follows(ViewPayees, { changeAccount: this.changeAccount })
    this.hears(ViewPayees, { openPayee })
    this.hears(PayeesDetails, { deletePayee: this.deletePayee })
  }

  /**
   * Leaving also ends the report of a deletion the member began but didn't finish.
   */
  override onLeave(...way: Parameters<ByAccountJourney['onLeave']>): void {
    super.onLeave(...way)
    Reports.cancelProcess(PROCESS)
  }

  showPayees(accountIndex: string): Promise<void> {
    return this.list(accountIndex, {
      screen: ViewPayees,
      restricted: {
        code: 'M468',
        title: 'Manage Payees',
        pageName: 'Payments.ManagePayees.ViewPayees.ServiceRestricted',
      },
      load: async ({ AccountIndex }) => ({ payees: await loadPayees(AccountIndex) }),
    })
  }

  /**
   * The type must be a key of kinds, which openPayee checks before it redirects here. The type
   * stored in the view model is this same route value, so deletePayee can look it up again.
   */
  async showPayeesDetails(type: string, id: string): Promise<void> {
    const payee = await onThisRoute(kinds[type]!.load(this.account!.AccountIndex, id))
    const { PayeeName: Name, SortCode, AccountNumber, Description, Reference } = payee
    this.show(PayeesDetails, { PayeeId: id, PayeeType: type, Name, SortCode, AccountNumber, Description, Reference })
  }

  /** Deletes the payee on view, once the member has said so twice. */
  deletePayee({ viewModel }: InstanceType<typeof PayeesDetails>): void {
    // Payee and account are read before the dialog opens, so what is deleted is what was on view
    // at the tap.
    const { PayeeId, PayeeType } = viewModel.values
    const { cancel, decision } = kinds[PayeeType]!
    const { AccountIndex } = this.account!
    Reports.startProcess(PROCESS, { 'tpx.qmx_servicing.qmx_manage_payees': 'payee deletion confirmation' })
    showMessage('M345', {
      secondaryAfterCallback: () => Reports.cancelProcess(PROCESS),
      // The cancelling call is made inside this callback, so nothing is sent unless the member
      // takes the primary choice.
      primaryAfterCallback: () =>
        this.fulfil({
          process: PROCESS,
          call: cancel(AccountIndex, PayeeId),
          decision,
          isDone: () => {
            Reports.completeProcess(PROCESS, 'success')
            this.showEnded(PROCESS)
          },
        }),
    })
  }
}

/** One of a kind that this version doesn't know stays a line of the list. */
function openPayee(id: string, type: string): void {
  // Looks at own keys only, so a type such as "constructor" doesn't pass as a kind. The id is
  // encoded to stay one segment of the route: "a/b" becomes "a%2Fb".
  if (Object.hasOwn(kinds, type)) Navigation.redirectTo(`getPayeeDetails/${type}/${encodeURIComponent(id)}`)
}

/**
 * No answer at all, or one without either list, counts as no payees and yields an empty list
 * rather than an error. Both kinds are merged before payeesByName, so they are arranged together
 * and not one group after the other. Only an exact "Regular" gets the badge.
 */
async function loadPayees(accountIndex: number): Promise<ListedPayee[]> {
  const { SinglePayees = [], RegularPayees = [] } = (await Payees.getAllMandates(accountIndex)) ?? {}
  return payeesByName([
    ...SinglePayees.map(({ data }) => ({ ...asListed(data), regularPayeeBadge: null })),
    ...RegularPayees.map(({ data }) => ({
      ...data,
      regularPayeeBadge: data.PayeeType === 'Regular' ? 'REGULAR PAYEE' : null,
    })),
  ])
}
