import type { AccountModel } from '#model/accounts/account'
import {
  SetTapStashSettingsModel,
  type TapStashSettingsModel,
  TapStashTransferDetails,
  type TapStashTransferResult,
} from '#model/payments/tap-stash'
import type { Member } from '../member/member'
import { accountsIn, availableOn, balanceOf, move, nameOf } from '../member/money'
import { type Answer, type Operations, plain, Refusal } from '../operation'
import { checkAmount, checkHash } from '../security-hash'
import { accountBy, accountRow } from './accounts'
import { SUCCESS } from './payments'

const LEAST = 1
const MOST = 250
const NONE = -1

/** Saving with a tap works before login, too. */
export const tapStash: Operations = {
  'Payments/TapStash/GetTapStashSettingsForTransfer': (_fields, member) => settings(member),

  'Payments/TapStash/MakeTapStashTransfer': (fields, member, session): Answer<TapStashTransferResult> => {
    const request = fields.as(TapStashTransferDetails, 'IsRoundup')
    checkHash(request, ['Amount', 'TransactionId'], session)
    checkAmount(request.Amount)
    if (!member.tapStash) throw new Refusal('M083')
    const source = accountBy(member, member.tapStash.source)
    const target = accountBy(member, member.tapStash.target)
    if (request.Amount > Math.min(MOST, availableOn(source))) throw new Refusal('M088')
    move(source, target, request.Amount)
    return {
      PayeeName: nameOf(target),
      PaymentResult: { Result: SUCCESS, Message: '' },
      RemainingAmountToSave: MOST,
      SourceAvailableBalance: availableOn(source),
      SourceBalance: balanceOf(source),
      TargetAvailableBalance: availableOn(target),
      TargetBalance: balanceOf(target),
      TotalSessionTransferAmount: MOST,
    }
  },
}

export const tapStashSettings: Operations = {
  'Payments/TapStash/GetTapStashSettingsForEdit': (_fields, member) => settings(member),

  'Payments/TapStash/SetTapStashSettings': (fields, member) => {
    const { TapStashSettings: chosen } = fields.as(SetTapStashSettingsModel)
    member.tapStash = chosen && {
      source: accountBy(member, chosen.SourceAccountIndex).index,
      target: accountBy(member, chosen.TargetAccountIndex).index,
      amounts: chosen.TransferAmounts,
    }
  },
}

function settings(member: Member): Answer<TapStashSettingsModel> {
  const { tapStash } = member
  const row = (index: number) => plain<AccountModel>(accountRow(accountBy(member, index), member))
  return {
    MaximumSaverAmount: MOST,
    MinimumSaverAmount: LEAST,
    RemainingAmountToSave: MOST,
    SourceAccountData: tapStash && row(tapStash.source),
    SourceAccountIndex: tapStash?.source ?? NONE,
    SourceAccountIndexes: accountsIn(member, 'CurrentAccount').map(({ index }) => index),
    // The service says it the other way round.
    TapStashOptIn: tapStash === null,
    TargetAccountData: tapStash && row(tapStash.target),
    TargetAccountIndex: tapStash?.target ?? NONE,
    TargetAccountIndexesAndMessages: accountsIn(member, 'CardSavings', 'TaxFreeSavings').map(({ index, group }) => ({
      AccountIndex: index,
      PreConfirmationMessage: group === 'TaxFreeSavings' ? 'Each tap counts towards your ISA allowance.' : '',
    })),
    TotalSessionTransferAmount: MOST,
    TransferAmounts: tapStash?.amounts ?? [],
  }
}
