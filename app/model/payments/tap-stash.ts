import { boolean, decimal, integer, json, jsonList, listOf, nullable, type Plain, record, text } from '#screen/record'
import type { AccountModel } from '../accounts/account'
import type { PaymentResult } from './payment'

/** What a tap saves, from which account and to which. */
export class TapStashSettingsModel extends record('Quillmarsh.model.Payments.TapStashSettingsModel', {
  MaximumSaverAmount: decimal,
  MinimumSaverAmount: decimal,
  RemainingAmountToSave: decimal,
  SourceAccountData: nullable(json<Plain<AccountModel>>()),
  SourceAccountIndex: integer, // -1 when none is set
  SourceAccountIndexes: jsonList<number>(),
  TapStashOptIn: boolean, // inverted by the service: true means it is off
  TargetAccountData: nullable(json<Plain<AccountModel>>()),
  TargetAccountIndex: integer, // -1 when none is set
  TargetAccountIndexesAndMessages: listOf(() => TapStashSettingsTargetAccountModel),
  TotalSessionTransferAmount: decimal,
  TransferAmounts: jsonList<number>(),
}) {}

/** An account that can be saved to. */
export class TapStashSettingsTargetAccountModel extends record(
  'Quillmarsh.model.Payments.TapStashSettingsTargetAccountModel',
  {
    AccountIndex: integer,
    PreConfirmationMessage: text,
  },
) {}

/** Changes what a tap saves. */
export class SetTapStashSettingsModel extends record('Quillmarsh.model.Payments.SetTapStashSettingsModel', {
  TapStashOptIn: boolean, // inverted by the service: false switches it on
  TapStashSettings: nullable(json<Plain<TapStashSettingsModelBase>>()), // null when switched off
}) {}

/** The accounts and amounts of a tap. */
export class TapStashSettingsModelBase extends record('Quillmarsh.model.Payments.TapStashSettingsModelBase', {
  SourceAccountIndex: integer,
  TargetAccountIndex: integer,
  TransferAmounts: json<number[]>(),
}) {}

/** Saves an amount with a tap. */
export class TapStashTransferDetails extends record('Quillmarsh.model.Payments.TapStashTransferDetails', {
  Amount: decimal,
  IsRoundup: boolean,
  SecurityHash: text,
  TransactionId: text,
}) {}

/** What became of it. */
export class TapStashTransferResult extends record('Quillmarsh.model.Payments.TapStashTransferResult', {
  PayeeName: text,
  PaymentResult: nullable(json<Pick<Plain<PaymentResult>, 'Result' | 'Message'>>()),
  RemainingAmountToSave: decimal,
  SourceAvailableBalance: nullable(decimal),
  SourceBalance: nullable(decimal),
  TargetAvailableBalance: nullable(decimal),
  TargetBalance: nullable(decimal),
  TotalSessionTransferAmount: decimal,
}) {}

/** The member's answer when the service asks whether to go on. */
export class TapStashTransferSoftRejectInput extends record(
  'Quillmarsh.model.Payments.TapStashTransferSoftRejectInput',
  {
    ContinueTransfer: boolean,
    TransactionId: json<string>(),
  },
) {}
