/*
 * Turns the answers of the income and outgoings forms into the one record that the service takes.
 * Answers marked with `!` are not checked when it runs, so both forms must be complete before.
 */
import type { circumstances } from '#model/accounts/lending'
import type { ValuesOf } from '#screen/record'
import type { incomeDetails } from './income-details'
import type { monthlyOutgoings } from './monthly-outgoings'

/**
 * Finds the type of a form's answers from the function that makes the form, so it follows the
 * form's questions. `never[]` lets in such functions whatever texts they take.
 */
type AnswersTo<Form extends (...texts: never[]) => new () => { viewModel: { values: { answers: unknown } } }> =
  InstanceType<ReturnType<Form>>['viewModel']['values']['answers']

/** An applicant's circumstances as the service wants them. What wasn't asked counts as nothing. */
export const circumstancesOf = (
  income: AnswersTo<typeof incomeDetails>,
  outgoings: AnswersTo<typeof monthlyOutgoings>,
): ValuesOf<typeof circumstances> => ({
  IncomeAmount: income.beforeTaxIncome!,
  IsIncomeDecreasing: income.incomeChange!,
  AnnualIncomeAfterDecrease: income.newIncome ?? 0,
  EmploymentStatus: income.selectedEmploymentStatusIndex!,
  MaritalStatus: income.selectedMaritalStatusIndex!,
  ResidentialStatus: income.selectedResidentialStatusIndex!,
  MortageRent: outgoings.mortgageOrRent!,
  ServiceChargeGroundRent: outgoings.propertyCharge ?? 0,
  ChildcareSchoolFee: outgoings.childcareCost ?? 0,
  MaintenanceSupport: outgoings.previousFamilySupport ?? 0,
  LoanRepayment: outgoings.studentLoan ?? 0,
})
