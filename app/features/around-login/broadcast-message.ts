/*
 * Shows the society's message with a box to tick against seeing it again. The controller supplies
 * the message, and reads `notAgain` and `version` back when the button is tapped.
 */
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Checkbox } from '#ccl/component/input/checkbox'
import { model } from '#framework/view-model'
import { flag, text, wording } from '#screen/fields'
import { importantMessage } from './device-specific-message'

/**
 * Nothing on view uses `version`: it is carried along to tell the service which message was seen.
 */
class BroadcastMessageViewModel extends model({ message: wording(), notAgain: flag(false), version: text() }) {}

/** Shows what the society has to say to everybody. */
export const BroadcastMessage = noticeScreen({
  name: 'Quillmarsh.view.Communication.BroadcastMessage',
  model: BroadcastMessageViewModel,
  titlebar: importantMessage,
  icon: 'large_bi_col_icon_banking_app_1',
  heading: 'Service Update',
  text: (m) => m.message,
  items: () => [
    Checkbox.create({
      labelText: "Don't show this message again",
      mode: 'heavy',
      binder: { checked: '{notAgain}' },
    }),
  ],
  buttons: [{ text: 'Go to my accounts', event: 'goToAccounts' }],
})
