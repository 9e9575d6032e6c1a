/**
 * Holds the wording and icons that surround a request to approve a card payment. Icons are whole
 * `<svg>` strings, made when the module loads and sent inside the bundle, so a changed line gives
 * the bundle a new version. Shapes are drawn on a grid of 24 by 24 and set no colour or stroke,
 * which leaves their look to the styles of the class. Screen readers skip them, so a heading or
 * body has to carry the meaning.
 */
const drawing = (lines: string) => `<svg class="ccl-drawing" viewBox="0 0 24 24" aria-hidden="true">${lines}</svg>`

/**
 * The circle reaches from 2 to 22, which leaves room for the stroke. The `h.01` is a line of
 * almost no length, which round caps turn into a dot.
 */
const info = drawing('<circle cx="12" cy="12" r="10"/><path d="M12 16v-4M12 8h.01"/>')
/**
 * A triangle from (12, 3) to (22, 21) and (2, 21), with an exclamation mark in it.
 */
const warning = drawing('<path d="m12 3 10 18H2zM12 10v4M12 17h.01"/>')
const card = drawing('<rect x="2" y="5" width="20" height="14" rx="2"/><path d="M2 10h20"/>')
/**
 * The tick runs from (8, 12) down to (11, 15) and up to (16, 9).
 */
const tick = drawing('<circle cx="12" cy="12" r="10"/><path d="m8 12 3 3 5-6"/>')

/** The texts around a message that asks the member to approve something, by the kind of message. */
export const secureAuthBundles = [
  {
    AuthType: 'CardPayment',
    ApprovedHeading: 'Thank you',
    ApprovedBody: 'Your payment is on its way. You can go back to the shop.',
    AuthFailedHeading: "We couldn't check that it was you",
    AuthFailedBody: "The payment hasn't been made. You can try again from the shop's website.",
    AuthFailedIcon: info,
    CancelledHeading: 'Cancelled',
    CancelledBody: "The payment hasn't been made.",
    ConfirmCancelHeading: 'Cancel this payment?',
    ConfirmCancelBody: "We'll tell the shop that you changed your mind.",
    ConfirmNotMeHeading: "Wasn't it you?",
    ConfirmNotMeBody: "We'll block your card straight away to keep your money safe, and send you a new one.",
    ExpiredMessageStyle: '',
    FinalAttemptHeading: 'One more try',
    FinalAttemptBody: "If it's wrong again, the payment will be cancelled.",
    ForgottenPassnumberRcaBody: 'You can choose a new passnumber with your card reader. Then try the payment again.',
    ForgottenPassnumberNoRcaBody: 'Please register again to choose a new passnumber. Then try the payment again.',
    GenericErrorHeading: "We can't show this payment",
    GenericErrorBody: 'Something went wrong on our side. Please try again from the shop.',
    LockedPassnumberRcaBody: 'You can choose a new passnumber with your card reader. Then try the payment again.',
    LockedPassnumberNoRcaBody: 'Please register again to choose a new passnumber. Then try the payment again.',
    NoCardReaderBody: 'You can register again to choose a new passnumber. It takes about 5 minutes.',
    NotMeBlockedHeading: "We've blocked your card",
    NotMeBlockedBody: "Your money is safe. A new card is on its way, and we'll call you to talk about what happened.",
    NotMeBlockedIcon: warning,
    SecureMessageIcon: card,
    YesMeBlockedIcon: tick,
  },
]
