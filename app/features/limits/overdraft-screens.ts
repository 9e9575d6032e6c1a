/*
 * Declares the screens for changing an arranged overdraft, both for raising it and for reducing
 * it. Most are built by handing a name, wording and questions to a shared builder, so little
 * beyond wording and conditions is decided here. Wording that depends on the member is a function
 * of the screen's model, which lets one definition serve single and joint holders, students and
 * new applicants. Buttons only name an event or a handler. The check before a reduction is the one
 * screen with a view model of its own here.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { MessageBox } from '#ccl/component/content/message-box'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Table } from '#ccl/component/list/row-group'
import { joined } from '#ccl/markup/row'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { fill } from '#messages/entry'
import type { OverdraftEligibilityModel } from '#model/accounts/overdraft'
import { twoColumns } from '#rows/table'
import { number } from '#screen/fields'
import { html } from '#screen/markup'
import { ApplicantViewModel, isFirst, isJoint } from './applicant'
import { beforeYouApply } from './before-you-apply'
import { checkYourDetails } from './check-your-details'
import { CreditInformationViewController, CreditInformationViewModel, creditInformation } from './credit-information'
import { incomeDetails } from './income-details'
import { landing } from './landing'
import { monthlyOutgoings } from './monthly-outgoings'
import { limitRow, newLimit } from './new-limit'
import { offer } from './offer'
import { changed, declined } from './results'
import { back, cancelButton } from './titlebars'

type Values = ApplicantViewModel['$values']

/** The first holder is spoken to, and the second one spoken of. */
const byHolder = (first: string, second: string) => (m: Values) => (isFirst(m) ? first : second)

/** On a joint account it says whose answers they are. */
const headingOf = (subject: string, own: string) => (m: Values) => {
  // For the subject "monthly outgoings", a single holder gets the `own` heading as it stands. On a
  // joint account a first name of Ann gives "Ann's monthly outgoings".
  if (!isJoint(m)) return own
  // A joint account is expected to have its applicant set, and reading the name throws without
  // one.
  const { firstName } = m.applicant!
  if (firstName) return `${firstName}'s ${subject}`
  // With the name missing or empty, the first holder gets `own`, and the second becomes "The other
  // account holder's monthly outgoings".
  return isFirst(m) ? own : `The other account holder's ${subject}`
}

type Step = { step: number | null }
/**
 * A step of 50 gives "Enter an amount in multiples of £50" with no full stop, so it also works as
 * a short hint. The one for increments brings its own full stop.
 */
const inMultiples = ({ step }: Step) => `Enter an amount in multiples of £${step}`
const inIncrements = ({ step }: Step) => `Enter an amount in increments of £${step}.`

/**
 * Used both on the landing screen and on the declined one, so that a refusal reads the same in
 * both places.
 */
const CANT_INCREASE = "Sorry, you can't increase your overdraft limit"

export const Landing = landing<OverdraftEligibilityModel>({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.ChangeOverdraftLimit',
  title: 'Change overdraft limit',
  caption: 'Your current overdraft limit is:',
  // The button to apply needs both the eligibility and the feature. Otherwise the member gets a
  // heading that says why not, other content and no button.
  increase: (eligibility) =>
    eligibility.EligibleToIncreaseOverdraft && eligibility.IsManageOverdraftFeatureAvailable
      ? { heading: 'Increase your arranged overdraft', text: content('BACT1058'), button: 'Apply for increase' }
      : { heading: whyNot(eligibility), text: content('BACT1076') },
  // Either eligibility is enough for this offer, because `canChange` accepts both. It is null when
  // nothing can be changed.
  decrease: (eligibility) =>
    canChange(eligibility)
      ? { heading: 'Reduce your arranged overdraft', text: content('BACT1059'), button: 'Reduce your overdraft' }
      : null,
})

/**
 * The feature has to be available whatever the member is eligible for. This constant is defined
 * after `Landing` uses it, so the functions given to `landing` may run only once the whole module
 * has loaded.
 */
const canChange = (eligibility: OverdraftEligibilityModel) =>
  eligibility.IsManageOverdraftFeatureAvailable &&
  (eligibility.EligibleToIncreaseOverdraft || eligibility.EligibleToDecreaseOverdraft)

/**
 * Called only when an increase has been turned down, and the tests here build on that.
 */
function whyNot(eligibility: OverdraftEligibilityModel): string {
  // With the feature available and an increase already ruled out, `canChange` can be true only
  // through the eligibility to decrease. So the member is told just that an increase isn't
  // possible, while the offer to reduce still stands.
  if (canChange(eligibility)) return CANT_INCREASE
  // What is left is a member with the feature but neither eligibility, who gets the first text, or
  // one without the feature, who gets the second.
  return eligibility.IsManageOverdraftFeatureAvailable
    ? "You can't make changes to your arranged overdraft right now"
    : "You can't change your arranged overdraft limit right now"
}

export const BeforeYouApply = beforeYouApply({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.BeforeYouApply',
  texts: {
    // Students and new applicants apply for an overdraft, and anybody else increases the one they
    // have.
    title: (m) => (m.isStudent || m.isNew ? 'Apply for an arranged overdraft' : 'Increase your overdraft limit'),
    heading: 'Before you apply',
    // Being a student is tested first, so a student who is also new gets BACT1074 and not
    // BACT1072. The details below follow the same order and have to stay in step with it.
    intro: (m) => (m.isStudent ? 'BACT1074' : m.isNew ? 'BACT1072' : 'BACT1060'),
    details: (m) => (m.isStudent ? 'BACT1075' : m.isNew ? 'BACT1073' : 'BACT1061'),
    warning: null,
    // A new student falls under the student wording here too, and gets "Apply Now".
    button: (m) => (m.isNew && !m.isStudent ? 'Apply for overdraft' : 'Apply Now'),
  },
})

export const IncomeDetails = incomeDetails({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.IncomeDetails',
  texts: {
    title: 'Increase your Overdraft',
    heading: headingOf('employment and income', 'Your employment and income'),
    intro: byHolder(
      'It’s important that your details are correct and up to date. We’ll use this to check how much you could increase your arranged overdraft by.',
      'It’s important that these details are correct and up to date. We’ll use this to check how much your arranged overdraft could increase by.',
    ),
    name: byHolder('Your name', 'Name'),
    address: 'Your address',
    // Both slots of the message take the same word: "your" for the first holder and "the" for the
    // second.
    isNoDecrease: (m) => {
      const whose = isFirst(m) ? 'your' : 'the'
      return fill('BAMSG0776', { 0: whose, 1: whose })
    },
  },
  questions: {
    beforeTaxIncome: {
      label: 'Annual income (before tax)',
      hint: byHolder(
        'You can include any income from private or government pensions, disability pensions, lodgers, and court-ordered child maintenance.',
        'Include any income from private or government pensions, disability pensions, lodgers, and court-ordered child maintenance.',
      ),
    },
    incomeChange: {
      label: byHolder(
        'Is your income likely to go down in the next 2 years?',
        'Is this income likely to go down in the next 2 years?',
      ),
    },
    newIncome: {
      label: byHolder('What will your new income be? (before tax)', 'What will the new income be? (before tax)'),
    },
    selectedEmploymentStatusIndex: { label: 'Employment status' },
    selectedMaritalStatusIndex: { label: 'Marital status' },
    selectedResidentialStatusIndex: { label: 'Residential status' },
    noOfDependents: {
      // The space after the partner's name belongs to the optional part, which keeps the spacing
      // right either way. With a partner called Sam it reads "depend on you and Sam financially?",
      // and for a single holder "depend on you financially?".
      label: (m) => `How many people depend on you ${isJoint(m) ? `and ${m.applicant!.partner} ` : ''}financially?`,
      hint: 'For example, a child who relies on you for financial support.',
    },
  },
})

export const MonthlyOutgoings = monthlyOutgoings({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.MonthlyOutgoings',
  texts: {
    title: 'Increase your overdraft',
    heading: headingOf('monthly outgoings', 'Your Monthly outgoings'),
    intro: byHolder(
      'Let us know how much you pay towards these expenses each month.',
      'Let us know how much they pay towards these expenses each month.',
    ),
  },
  questions: {
    mortgageOrRent: {
      label: 'Mortgage or rent',
      hint: byHolder(
        'Enter just your share or put £0 if you don’t have a mortgage or pay rent.',
        'Enter just their share or put £0 if they don’t have a mortgage or pay rent.',
      ),
    },
    monthlyPayments: {
      label: 'Do you make any of the following Monthly payments?',
      // The list repeats the labels of the four questions that follow the limit on mortgage or
      // rent, so a change to one of those labels has to be made here as well.
      hint: () => html`
        <ul>
          <li>Property service charges or ground rents</li>
          <li>Childcare costs and school fees</li>
          <li>Maintenance to support a previous partner or children</li>
          <li>Student loan repayments</li>
        </ul>`,
      played: null,
    },
    propertyCharge: { label: 'Property service charges or ground rents' },
    childcareCost: { label: 'Childcare costs and school fees' },
    previousFamilySupport: { label: 'Maintenance to support a previous partner or children' },
    studentLoan: { label: 'Student loan repayments' },
    limit: {
      // The optional word brings its own space again: "are you both looking for?" on a joint
      // account, "are you looking for?" otherwise.
      label: (m) => `What arranged overdraft are you ${isJoint(m) ? 'both ' : ''}looking for?`,
      hint: "This helps us understand your needs and lend responsibly. You'll be able to adjust your limit later.",
      // Adds the full stop that `inMultiples` leaves out.
      note: (m) => `${inMultiples(m)}.`,
    },
  },
})

export const CheckYourDetails = checkYourDetails({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.CheckYourDetails',
  texts: {
    title: 'Increase your overdraft',
    heading: 'Check your details',
    intro: 'BACT1062',
    name: null,
    address: null,
  },
})

/** The first holder of a joint account has answered everything. Now it is the other one's turn. */
export const ContinueWithOtherApplicant = noticeScreen({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.ContinueWithOtherApplicant',
  model: ApplicantViewModel,
  controller: forwards(['goBack']),
  titlebar: { title: 'Increase your overdraft', leftBtn: back },
  icon: 'people',
  // For Ann, whose partner is Sam, this reads "Thanks Ann. Next we'll need to ask you about Sam's
  // details."
  heading: ({ applicant }) =>
    `${joined(' ', 'Thanks', applicant?.firstName)}. Next we'll need to ask you about ${applicant?.partner}'s details.`,
  text: ({ applicant }) =>
    `Please make sure that ${applicant?.partner} is happy for you to increase this overdraft and provide their details.`,
  buttons: [{ text: 'Continue', event: 'goOn' }],
})

/** Students and graduates are asked for nothing else. */
export const StudentIncrease = newLimit({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.StudentIncreaseOverdraftLimit',
  texts: {
    title: 'Increase overdraft',
    heading: "Let's get an idea of the arranged overdraft you're looking for",
    intro: "This helps us understand your needs and lend responsibly. You'll be able to adjust your limit later.",
  },
  question: { label: 'What arranged overdraft are you looking for?', note: inIncrements },
})

export const Offer = offer({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.OverdraftLimitConfirm',
  title: 'New overdraft limit',
  // Soft declined means that an increase is possible, though not the one asked for. The heading,
  // the text and what the member needs to know all turn on this one flag, so they can't contradict
  // each other.
  heading: (m) =>
    m.isSoftDeclined
      ? 'We can increase your arranged overdraft – but not for the amount you asked for'
      : 'Great news – we can increase your arranged overdraft',
  // When the full amount is granted this yields false instead of a string, as there is nothing to
  // explain.
  text: (m) =>
    m.isSoftDeclined &&
    'We know this may be disappointing, but we made this decision having considered your circumstances.',
  question: { label: 'Choose your new overdraft limit', hint: inMultiples },
  texts: {
    // Only the soft decline takes its list from the content service. The other one is written out
    // here.
    toKnow: (m) =>
      m.isSoftDeclined
        ? content('BACT1063')
        : html`
            <strong>What you need to know</strong>
            <ul>
              <li>This was an automated decision.</li>
              <li>If you’ve chosen to go paperless for this account, the same will apply to your arranged overdraft. That means you’re happy for us to send you digital versions (in a text or PDF format) of documents, notices, and other messages. We may do this using the email address you’ve given us, or through the Internet Bank or Quillmarsh app (if you’re registered).</li>
            </ul>`,
    decision: null,
  },
  controller: CreditInformationViewController,
  items: creditInformation,
  // There is a label only once `pcciLink` has a value. `ReductionCheck` ties its own Confirm
  // button to the same condition.
  button: ({ pcciLink }) => pcciLink && 'Confirm',
})

/**
 * The heading and text given here are fallbacks: `declined` puts the service's own reasons in
 * their place when it has them. BACT1076 is also what the landing screen shows when no increase is
 * on offer.
 */
export const Declined = declined({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.DeclineScenarios',
  title: 'New overdraft limit',
  heading: CANT_INCREASE,
  text: 'BACT1076',
  button: 'Close',
})

export const Increased = changed({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.ChangeOverdraftLimitConfirmation',
  title: 'New overdraft limit confirmed',
  // The limit goes in without any formatting, so 1500 reads "£1500".
  heading: ({ limit }) => `We’ve increased your arranged overdraft to £${limit}`,
  text: 'BACT1065',
})

/**
 * Cancel on the left leaves the journey through `backToParent`, where the `back` button of the
 * check that follows goes one step back.
 */
export const Reduction = newLimit({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.DecreaseOverdraftLimit',
  leftBtn: cancelButton,
  texts: {
    title: 'Reduce arranged overdraft',
    heading: 'What would you like to reduce your overdraft to?',
    intro: "If you're looking to cancel your overdraft, just reduce it to £0",
  },
  question: { label: 'Reduce arranged overdraft to:', note: inIncrements },
  // Being a function, this creates the message and reads its content when the items are asked for,
  // not when the module loads.
  items: () => [MessageBox.create({ variant: 'orange', message: content('BACT1066') })],
})

/**
 * The rows are computed from the two amounts, so the table bound to them follows either one. A
 * current limit of 500 and a request for 200 give one row for each, the current one first.
 * `pcciLink` isn't declared here and comes from the base model.
 */
class ReductionCheckViewModel extends CreditInformationViewModel.with({ current: number(), limit: number() }).computed(
  'rows',
  ({ current, limit }) => [limitRow('Current limit:', current), limitRow('New requested limit:', limit)],
) {}

/** Repeats what the overdraft will be, before it is reduced. */
export const ReductionCheck = screen({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.DecreaseOverdraftPlayback',
  base: AutoScrollContainer,
  model: ReductionCheckViewModel,
  controller: forwards(['goBack'], { base: CreditInformationViewController }),
  titlebar: { title: 'Reduce arranged overdraft', leftBtn: back },
  // The credit information stands before the button in the same block, and Confirm stays hidden
  // while `pcciLink` is empty.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h1', html: 'Please confirm your new arranged overdraft' }),
        Table.create({ itemTpl: twoColumns, binder: { rowItems: '{rows}' } }),
        Actions.create({
          items: [
            ...creditInformation(),
            PrimaryButton.create({ titleText: 'Confirm', handler: 'confirm', binder: { hidden: '{!pcciLink}' } }),
          ],
        }),
      ],
    }),
  ],
})

export const Reduced = changed({
  name: 'Quillmarsh.view.Accounts.AmendOverdraftLimit.DecreaseOverdraftConfirmation',
  title: 'Overdraft confirmed',
  // Nothing here tests whether the limit is truthy, so a reduction to nothing still reads "£0".
  heading: ({ limit }) => `We've reduced your arranged overdraft limit to £${limit}`,
  text: 'BACT1067',
})
