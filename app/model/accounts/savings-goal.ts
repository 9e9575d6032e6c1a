import { boolean, dateTime, decimal, integer, nullable, record, text } from '#screen/record'

/** What a member saves for on one account. */
export class SavingsGoalModel extends record(
  'Quillmarsh.model.Accounts.SavingsGoalModel',
  {
    AccountIndex: integer,
    GoalName: text,
    GoalReachedIndicator: boolean,
    ImageReference: integer, // index of the goal's picture
    StartAmount: nullable(decimal),
    StartDate: dateTime,
    TargetAmount: decimal,
    TargetDate: dateTime,
  },
  'AccountIndex',
) {}

/** Sets or changes a goal. */
export class SetSavingsGoalModel extends record('Quillmarsh.model.Accounts.SetSavingsGoalModel', {
  AccountIndex: integer,
  GoalName: text,
  ImageReference: integer, // index of the goal's picture
  TargetAmount: decimal,
  TargetDate: dateTime,
}) {}
