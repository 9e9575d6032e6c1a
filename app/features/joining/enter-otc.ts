import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { OneTimeCode } from '#ccl/component/input/code-fields'
import { ViewController } from '#framework/view-controller'
import { showMessage } from '#messages/show'
import { entryChecks } from '#rules/input'
import { number, text } from '#screen/fields'
import { OneTimeCodeViewModel, step } from './one-time-code'

class EnterOTCViewModel extends OneTimeCodeViewModel.with({
  oneTimeCode: text(),
  /** Null while the service has not said how many more codes there may be. */
  otcResendsRemaining: number(),
})
  .computed('canResend', (m) => m.otcResendsRemaining !== 0)
  .checks(entryChecks('oneTimeCode', { mandatory: true, characterCount: { exactly: 6 } })) {}

class EnterOTCViewController extends ViewController<EnterOTCViewModel, { enterCode: [] }> {
  enterCode(): void {
    if (this.validateForm()) this.fire('enterCode')
  }

  getAnotherCode(): void {
    showMessage(this.viewModel.values.channel.notReceivedMessage)
  }
}

/** Takes the code that proves somebody who registers. */
export const EnterOTC = noticeScreen({
  name: 'Quillmarsh.view.Security.Registration.EnterOTC',
  model: EnterOTCViewModel,
  controller: EnterOTCViewController,
  titlebar: step('Verifying Your ID', 1),
  extendedTimeout: true,
  dockedBottom: () => [BrandFooterBar.create()],
  icon: (m) => m.channel.icon,
  heading: 'Use your one-time code',
  text: [(m) => m.channel.hasSent, (m) => m.sentTo],
  items: () => [
    OneTimeCode.create({
      // Its fields take nothing else, so that a code of six characters is a whole one.
      defaultValidations: [],
      errorRef: { field: 'oneTimeCode' },
      binder: { value: '{oneTimeCode}' },
    }),
    BasicMessage.create({
      variant: 'orange',
      message: 'We have sent the one-time code the maximum number of times.',
      binder: { hidden: '{canResend}' },
    }),
  ],
  buttons: [
    { text: 'Continue', handler: 'enterCode', maskOnTap: true },
    { text: (m) => (m.canResend ? "I didn't get a code" : null), handler: 'getAnotherCode' },
  ],
  smallPrint: (m) => m.channel.whereToLook,
})
