/*
 * Builds the screen for a general service message, with a checkbox to keep it from coming back.
 * The message and the checkbox are bound to the model, and the button's tap leaves as onContinue.
 * The screen stores nothing itself, so the choice has to be read from the model's notAgain.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { Checkbox } from '#ccl/component/input/checkbox'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { flag, text, wording } from '#screen/fields'
import { importantMessage } from './device-specific-message'

/**
 * The checkbox starts unticked, because notAgain defaults to false.
 */
class BroadcastMessageViewModel extends model({ message: wording(), notAgain: flag(false), version: text() }) {}

/** Shows what the society has to say to everybody. */
export const BroadcastMessage = screen({
  name: 'Quillmarsh.view.Communication.BroadcastMessage',
  base: DynamicDockingContainer,
  model: BroadcastMessageViewModel,
  controller: forwards({ onContinue: 'onContinue' }),
  titlebar: importantMessage,
  // The heading is fixed, but the text is bound, so it follows the model's message.
  items: () => [
    Notice.create({
      icon: 'large_bi_col_icon_banking_app_1',
      iconColour: 'blue-2',
      heading: 'Service Update',
      binder: { text: '{message}' },
      items: [
        Checkbox.create({
          labelText: "Don't show this message again",
          mode: 'heavy',
          binder: { checked: '{notAgain}' },
        }),
        PrimaryButton.create({ titleText: 'Go to my accounts', handler: 'onContinue' }),
      ],
    }),
  ],
})
