/*
 * Leads a member through an application for a savings account. The route loads the product, the
 * eligibility and the accounts, and fills the form with them. Leaving the form opens the first
 * step of the road; each step shows a screen, whose goOn event redirects to the step after it, up
 * to the check, where submit sends the application. What is known on the way is kept in the form's
 * view model, and the marketing answers in a field of the controller. Both are filled anew when an
 * application begins, so the steps rely on the form having been loaded before.
 */
import { product } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { Applications } from '#api/products/applications'
import { Products } from '#api/products/products'
import { content } from '#framework/cms'
import { Feature } from '#framework/feature'
import { formatString } from '#framework/formatters/texts'
import { Navigation } from '#framework/navigation'
import { codeOf, type Failure, statusFailure } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { fill } from '#messages/entry'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import {
  type ApplicationDetailsModel,
  CheckJointHolderEligibilityModel,
  type ConfirmationModel,
} from '#model/products/savings-application'
import { isAnyRestricted } from '#rules/accounts'
import { taxYearOf } from '#rules/dates'
import { entryPatterns } from '#rules/input'
import { cleanMarkup } from '#screen/clean-markup'
import { html, type Markup } from '#screen/markup'
import { readRecord } from '#screen/record'
import { Journey } from '#shell/journey'
import { openUrlInNewWindow } from '#shell/links'
import { unknownOutcome } from '#shell/outcome'
import { answersOn, askFor, MarketingPreference } from '../shared/marketing-preference'
import { isRefusal, payOnce } from '../shared/pay-once'
import { ApplyForProduct } from './application-form'
import { applicationOf, incomes, isHelpToBuy, type NewAccount } from './application-questions'
import { isaPageFor } from './isa-pages'
import {
  CheckAndConfirm,
  Confirmation,
  FscsInfo,
  HelpToBuyDeclaration,
  IsaDeclaration,
  IsaTransferIn,
  openA,
  PersonalInformation,
  ProductTermsAndConditions,
} from './steps'
import { summaryOf } from './summary'

/**
 * Each name is a key of steps() in the controller and the last part of an address as well. The
 * satisfies clause there stops compiling when a name is added here without a handler.
 */
type Step =
  'marketingPreference' | 'fscs' | 'termsandconditions' | 'isadeclaration' | 'helptobuydeclaration' | 'checkandconfirm'

/** What follows on the form, in this order. */
export function stepsFor({ type, subTypeCode }: NewAccount, asksForPreferences: boolean): Step[] {
  const isIsa = type === 'CashIsa'
  // Each step stands beside the condition on which it is needed. A CashIsa with subtype 4800 that
  // doesn't ask for preferences gets fscs, termsandconditions, isadeclaration,
  // helptobuydeclaration and checkandconfirm.
  const steps: [Step, boolean][] = [
    ['marketingPreference', asksForPreferences],
    ['fscs', true],
    ['termsandconditions', true],
    ['isadeclaration', isIsa],
    ['helptobuydeclaration', isIsa && isHelpToBuy(subTypeCode)],
    ['checkandconfirm', true],
  ]
  // An empty array vanishes in flatMap and a name is put in as it stands, so the steps that are
  // left keep their order.
  return steps.flatMap(([step, isNeeded]) => (isNeeded ? step : []))
}

/** Opens a savings account for a member, from the first question to the account. */
export class OpenSavingsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Products.OpenSavingsProductController'
  override readonly feature = 'ViewProducts'
  override readonly routePrefix = 'products'
  override readonly showViewsInSubContainer = true

  /** How the society may tell the member about its offers, where they were asked. */
  private preferences: ApplicationDetailsModel['MarketingPreferences'] = null

  override routes() {
    return { 'applyforproduct/:productType/:productId': this.showApplyForProduct }
  }

  override steps() {
    return {
      marketingPreference: this.showMarketingPreferences,
      fscs: () => this.showWords(FscsInfo, html`${content('BACT0296')}${content('BACT0342')}`),
      termsandconditions: () =>
        this.showWords(ProductTermsAndConditions, cleanMarkup(this.form.holder?.TermsAndConditions)),
      isadeclaration: this.showIsaDeclaration,
      helptobuydeclaration: () => this.showWords(HelpToBuyDeclaration, content('BACT0387')),
      checkandconfirm: this.showProductCheckAndConfirm,
      // This one is no Step: it is opened from the check and has no place in the road, so goOn
      // doesn't lead to it.
      personalinformation: () => void this.show(PersonalInformation),
    } satisfies Record<Step | 'personalinformation', unknown>
  }

  /** An application that is over begins with a choice. */
  override get startRoute(): string {
    return 'savingsproductslist'
  }

  override listeners(): void {
    // This screen comes before the form and for a CashIsa alone. Going on from there shows the
    // form that has been filled already, without loading anything again.
    this.hears(IsaTransferIn, {
      transferIn: () => openUrlInNewWindow(isaPageFor(this.product.name)),
      goOn: () => void this.showForm(),
    })
    this.follows(ApplyForProduct, { choosePayer: this.checkHolder })
    this.hears(ApplyForProduct, { goOn: this.leaveForm })
    this.hears(MarketingPreference, {
      goOn: (view) => {
        // The answers are taken from the view now because submit needs them several screens later.
        this.preferences = answersOn(view)
        this.goOn('marketingPreference')
      },
    })
    this.hears(FscsInfo, { goOn: () => this.goOn('fscs') })
    this.hears(ProductTermsAndConditions, { goOn: () => this.goOn('termsandconditions') })
    this.hears(IsaDeclaration, { goOn: () => this.goOn('isadeclaration') })
    this.hears(HelpToBuyDeclaration, { goOn: () => this.goOn('helptobuydeclaration') })
    this.hears(CheckAndConfirm, {
      showPersonalInformation: () => Navigation.redirectTo('products/personalinformation'),
      submit: this.submit,
      restart: () => {
        // The same address as at the beginning, so everything is loaded again. The old application
        // can still be sent if that fails.
        const { type, id } = this.product
        Navigation.redirectTo(`products/applyforproduct/${type}/${id}`, { clearHistory: 'controller' })
      },
    })
    this.hears(Confirmation, {
      viewAccounts: () => Navigation.redirectTo('accountlist'),
      leave: () => this.leave(),
    })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    // The answers live in the controller and not in a view, so they are emptied by hand.
    this.preferences = null
  }

  /** The form keeps what is known of the application, until the member leaves. */
  private get form() {
    return this.getView(ApplyForProduct).viewModel.values
  }

  /**
   * May be read only after showApplyForProduct has set the data, since the exclamation mark checks
   * nothing at run time.
   */
  private get product(): NewAccount {
    return this.form.product!
  }

  // The form

  /**
   * Until all has come, an application that was begun before stays. The accounts are loaded first: once the service is asked
   * about eligibility, it forgets who was to pay in there.
   */
  async showApplyForProduct(productType: string, productId: string): Promise<void> {
    const [products] = await onThisRoute(Promise.all([Products.getSavingsProducts(productType), Accounts.getAll()]))
    // The id comes from the address as text: "7" finds the product with Id 7. Text that is no
    // number becomes NaN, which equals no Id, and so ends in the failure below.
    const found = products.find(({ Id }) => Id === Number.parseInt(productId, 10))
    if (!found?.ProductName) throw statusFailure('TechnicalProblem')
    const eligibility = await onThisRoute(Applications.checkEligibility(productType, found.Id))
    const { FundingAccounts, InterestPaidAccounts } = eligibility
    // Two lists of indexes go in and two lists of accounts come out, in the same order. The
    // compiler doesn't know the length of a mapped array, hence the exclamation marks below.
    const [fromAccounts, interestAccounts] = await onThisRoute(
      Promise.all([FundingAccounts, InterestPaidAccounts].map(loadAccounts)),
    )
    // Nothing is awaited from here on, so the old application gives way to the new one in one go.
    // A failure further up leaves it as it was.
    this.endScreens()
    this.preferences = null
    this.getView(ApplyForProduct).viewModel.setData({
      product: { id: found.Id, name: found.ProductName, type: productType, subTypeCode: found.SubTypeCode },
      eligibility,
      fromAccounts: fromAccounts!,
      interestAccounts: interestAccounts!,
      // What wouldn't be taken now is asked for again.
      customerEmailAddress: inForm(eligibility.CustomerEmailAddress, entryPatterns.email),
      nationalInsuranceNumber: inForm(eligibility.NationalInsuranceNumber, entryPatterns.nationalInsurance),
    })
    // An ISA may be transferred in from elsewhere, so that is asked first and the form waits for
    // goOn.
    if (productType === 'CashIsa') this.showStep(IsaTransferIn, { productName: found.ProductName })
    else this.showForm([productType])
  }

  private showForm(subState?: readonly string[]): void {
    const pageName = isAnyRestricted(this.form.fromAccounts) ? 'Products.ApplyForProduct.ServiceRestricted' : null
    this.show(ApplyForProduct, {}, { pageName, subState, report: this.report })
  }

  private get report() {
    return product('savings', this.product.name, this.product.type)
  }

  /** Only what is said of the account that is chosen now counts. */
  private async checkHolder(account: AccountModel, { viewModel }: InstanceType<typeof ApplyForProduct>): Promise<void> {
    // Asked again after the answer has come, as the member may have chosen another account
    // meanwhile. If A is chosen and then B, the late answer for A finds B in fromAccount and is
    // dropped. Accounts are compared as objects, not by their index.
    const isChosen = () => viewModel.values.fromAccount === account
    try {
      const holder = await onThisRoute(holderOf(account))
      if (isChosen()) viewModel.applyData(holder)
    } catch (error) {
      // A failure for an account that is no longer chosen concerns nobody, so it ends here and
      // leaves the newer choice alone.
      if (!isChosen()) return
      // What was entered for this account goes with it, so that the member has to choose again.
      // The error is thrown on, for the member still has to hear of it.
      viewModel.applyData({ fromAccount: null, closes: null, amount: null, interestAccount: null })
      throw error
    }
  }

  private leaveForm(): void {
    const { savingAmount, savingsIncomeIndex } = this.form.answers
    // Null means there is no answer. The source is an index, where 0 is the first entry of the
    // incomes, so a plain truth test would lose it.
    if (savingAmount !== null) reportTarget('amount', savingAmount)
    if (savingsIncomeIndex !== null) reportTarget('source', incomes[savingsIncomeIndex]![1])
    // There is a first step in any case, since fscs is needed for all products.
    this.open(this.road[0]!)
  }

  // The steps after it

  private get road(): Step[] {
    // The road is worked out on each reading, so it can't fall out of step with the form. Without
    // an eligibility or its preferences the flag is undefined, and the question is left out.
    const { IsEligibleForConsentCapture } = this.form.eligibility?.MarketingPreferences ?? {}
    return stepsFor(this.product, Feature.isEnabled('MarketingPreference') && Boolean(IsEligibleForConsentCapture))
  }

  private goOn(from: Step): void {
    // For an InstantAccess account without preferences, fscs is at 0 and leads to
    // termsandconditions at 1. The step given must be in the road and not its last;
    // checkandconfirm ends in submit instead.
    this.open(this.road[this.road.indexOf(from) + 1]!)
  }

  private open(step: Step): void {
    // From there Back leads to the form. From all others it leads out of the journey, to the product.
    const options = step === 'marketingPreference' ? {} : ({ clearHistory: 'controller' } as const)
    // The address is the prefix and the name of the step, such as products/fscs.
    Navigation.redirectTo([this.routePrefix, step].join('/'), options)
  }

  private showStep<V extends View>(screen: ScreenClass<V>, data: Partial<V['viewModel']['$data']>, pageName?: string) {
    // Spreading an undefined pageName adds nothing, so the option is then absent and not merely
    // empty.
    this.show(screen, data, { report: this.report, subState: [this.product.type], ...(pageName && { pageName }) })
  }

  private showMarketingPreferences(): void {
    // The road has this step only if the eligibility brought preferences, which is why they are
    // taken for granted here.
    const preferences = this.form.eligibility!.MarketingPreferences
    const title = openA(this.product.name)
    this.showStep(
      MarketingPreference,
      { ...askFor(preferences, 'missing'), title },
      'Products.Savings.MarketingPreference',
    )
  }

  private showWords(screen: typeof FscsInfo, words: ReturnType<typeof content>): void {
    this.showStep(screen, { productName: this.product.name, words })
  }

  private showIsaDeclaration(): void {
    // The time of the society's last answer decides the tax year, so a wrong clock on the phone
    // doesn't put the wrong years into the declaration. The phone's own time serves only where
    // there has been no answer.
    const [CurrentTaxYear, NextTaxYear] = taxYearOf(session.getLastServerResponseTimestamp() ?? new Date())
    this.showWords(IsaDeclaration, fill('BACT0386', { CurrentTaxYear, NextTaxYear }))
  }

  private showProductCheckAndConfirm(): void {
    this.showStep(CheckAndConfirm, {
      productName: this.product.name,
      closeFundingAccount: this.form.closesAccount,
      played: summaryOf(this.form),
      hasPreferences: Feature.isEnabled('MarketingPreference'),
    })
  }

  // The end

  async submit(): Promise<void> {
    // Built afresh from the form on each call, also when the member insists after a soft
    // rejection.
    const application = applicationOf(this.form, this.preferences)
    const { fromAccount, product } = this.form
    const payment = { from: fromAccount!.AccountNumber, to: product!.id, amount: application.InvestmentAmount }
    // An answer is clear if it has no code or if its code is a refusal. Any other code leaves open
    // whether the account exists, and showRejection then throws an unknown outcome.
    const isClear = ({ ErrorMessageCode: code }: ConfirmationModel) => !code || isRefusal(code)
    const outcome = await this.sends(payOnce(payment, () => Applications.apply(application), isClear))
    if ('refused' in outcome) throw outcome.failure
    const { ErrorMessageCode, ConfirmationEmailSent, CloseFundingAccountSuccessful } = outcome.answer
    // An answer that arrives can still be a rejection, so its code is looked at before anything is
    // confirmed.
    if (ErrorMessageCode) return this.showRejection(ErrorMessageCode, outcome.answer)
    // The value of closed has three meanings: null when no account was to be closed, otherwise
    // whether the closing succeeded. The new account may be open while the old one isn't closed.
    this.showStep(Confirmation, {
      productName: this.product.name,
      emailSent: ConfirmationEmailSent,
      closed: this.form.closesAccount ? CloseFundingAccountSuccessful : null,
      hasPreferences: Feature.isEnabled('MarketingPreference'),
    })
  }

  private showRejection(code: string, { Result, RemainingWithdrawals }: ConfirmationModel): void {
    if (!isRefusal(code)) throw unknownOutcome()
    const message = getMessage<string>(code)
    const { config } = message
    // The number takes the place of {0}: 3 turns "{0} withdrawals are left" into "3 withdrawals
    // are left". A 0 is written as well, since only null and undefined become an empty text.
    config.text = formatString(config.text as Markup, [RemainingWithdrawals ?? ''])
    // The member may insist only where the society says so.
    if (Result === 'SoftReject') return showMessage(message, { primaryAfterCallback: () => this.submit() })
    // The primary button is the one for insisting, which isn't possible here. It goes only where a
    // secondary button remains, so that the message can still be closed.
    if (config.secondaryButton) config.primaryButton = null
    showMessage(message)
  }
}

/** Who pays in, with the terms that they will agree to. Of several holders, only this one gets the new account. */
async function holderOf({ AccountIndex }: AccountModel) {
  let isForOneHolder = false
  const holder = await Applications.checkJointHolderEligibility(AccountIndex).catch((failure: Failure) => {
    // With M110 the failure itself carries the holder's record, so it is read like a normal answer
    // and marked as being for one holder. All other failures go on to checkHolder.
    if (codeOf(failure) !== 'M110') throw failure
    isForOneHolder = true
    return readRecord(CheckJointHolderEligibilityModel, failure.responseData)
  })
  // Holds for both ways of getting the record. The throw makes checkHolder take back the choice,
  // so nobody reaches a page of terms that is empty.
  if (!holder.TermsAndConditions) throw statusFailure('TechnicalProblem')
  return { holder, isForOneHolder }
}

/**
 * Null, an empty text and one that doesn't match all become null, which the form takes as not yet
 * answered.
 */
const inForm = (entry: string | null, form: RegExp) => (entry && form.test(entry) ? entry : null)

/** None is an answer as well. */
const loadAccounts = (indexes: readonly number[] | null): Promise<AccountModel[]> =>
  indexes?.length ? Accounts.getByIds([...indexes]) : Promise.resolve([])

/**
 * The last part of the key follows from what is reported, so "amount" is sent as
 * tpx.qmx_application.savings_target.amount.
 */
function reportTarget(what: 'amount' | 'source', value: string | number): void {
  const { EditableRow } = Reports.sourceComponent
  Reports.trackAction(EditableRow, {
    'tpx.qmx_user_action.qmx_component_name': EditableRow,
    [`tpx.qmx_application.savings_target.${what}`]: value,
  })
}
