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

const ADVISED_AGAINST = 'Payments/TapStash/SoftReject'

/** May reach a savings goal, whatever the answer says. */
const saved = {
  answer: TapStashTransferResult,
  indicator: STASHING,
  finally: SavingsGoal.getAllSavingsGoal.clear,
  inDoubt: true,
  movesMoney: true,
} as const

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

  makeTapStashTransfer: send('Payments/TapStash/MakeTapStashTransfer', TapStashTransferDetails, saved),
  /** The society has advised against a transfer: the member goes on with it all the same. */
  goOn: send(ADVISED_AGAINST, TapStashTransferSoftRejectInput, saved),
  /** Nothing is saved without the member's word, whatever becomes of this. */
  giveUp: send(ADVISED_AGAINST, TapStashTransferSoftRejectInput, { indicator: false }),
}
