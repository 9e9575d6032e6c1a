/*
 * Gives the shared screen builders the names, wordings and questions of the credit card journey,
 * one exported screen for each step. The credit card controller takes the whole module as its
 * `screens`, so the limit controller finds a screen by its export name. That controller's
 * `Screens` type is derived from these exports too, so adding or renaming one changes what each of
 * its subclasses has to supply. Wordings that depend on the state are functions of the view model,
 * the others are constants.
 */
import { Html } from '#ccl/component/content/html'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { content } from '#framework/cms'
import { forwards } from '#framework/view-controller'
import { fill } from '#messages/entry'
import type { CreditLimitIncreaseEligibilityModel } from '#model/accounts/credit-limit'
import { cleanMarkup } from '#screen/clean-markup'
import { html } from '#screen/markup'
import { beforeYouApply } from './before-you-apply'
import { checkYourDetails } from './check-your-details'
import { incomeDetails } from './income-details'
import { landing } from './landing'
import { monthlyOutgoings } from './monthly-outgoings'
import { newLimit } from './new-limit'
import { offer } from './offer'
import { changed, declined } from './results'

export const Landing = landing<CreditLimitIncreaseEligibilityModel>({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.ChangeCreditLimit',
  title: 'Change your credit card limit',
  caption: 'BACT1021',
  // An eligible member of an available feature gets BACT1022, BACT1023 and the button. One who
  // isn't eligible reads the service's reasons instead, and has no button. Where the feature isn't
  // available the reasons are passed over and the text is BACT1040.
  increase: (eligibility) => {
    const { IsIncreaseCreditLimitFeatureAvailable: isAvailable, IsEligibleForCreditLimitIncrease } = eligibility
    // Heading and text are judged one by one: a reason with a header but no text is shown above
    // BACT1023. The service's reason is markup from outside the content catalogue, so it goes
    // through `cleanMarkup` first.
    const says = (reason: string, otherwise: string) =>
      isAvailable && !IsEligibleForCreditLimitIncrease && reason ? cleanMarkup(reason) : content(otherwise)
    // `button` is false for a member who isn't eligible, which hides the button and leaves the
    // panel with its explanation.
    return {
      heading: says(eligibility.DeclineReasonHeader, 'BACT1022'),
      text: says(eligibility.DeclineReasonText, isAvailable ? 'BACT1023' : 'BACT1040'),
      button: IsEligibleForCreditLimitIncrease && 'Increase credit limit',
    }
  },
  // Doesn't look at the eligibility and never returns null, so the way down is shown as soon as
  // the eligibility is there.
  decrease: () => ({
    heading: content('BACT1024'),
    text: html`<p>${content('BACT1025')}</p><p>${content('BACT1026')}</p>`,
    button: 'Reduce credit limit',
  }),
})

/**
 * None of these wordings uses `isNew` or `isStudent`, so a card with a limit of 0 reads like any
 * other.
 */
export const BeforeYouApply = beforeYouApply({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.BeforeYouApply',
  texts: {
    title: 'BACT1027',
    heading: 'BACT0977',
    intro: null,
    details: 'BACT0978',
    warning: 'BACT0979',
    button: 'Apply Now',
  },
})

/**
 * Only wordings are set here. The order, inputs and checks come from `incomeDetails`, so moving a
 * line here doesn't move a question. `isNoDecrease` is the message for a new income that isn't
 * below the present one.
 */
export const IncomeDetails = incomeDetails({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.IncomeDetails',
  texts: {
    title: 'BACT1009',
    heading: 'BACT1010',
    intro: 'BACT1011',
    name: 'BACT0929',
    address: 'BACT0983',
    isNoDecrease: 'BAMSG0777',
  },
  questions: {
    beforeTaxIncome: { label: 'BACT0984', hint: 'BACT1012' },
    incomeChange: { label: 'BACT0985' },
    newIncome: { label: 'BACT1036', played: null },
    selectedEmploymentStatusIndex: { label: 'BACT0986' },
    selectedMaritalStatusIndex: { label: 'BACT0987' },
    selectedResidentialStatusIndex: { label: 'BACT0995' },
    noOfDependents: { label: 'BACT0988', hint: 'BACT1013' },
  },
})

/**
 * The answer to `limit` is the amount applied for. The limit controller holds it against the
 * bounds for an increase before it shows the details to check.
 */
export const MonthlyOutgoings = monthlyOutgoings({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.MonthlyOutgoings',
  texts: { title: 'BACT1014', heading: 'BACT1015', intro: 'BACT1016' },
  questions: {
    mortgageOrRent: { label: 'BACT1017', hint: 'BACT1037', played: 'BACT0989' },
    monthlyPayments: { label: 'BACT1038', hint: 'BACT1039', played: 'BACT0930' },
    propertyCharge: { label: 'BACT0990' },
    childcareCost: { label: 'BACT0991' },
    previousFamilySupport: { label: 'BACT0992' },
    studentLoan: { label: 'BACT0993' },
    limit: { label: 'BACT0994', hint: 'BACT1018', note: 'BACT1019' },
  },
})

/**
 * Both labels are given, so the playback opens with name and address, ahead of the answers.
 */
export const CheckYourDetails = checkYourDetails({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.CheckYourDetails',
  texts: { title: 'BACT0980', heading: 'BACT0980', intro: 'BACT1028', name: 'BACT0929', address: 'BACT0983' },
})

/**
 * A soft reject is an offer of less. If 5000 was wanted and 3000 approved, `limit` starts at 3000,
 * and `approved` is the highest amount that can be accepted. Without a soft reject `limit` starts
 * at what was wanted. The limit controller hears only `confirm` from this screen, so there is no
 * step back to the forms.
 */
export const Offer = offer({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.CreditLimitConfirm',
  title: 'BACT1000',
  heading: (m) => (m.isSoftDeclined ? 'BACT1003' : 'BACT1002'),
  // Only a soft decline has this text; otherwise the result is false in place of a wording.
  text: (m) => m.isSoftDeclined && content('BACT1004'),
  question: { label: (m) => fill('BACT1005', { 0: m.approved }) },
  texts: {
    toKnow: (m) => (m.isSoftDeclined ? 'BACT1007' : 'BACT1006'),
    decision: (m) => (m.isSoftDeclined ? 'BACT1008' : 'BACT1044'),
  },
  controller: forwards([], { ifValid: ['confirm'] }),
})

/**
 * A hard reject ends here, and so does an approval below the least increase: with a minimum of
 * 500, an approved 300 counts as declined. The service's own reasons come in separately, through
 * `showDeclined`.
 */
export const Declined = declined({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.DeclineScenarios',
  title: 'BACT1043',
  heading: "Sorry, we can't increase your credit limit",
  text: null,
  meanwhile: 'BACT1048',
  button: 'BACT1049',
})

/**
 * `balance` is null when the answer to the change carried none. The first text then gives false,
 * and BACT0981 is what remains.
 */
export const Increased = changed({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.IncreaseConfirmation',
  title: 'BACT1030',
  heading: ({ limit }) => fill('BACT0982', { 0: limit }),
  text: [({ balance }) => balance !== null && fill('BACT1029', { 0: balance }), 'BACT0981'],
})

/**
 * `goOn` leads to a check against the bounds for a decrease, not those for an increase. Only a
 * limit that passes gets to the question in M444, and nothing is sent before that is confirmed.
 */
export const Reduction = newLimit({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.DecreaseCreditLimit',
  texts: { title: 'Reduce your credit limit', heading: "Tell us what limit you'd like", intro: null },
  question: { label: 'Reduce limit to' },
  items: () => [
    WhiteBackgroundPanel.create({
      roundCorners: true,
      items: [
        Html.create({ tag: 'h3', ariaLevel: 2, html: 'Before you continue' }),
        Html.create({
          cls: 'ccl-text-body-small ccl-cms',
          html: html`
            <p>Check your new limit will be enough to cover any upcoming payments.</p>
            <p>You'll be able to withdraw 50% of your new limit in cash.</p>`,
        }),
      ],
    }),
  ],
})

export const Reduced = changed({
  name: 'Quillmarsh.view.Accounts.AmendCreditLimit.DecreaseConfirmation',
  title: 'Credit limit confirmed',
  // The limit is put in as it stands, without `amount`, so 1500 reads as £1500.
  heading: ({ limit }) => `We’ve reduced your credit limit to £${limit}`,
  // The comparison with null matters: a balance of 0 is still told, where a plain truth test would
  // drop it.
  text: ({ balance }) => balance !== null && fill('BACT1029', { 0: balance }),
})
