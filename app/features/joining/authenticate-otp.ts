/*
 * Shows the entry for a texted one-time code and forwards what the member does with it. The
 * enrolment controller fills the view model with the passnumber digits and the hidden mobile
 * number before it opens the screen, so that the code and the digits can be sent together. The
 * screen calls no service itself: its three handlers become events that the controller hears.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { LinkButton, PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { TextField } from '#ccl/component/input/text-field'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { shownAndSpoken } from '#ccl/spoken'
import { content } from '#framework/cms'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { entryPatterns } from '#rules/input'
import { flag, list, text } from '#screen/fields'
import { html } from '#screen/markup'

/**
 * The resend flag starts as true, so a new view offers another code until the service says that
 * none are left. With no mobile number, sentTo falls back to a sentence that names none.
 */
class AuthenticateOTPViewModel extends model({
  oneTimeCode: text(),
  /** What the member has entered before. It goes with the code. */
  passnumberDigits: list<string>([]),
  /** Mostly hidden. */
  mobileNumber: text(),
  smsResendsRemaining: flag(true),
})
  .computed('sentTo', ({ mobileNumber }) =>
    mobileNumber
      ? html`We've sent it to: <b>${shownAndSpoken(mobileNumber, whitespaceSeparator(mobileNumber))}</b>`
      : "We've sent it to your mobile number.",
  )
  .checks([
    {
      type: 'format',
      field: 'oneTimeCode',
      matcher: entryPatterns.oneTimeCode,
      message: () => content('BAMSG0670'),
    },
  ]) {}

/** Takes the code that the member has just got by text message. */
export const AuthenticateOTP = screen({
  name: 'Quillmarsh.view.Security.Enrolment.AuthenticateOTP',
  base: DynamicDockingContainer,
  model: AuthenticateOTPViewModel,
  controller: forwards(['getAnotherCode', 'correctNumber'], { ifValid: ['enterCode'] }),
  titlebar: {},
  alignTop: true,
  dockedBottom: () => [BrandFooterBar.create()],
  // The orange message and the resend button are bound to the same flag in opposite senses, so
  // just one of them shows. Only enterCode stands under ifValid: asking for another code or
  // correcting the number has to work while the field is empty.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h1', html: 'Enter text message code' }),
        Html.create({ tag: 'p', binder: { html: '{sentTo}' } }),
        LinkButton.create({ titleText: 'Not the right mobile number?', handler: 'correctNumber' }),
        TextField.create({
          label: 'Enter one-time code',
          maxLength: 6,
          cls: 'ccl-textfield-uppercase',
          autocomplete: 'one-time-code',
          errorRef: { field: 'oneTimeCode' },
          binder: { value: '{oneTimeCode}' },
        }),
        BasicMessage.create({
          variant: 'orange',
          message: content('BACT0785'),
          binder: { hidden: '{smsResendsRemaining}' },
        }),
        Actions.create({
          items: [
            PrimaryButton.create({ titleText: 'Continue', handler: 'enterCode' }),
            SecondaryButton.create({
              titleText: "I haven't received a code",
              handler: 'getAnotherCode',
              binder: { hidden: '{!smsResendsRemaining}' },
            }),
          ],
        }),
      ],
    }),
  ],
})
