/*
 * Builds messages about passnumbers, registration, one-time codes, cards, payments and savings,
 * keyed by their codes. Fixed messages are made whenever mainFrom400 runs; the others are
 * functions that take the caller's values and callbacks or look at the session when called. A
 * callback from the caller is handed to a button and runs on the tap, not while the message is
 * built. Helpers above the table share wording and buttons between entries, and two of them return
 * a function, so their entries look like fixed messages but still wait for an argument.
 */
import { contentText } from '#framework/cms'
import { Authentication } from '#framework/external'
import { amount } from '#framework/formatters/amounts'
import type { Numeric } from '#framework/formatters/reading'
import { PhoneType } from '#model/enums/customer'
import { Links } from '#phone/external'
import type { Wording } from '#screen/fields'
import { html, trustedMarkup } from '#screen/markup'
import {
  button,
  cancel,
  forgottenPassnumber,
  justCancel,
  justOk,
  justTryAgain,
  leaveForInternetBank,
  no,
  ok,
  okToClose,
  okToLogIn,
  reRegisterForTallyport,
  restartSetup,
  retracking,
  retry,
  serviceAvailabilityOnWebsite,
  toInternetBank,
  useCardReader,
} from './buttons'
import { back, type Callback, link, restartLater, route, routeOf, routeOrCallback } from './effects'
import { Business, err01, err02, err03, fill, pop01, pop02, System, said, User, untyped, type Words } from './entry'
import { closable, close, info, noIcon, orangeInfo, redWarning, success, titlebar, uncoded } from './looks'
import { technicalProblem } from './main-001-199'

/** A change of passnumber is refused: its title bar leads back to where the member entered it. */
const newPassnumberRefused = (text: string) => (loginType?: string) => {
  // The type 'rcaLogin' gives '?type=rcaLogin', and a missing type gives no query at all, so the
  // path does not end in a bare question mark. Encoding keeps a character such as & inside the
  // value instead of starting another parameter.
  const query = said(loginType) ? `?type=${encodeURIComponent(String(loginType))}` : ''
  // route only prepares the redirect; it happens on the tap. For 'rcaLogin' it goes to
  // changepassnumber/rca?type=rcaLogin with refreshController set, which messages.test.ts expects
  // together with slide 'none'.
  const callback = route(`changepassnumber/rca${query}`, true, { refreshController: true })
  // The left button carries a callback rather than the handler 'backToParent' that close uses,
  // because its target depends on the login type. There is no other button, so this is the one way
  // on that the message itself offers.
  return err03(Business, 'There was a problem.', text, titlebar('Change Passnumber', { titleText: 'Close', callback }))
}

/**
 * The first call fixes the service, for M491 "setting up the app" and for M511 "logging into the
 * app". The function it returns waits for the minutes, so these two entries must be called to give
 * a message.
 */
const blocked = (from: string) => (minutes: Words) => {
  // '30' becomes "in 30 minutes". Missing minutes, or the empty object of a message route without
  // a parameter, become "later", so neither text shows a gap where the number would be.
  const when = said(minutes) ? html`in ${said(minutes)} minutes` : 'later'
  // Both texts are html templates because the time may itself be a piece of markup and not a plain
  // string. Title and text use the same value, so they cannot disagree about the wait.
  return err01(
    Business,
    html`Please try again ${when}`,
    html`Sorry, we couldn't verify you. We have temporarily blocked you from ${from}. You can try again ${when}.`,
  )
}

/**
 * The one field of an account that M520 reads, so callers can pass any account object that has it.
 */
type NamedAccount = { AccountDescription: string | null }

/**
 * Has no effect of its own. The caller of M459 or M460 supplies the step that de-registers, for
 * instance as the primaryAfterCallback that showMessage accepts.
 */
const deRegister = button('De-register')
/**
 * Shared by M423 and M436. It starts registration over with clearHistory, so the way back does not
 * lead to the old code entry.
 */
const requestNewCode = button(
  'Request a new code',
  route('registration/startregistration', false, { clearHistory: true }),
)

/**
 * The table is rebuilt on each call, so its fixed messages are new objects each time, though
 * shared buttons and looks are not copied. Entries that begin with newPassnumberRefused or blocked
 * hold functions, like those written with an arrow. Where the first argument of a builder is null,
 * the message has no category. Order matters little among buttons, icons and title bars of
 * different kinds, but the first button given is the primary one and the second the secondary one.
 */
export const mainFrom400 = () => ({
  M406: pop01(System, null, 'BAMSG0562', ok),
  M408: pop02(
    Business,
    'BAMSG0277',
    'BAMSG0563',
    ok,
    button('Learn more about membership', () => Links.openUrlInNewWindow(contentText('BACT0567'))),
  ),
  M409: pop01(Business, 'BAMSG0277', 'BAMSG0564', ok),
  M414: err03(
    Business,
    'Not eligible',
    'You must be over 16 with a current account, savings account or mortgage to set your marketing preferences',
    info,
    titlebar('Marketing Preferences', close),
  ),
  M415: pop01(Business, 'Set your marketing preferences', "Please select 'yes' or 'no' for all options", justOk),
  M416: pop01(Business, 'Please try again', 'Sorry, but the passnumber can not be the same number repeated', justOk),
  M417: pop01(Business, 'Please try again', 'Sorry, but the passnumber can not be in numerical order', justOk),
  M418: err01(
    Business,
    'BAMSG0722',
    'BAMSG0723',
    button('Go to Manage cards', route('cardlist')),
    orangeInfo,
    titlebar(
      'Report lost or stolen',
      { titleText: 'Close', screenReaderText: 'Close', callback: route('cardlist') },
      'Report lost or stolen',
    ),
  ),
  M419: pop01(
    Business,
    null,
    "Please note we've now sent the one-time code a maximum number of times.",
    button('Close and wait for code', route('registration/enterotc')),
  ),
  M420: pop01(Business, "The code you've entered is incorrect", 'Please try again', justOk),
  M421: pop02(
    Business,
    null,
    "If you think the mobile number we have for you is wrong, you'll need to register for Tallyport through our Internet Bank. Please note this will take you out of the app.",
    justCancel,
    button('Take me to the Internet Bank', link('InternetBankingSelfRegistration')),
  ),
  M423: pop02(
    Business,
    null,
    "Your one-time code can take a couple of minutes to arrive. Make sure you've got a good mobile signal. If you have and your code hasn't arrived in a couple of minutes, try requesting a new code.",
    justCancel,
    requestNewCode,
  ),
  M425: pop02(
    Business,
    "Something's not quite right",
    html`Please check your details are correct. If you keep getting this message, you'll need to register using our Internet Bank.<br /><br />Please note this will take you out of the app.`,
    button('Go Back', route('identifyCustomer', false, { clearHistory: true })),
    button('Take me to the Internet Bank', link('InternetBankingRegistration')),
  ),
  // The caller's text is the whole body. It goes through said so that a call without one leaves
  // the body empty instead of showing the word "undefined".
  M426: (text: Wording) => pop01(Business, 'BAMSG0718', said(text), justTryAgain),
  M427: pop01(Business, 'Invalid Account Type', 'This type of account is not valid for this operation.', justOk),
  M428: err03(
    Business,
    'There was a problem.',
    "You've been de-registered from Internet Banking. You'll need to re-register if you want to use this service.",
    titlebar('Change Passnumber', close),
  ),
  M429: newPassnumberRefused('Please enter a passnumber that is not your date of birth.'),
  M430: err01(
    Business,
    'Sorry, your one-time code will no longer work',
    "You only have 15 minutes to enter your one-time code. This is for your security. You'll need to restart this app and begin registration again.",
    button('Restart this app', restartLater),
  ),
  M431: err01(Business, "We're sorry", "You've reached the maximum number of attempts to enter your one-time code."),
  M432: err02(
    null,
    "Don't worry if you've forgotten your memorable data or passnumber",
    'You can continue using your card reader, or re-register for Tallyport using your account information.',
    button('Use card reader', route('enrolment/authenticateRca')),
    button('Re-register for Tallyport', route('termsandconditions/internet')),
    noIcon,
    titlebar('Forgotten details', 'back'),
  ),
  M433: err02(
    null,
    "Don't worry if you don't have a card reader",
    'You can continue using your memorable data, or re-register for Tallyport using your account information.',
    button('Use memorable data', route('enrolment/authenticatePassnumber')),
    button('Re-register for Tallyport', route('termsandconditions/internet')),
    noIcon,
    titlebar('No card reader', 'back'),
  ),
  M435: pop02(
    Business,
    null,
    "If you can't access your email right now, you'll need to register for Tallyport through our Internet Bank.Please note this will take you out of the app.",
    justCancel,
    toInternetBank,
  ),
  M436: pop02(
    Business,
    'Your one-time code can take a couple of minutes to arrive',
    "Make sure you've got a good mobile data signal or you're connected to a strong Wi-Fi signal. If you are, and your code hasn't arrived after a couple of minutes, try requesting a new code.",
    justCancel,
    requestNewCode,
  ),
  M437: err01(
    Business,
    "We're sorry",
    html`As you've registered in the last week you can't re-register at this time.<br /><br />Please note that any changes to your passnumber or memorable data have not been saved.`,
  ),
  M438: err01(
    Business,
    "Sorry, but a technical issue means you'll need to do this in our Internet Bank.",
    'Please note this will take you out of the app.',
    toInternetBank,
  ),
  M439: pop01(
    Business,
    'Sorry, registration is currently unavailable',
    'Please continue on the Internet Bank. This will take you out of the app.',
    toInternetBank,
    justCancel,
  ),
  M440: err02(
    Business,
    null,
    'BACT1156',
    button('BACT1157', back()),
    button('BACT1158', link('InternetBankingRegistration')),
    titlebar('BACT1155'),
  ),
  M441: pop02(
    Business,
    "Sorry there's been a problem",
    html`Either you're trying to use a passnumber you've used before, or there is a technical issue with our systems. If this continues please register on the Internet Bank.<br /><br />Please note this will take you out of the app.`,
    button('Please try again'),
    button('Register on the Internet Bank instead', link('InternetBanking')),
  ),
  M442: pop02(Business, 'BAMSG0769', 'BAMSG0770', button('Continue', link('ChangeNameTitleOrGender')), justCancel),
  M443: pop02(Business, 'BAMSG0771', 'BAMSG0772', button('Continue', route('personaldetails')), justCancel),
  // The message changes no limit itself: confirm is passed on uncalled and does the work when the
  // member taps Confirm.
  M444: (confirm: Callback) =>
    pop02(
      Business,
      'Confirm Credit Limit',
      "Confirm you'd like to reduce your credit limit",
      button('Confirm', confirm),
      justCancel,
    ),
  M445: err03(
    Business,
    'There was a problem.',
    'We are unable to process your request at this time. Please try again later.',
    titlebar('Change Passnumber', close),
  ),
  M446: newPassnumberRefused('Please enter a passnumber that is not a repeating, increasing or decreasing sequence.'),
  M447: newPassnumberRefused('Your new passnumber must not match your old passnumber.'),
  M450: err01(
    null,
    "We can't complete your registration at the moment.",
    html`We just need to check a couple of details for the account you opened with us recently.<br /><br />As soon as the checks are done, you'll be able to register for Tallyport.`,
    redWarning,
  ),
  M451: pop01(User, null, 'BAMSG0566', justOk),
  M452: pop01(User, null, 'BAMSG0567', justOk),
  // closed belongs to the Close button alone. Contact us leads to lostandstolencards without
  // running it, so anything that must happen on both ways out does not belong in closed.
  M453: (closed: Callback) =>
    pop02(
      System,
      'BAMSG0602',
      'BAMSG0603',
      retracking(button('Close', closed)),
      button('Contact us', route('lostandstolencards')),
    ),
  M454: pop01(
    Business,
    'Please try again',
    'Sorry, the two passnumbers need to match. Make sure you tap in the same number both times.',
    justTryAgain,
  ),
  M455: pop01(
    Business,
    'Please try again',
    'Sorry, but the passnumber can not be your date of birth or your memorable date',
    justOk,
  ),
  M459: pop02(User, 'BAMSG0569', 'BAMSG0570', deRegister, justCancel),
  // The same question as M459 with the device's name in the title. The optional chaining lets the
  // message be built without a device, although the type asks for one; the tests build each code
  // with no arguments.
  M460: (device: { name: string }) =>
    pop02(User, fill('BAMSG0609', { 0: device?.name }), 'BAMSG0610', deRegister, justCancel),
  // Freezing the card is left to confirmed. The third argument of button is its screen reader
  // text, which says more than the visible "Confirm".
  M461: (confirmed: Callback) =>
    pop02(System, 'BAMSG0605', 'BAMSG0606', button('Confirm', confirmed, 'Confirm to freeze the card.'), cancel),
  M462: pop01(System, 'BAMSG0607', 'BAMSG0608', ok),
  M464: pop01(System, 'BAMSG0617', 'BAMSG0618', justOk),
  M465: pop01(System, 'BAMSG0612', 'BAMSG0613', ok),
  M466: err03(System, 'BAMSG0619', 'BAMSG0620', orangeInfo, closable),
  // One code with two shapes, chosen when the message is built. A logged-in member gets a
  // full-screen message with a Close title bar and no button; anyone else gets a button to log in,
  // having no session to go back to. The words are the same in both. Only isLoggedIn counts here,
  // not the login with a guid that M033 in login.ts also accepts.
  M467: () =>
    Authentication.isLoggedIn()
      ? err03(System, 'BAMSG0621', 'BAMSG0622', closable)
      : err01(System, 'BAMSG0621', 'BAMSG0622', okToLogIn),
  M468: err03(System, 'BAMSG0623', 'BAMSG0624', orangeInfo, closable),
  M469: err03(System, 'BAMSG0625', 'BAMSG0626', orangeInfo, closable),
  M470: pop01(System, 'BAMSG0614', 'BAMSG0615', justOk),
  M471: err03(System, 'BAMSG0627', 'BAMSG0628', orangeInfo, closable),
  M483: err03(Business, 'BAMSG0568', null, redWarning, titlebar('Manage Devices', close)),
  M484: pop01(User, null, 'BAMSG0611', justOk),
  // The number fills place 0 of the text the member reads, while analytics get "your mobile
  // number" in its place. dismissedAs makes closing the dialog count as "Wait", so no new code is
  // sent unless the member taps Resend.
  M489: (mobileNumber: Words, resend: Callback) =>
    pop02(
      Business,
      'BAMSG0657',
      fill('BAMSG0658', { 0: mobileNumber }),
      retracking(button('Wait', null, 'Wait a bit longer')),
      button('Resend', resend),
      { dismissedAs: 'primaryButton' },
    ),
  M490: pop01(
    System,
    'BAMSG0659',
    'BAMSG0660',
    button(
      'Try again',
      route('enrolment/authenticatePassnumber', false, { clearHistory: 'current' }),
      'Close message and try again.',
    ),
  ),
  M491: blocked('setting up the app'),
  M492: pop01(Business, 'One chance left', 'BACT0811', justTryAgain),
  M493: pop01(Business, 'You have 1 chance left to verify yourself', 'BACT0812', justOk),
  M494: err02(Business, 'BAMSG0661', 'BAMSG0662', useCardReader, restartSetup),
  M495: err02(Business, 'BAMSG0663', 'BAMSG0664', useCardReader, restartSetup),
  M496: err01(Business, 'BAMSG0663', 'BAMSG0665', restartSetup),
  // Offers the card reader besides registering again, and the caller decides how that journey
  // starts. M498 has the same heading for a member who can only re-register.
  M497: (withCardReader: Callback) =>
    err02(Business, 'BAMSG0666', 'BAMSG0667', button('Use a card reader', withCardReader), reRegisterForTallyport),
  M498: err01(Business, 'BAMSG0666', 'BAMSG0668', reRegisterForTallyport),
  M499: err01(Business, 'BAMSG0661', 'BAMSG0669', restartSetup),
  // next may be a route or a function: 'accountlist' redirects there on the tap, and a function is
  // run. The wording comes from technicalProblem, so a change there shows here too.
  M508: (next?: string | Callback) => technicalProblem(button('OK', routeOrCallback(next))),
  M509: pop01(Business, null, 'BAMSG0710', justOk),
  M511: blocked('logging into the app'),
  M513: err03(Business, 'BAMSG0427', 'BAMSG0714', redWarning, closable),
  M514: pop01(Business, 'BAMSG0715', 'BAMSG0716', retracking(button('Get your quote')), cancel),
  // Each account adds its own line if it is given: with a source named Current and no target, the
  // title has the amount and "From: Current" but no "To" line. proceed and cancelled go to the
  // buttons as they are. A string is therefore taken as the name of a handler, not turned into a
  // route as in M508.
  M520: (
    saved: Numeric,
    from: NamedAccount | null,
    to: NamedAccount | null,
    proceed: Callback | string,
    cancelled: Callback | string,
  ) =>
    err02(
      null,
      html`You're about to transfer ${amount(saved)}${from && html` <br />From: ${from.AccountDescription}`}${to && html` <br />To: ${to.AccountDescription}`}`,
      null,
      button('Continue', proceed),
      button('Cancel', cancelled),
      noIcon,
    ),
  // Only a true isRoundUp goes back with refreshController. The strict comparison keeps a missing
  // flag, or a stray value such as '9' from a message route, on the plain way back.
  M521: (saved: Numeric, accountName: Words, isRoundUp: boolean, text: Wording) =>
    err01(
      Business,
      html`You've just saved ${amount(saved)} to your ${said(accountName)} account`,
      said(text),
      button('Continue', isRoundUp === true ? back(true, { refreshController: true }) : back()),
      success,
    ),
  // The caller supplies the start of the new registration, so this message names no route, unlike
  // M432 and M433.
  M522: (reRegistered: Callback) =>
    err01(Business, 'BAMSG0738', 'BAMSG0739', button('Re-register for Tallyport', reRegistered)),
  // A function because the wording of the forgotten passnumber button depends on the phone at the
  // time. loginMessages has M526 and M527 with the same arguments.
  M526: () =>
    pop02(Business, 'BAMSG0751', 'BAMSG0752', forgottenPassnumber('secureMessage/forgottenPassnumber'), retry),
  // Differs from M526 in heading and text alone.
  M527: () =>
    pop02(Business, 'BAMSG0753', 'BAMSG0754', forgottenPassnumber('secureMessage/forgottenPassnumber'), retry),
  M528: err03(
    System,
    null,
    'BAMSG0757',
    leaveForInternetBank,
    redWarning,
    titlebar('Changes not saved', { titleText: 'Close', handler: 'redirectToPaymentHub' }),
  ),
  // The index is fixed in the route when the message is built, so the button opens the payments of
  // the account whose Direct Debit is being cancelled, even if another account is chosen later.
  M529: (accountIndex: Words) =>
    err01(
      Business,
      'Your Direct Debit is being cancelled',
      'Please allow up to 1 working day for the changes to show in your account.',
      button('View & Cancel Payments', routeOf('viewpayments', accountIndex)),
      success,
    ),
  M531: err01(
    null,
    "Not sure if you're registered for Tallyport?",
    html`If you know your account details, but you're not sure if you're registered for Tallyport, please re-register below <br/> <br/> Please note: If you've applied for your first product with us in the last 7 days, you'll have to wait until you receive your product details in the post before you can use Tallyport.`,
    button('Re-register'),
    noIcon,
    uncoded,
    titlebar(null, 'closebutgoback'),
  ),
  // confirmed runs for Yes alone; the shared button no takes nothing from the caller.
  M532: (confirmed: Callback) => pop02(Business, 'BAMSG0759', 'BAMSG0760', button('Yes', confirmed), no),
  M534: pop01(Business, 'BACT1134', 'BACT1135', retracking(button('BACT1136', null, 'Close this message.'))),
  // The limit fills place 0 of the text as given, without the formatting of amount, so the caller
  // passes it ready to read.
  M535: (limit: Words, confirm: Callback) =>
    pop02(Business, null, fill('BAMSG0775', { 0: limit }), button('Confirm', confirm), justCancel),
  // Works like M535 with another text, and has the same need for a limit that is ready to read.
  M536: (limit: Words, confirm: Callback) =>
    pop02(Business, null, fill('BAMSG0778', { 0: limit }), button('Confirm', confirm), justCancel),
  M537: pop01(User, null, 'BAMSG0780', okToClose),
  M538: pop01(User, null, 'BAMSG0781', okToClose),
  M541: pop02(System, 'BAMSG0790', 'BAMSG0791', ok, serviceAvailabilityOnWebsite),
  // Only PhoneType.Mobile gets the mobile text. Other types, and a call without one, get the
  // general text.
  M543: (phone?: PhoneType) =>
    pop02(User, 'Message', phone === PhoneType.Mobile ? 'BAMSG0792' : 'BAMSG0648', button('Ok')),
  // The content is a template with {0} where the words go: '{0} and {0}' with 'x' gives 'x and x'.
  // The result is read as markup, so the words go through html first and their source is put in.
  // The replacement is a function because replaceAll gives sequences such as $& in a replacement
  // string a meaning of their own. Without the content the message says "CMS not loaded" rather
  // than appearing empty.
  M999: (words: Words) =>
    untyped(
      null,
      null,
      contentText('DBCT02')
        ? trustedMarkup(contentText('DBCT02').replaceAll('{0}', () => html`${said(words)}`.source))
        : 'CMS not loaded',
      button('OK'),
      uncoded,
    ),
})
