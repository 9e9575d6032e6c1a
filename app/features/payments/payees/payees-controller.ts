import { Reports } from '#analytics/reports'
import { Payees } from '#api/payments/payees'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import type { PaymentResult } from '#model/payments/payment'
import { payeesByName } from '#rules/payments'
import { ByAccountJourney, commandFor } from '../by-account-journey'
import { PayeesDetails } from './payee-details'
import { type ListedPayee, ViewPayees } from './payee-list'

const PROCESS = 'delete payee'

interface Kind {
  load: (accountIndex: number, payeeId: string) => Promise<Omit<ListedPayee, 'RegularPayeeBadge'>>
  cancel: (accountIndex: number, payeeId: string) => Promise<PaymentResult>
  decide: (command: number) => Promise<PaymentResult>
}

/** Payees of standing orders, and those who are paid now and then. */
const kinds: Readonly<Record<string, Kind>> = {
  regular: {
    load: async (...payee) => (await Payees.getRegularMandateDetails(...payee)).data,
    cancel: Payees.cancelRegularMandate,
    decide: Payees.softRejectCancelRegular,
  },
  single: {
    load: async (...payee) => asListed((await Payees.getSingleMandateDetails(...payee)).data),
    cancel: Payees.cancelSingleMandate,
    decide: Payees.softRejectCancelSingle,
  },
}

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
    this.follows(ViewPayees, { accountSelection: this.changeAccount })
    this.hears(ViewPayees, {
      payeeSelected: (id, type) => Navigation.redirectTo(`getPayeeDetails/${type}/${encodeURIComponent(id)}`),
    })
    this.hears(PayeesDetails, { onCancelPayeeTap: this.onCancelPayeeTap })
  }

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

  async showPayeesDetails(type: string, id: string): Promise<void> {
    const kind = kinds[type]
    if (!kind) throw new Error('Unexpected payee type')
    const payee = await onThisRoute(kind.load(this.account!.AccountIndex, id))
    const { PayeeName: Name, SortCode, AccountNumber, Description, Reference } = payee
    this.show(PayeesDetails, { PayeeId: id, PayeeType: type, Name, SortCode, AccountNumber, Description, Reference })
  }

  /** Deletes the payee on view, once the member has said so twice. */
  onCancelPayeeTap({ viewModel }: InstanceType<typeof PayeesDetails>): void {
    const { PayeeId, PayeeType } = viewModel.values
    const { cancel, decide } = kinds[PayeeType]!
    const { AccountIndex } = this.account!
    Reports.startProcess(PROCESS, { 'tpx.qmx_servicing.qmx_manage_payees': 'payee deletion confirmation' })
    showMessage('M345', {
      secondaryAfterCallback: () => Reports.cancelProcess(PROCESS),
      primaryAfterCallback: () =>
        this.fulfil({
          process: PROCESS,
          call: cancel(AccountIndex, PayeeId),
          decide: (goOn) => decide(commandFor(goOn)),
          isDone: () => {
            Reports.completeProcess(PROCESS, 'success')
            this.showEnded(PROCESS)
          },
        }),
    })
  }
}

async function loadPayees(accountIndex: number): Promise<ListedPayee[]> {
  const { SinglePayees = [], RegularPayees = [] } = (await Payees.getAllMandates(accountIndex)) ?? {}
  return payeesByName([
    ...SinglePayees.map(({ data }) => ({ ...asListed(data), RegularPayeeBadge: null })),
    ...RegularPayees.map(({ data }) => ({
      ...data,
      RegularPayeeBadge: data.PayeeType === 'Regular' ? 'REGULAR PAYEE' : null,
    })),
  ])
}
