import { Authentication } from '#framework/external'
import {
  SetTapStashSettingsModel,
  TapStashSettingsModel,
  TapStashTransferDetails,
  TapStashTransferResult,
  TapStashTransferSoftRejectInput,
} from '#model/payments/tap-stash'
import { SavingsGoal } from '../accounts/savings-goal'
import { load, send } from '../operation'

const STASHING = 'Tap stashing...'

const answerSoftReject = send('Payments/TapStash/SoftReject', TapStashTransferSoftRejectInput, {
  answer: TapStashTransferResult,
})

/** Saving a small amount with a tap. */
export const TapStash = {
  getTapStashSettingsForTransfer: load(
    'Payments/TapStash/GetTapStashSettingsForTransfer',
    TapStashSettingsModel,
    () => ({
      guidFeatureEligibilityError: Authentication.isLoggedInWithGuid(),
    }),
  ),
  getTapStashSettingsForEdit: load('Payments/TapStash/GetTapStashSettingsForEdit', TapStashSettingsModel),
  setTapStashSettings: send('Payments/TapStash/SetTapStashSettings', SetTapStashSettingsModel),

  /** May reach a savings goal, whatever the answer says. */
  makeTapStashTransfer: send('Payments/TapStash/MakeTapStashTransfer', TapStashTransferDetails, {
    answer: TapStashTransferResult,
    indicator: STASHING,
    finally: SavingsGoal.getAllSavingsGoal.clear,
  }),
  /** Goes on with the transfer, or gives it up unseen. */
  requestSoftReject: (answer: Partial<TapStashTransferSoftRejectInput['data']>) =>
    answerSoftReject(answer, { indicator: answer.ContinueTransfer ? STASHING : false }),
}
