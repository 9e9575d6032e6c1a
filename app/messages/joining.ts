/*
 * Supplies the messages a member can meet while registering, re-registering or setting up the app.
 * Each entry joins a wording, given in full or as a content key, to buttons that lead on: to an
 * enrolment or registration screen, to the Internet Bank, to the telephone or to a restart.
 * Buttons with a use elsewhere come from the shared set and the rest are made in place. The
 * catalogue merges the entries with those of its other modules, and getMessage then picks one by
 * its code and builds it, first calling those that are functions.
 */
import { content, contentText } from '#framework/cms'
import { html } from '#screen/markup'
import {
  button,
  justCancel,
  justOk,
  justTryAgain,
  registerForTallyport,
  reRegisterForTallyport,
  reRegisterInBrowser,
  restartSetup,
  retracking,
  toInternetBank,
  useCardReader,
} from './buttons'
import { back, type Callback, dial, link, restartLater, route } from './effects'
import { Business, err01, err02, fill, pop01, pop02, System, said, User, type Words } from './entry'
import { blocked } from './login'
import { closable, noIcon, redWarning, titlebar, uncoded } from './looks'

/**
 * Used by both messages about a code that is slow to arrive. It stands second there and has a
 * callback, so build sets dismissedAs to the primary button, "Cancel", and closing the dialog
 * doesn't count as asking for another code. The route asks for the history to be cleared, since
 * registration begins again from its first screen.
 */
const requestNewCode = button('Request a new code', route('registration/startregistration', { clearHistory: true }))

/**
 * The return type is left to inference on purpose of the catalogue's types: the literal keys
 * become MessageCode, and the parameters of function entries become the arguments getMessage
 * demands. Annotating this as a general record would lose both checks. A code that another
 * catalogue module already has doesn't compile. Within an entry, the first button is the primary
 * one and the second the secondary one, so swapping two buttons changes their roles, whereas
 * extras such as closable or noIcon may stand anywhere.
 */
export const joiningMessages = () => ({
  M014: err01(
    Business,
    'Please set up Tallyport',
    'Before you can use our Banking app you need to register for Tallyport.',
    registerForTallyport,
    closable,
  ),
  M017: err01(
    Business,
    'Not registered',
    "We can't log you into our Banking app because you need to register for Tallyport first. Please register and try again.",
    registerForTallyport,
    closable,
  ),
  M019: err01(
    Business,
    'No memorable data set up',
    'You have no card reader eligible accounts or memorable data set up for this service. Please re-register on the Internet Bank to continue using this service.',
    reRegisterInBrowser,
    closable,
  ),
  // A function although it takes nothing, because content and contentText read the content texts
  // at once. As a plain entry it would read them each time the catalogue is put together, even to
  // look up some other code. Now they are read when this message is asked for, twice in fact,
  // since getMessage calls a function entry again for the analytics wording.
  M021: () =>
    err01(
      Business,
      'Sorry, there is a problem',
      html`We can't set up the Banking app. For further information please call us. ${content('BACT0783')}`,
      button(`Call ${contentText('BACT0316')}`, dial('Dial')),
      closable,
    ),
  M022: pop01(
    Business,
    'There seems to be a problem',
    "One or more pieces of the information you've entered doesn't match our records. Please check the details and that you've used your valid Quillmarsh customer number.",
    retracking(button('OK', null, 'Close this message.')),
  ),
  M061: err01(Business, 'Re-Installation required', 'BACT0004', button('View my accounts')),
  M231: pop01(
    User,
    'There seems to be a problem',
    "There seems to be a problem with the card number you've entered. Please check you've correctly entered all 16 digits shown on your Quillmarsh debit card.",
    retracking(button('OK', null, 'Close this message')),
  ),
  M232: pop01(
    Business,
    'There seems to be a problem',
    "One or more pieces of the information you've entered doesn't match our records. Please check you've entered your personal and account details correctly.",
    retracking(button('OK', route('identifyCustomer'), 'Close this message')),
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
    button('Go Back', route('identifyCustomer', { clearHistory: true })),
    button('Take me to the Internet Bank', link('InternetBankingRegistration')),
  ),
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
    closable,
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
  M450: err01(
    null,
    "We can't complete your registration at the moment.",
    html`We just need to check a couple of details for the account you opened with us recently.<br /><br />As soon as the checks are done, you'll be able to register for Tallyport.`,
    redWarning,
  ),
  // The number may be missing: null, an empty text or a route's query object all end as "your
  // mobile number", whereas "ending 123" goes into the place {0} as it is. The fallback also
  // serves analytics, because getMessage calls the entry again without arguments and reports that
  // wording instead of the member's number. With a resend callback build would choose the primary
  // button for dismissedAs anyway; the extra, spread last, keeps it at "Wait" even when no
  // callback came.
  M489: (mobileNumber: Words | null, resend: Callback) =>
    pop02(
      Business,
      'BAMSG0657',
      fill('BAMSG0658', { 0: said(mobileNumber) || 'your mobile number' }),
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
      route('enrolment/authenticatePassnumber', { clearHistory: 'current' }),
      'Close message and try again.',
    ),
  ),
  M491: blocked('setting up the app'),
  M492: pop01(Business, 'One chance left', 'BACT0811', justTryAgain),
  M493: pop01(Business, 'You have 1 chance left to verify yourself', 'BACT0812', justOk),
  M494: err02(Business, 'BAMSG0661', 'BAMSG0662', useCardReader, restartSetup),
  M495: err02(Business, 'BAMSG0663', 'BAMSG0664', useCardReader, restartSetup),
  M496: err01(Business, 'BAMSG0663', 'BAMSG0665', restartSetup),
  // The caller decides how to go on with the card reader, unlike M494 and M495, whose shared
  // button has a fixed route. In the call without arguments, made for the analytics wording, the
  // callback is undefined and button turns it into null, so the entry must not call it while being
  // built.
  M497: (withCardReader: Callback) =>
    err02(Business, 'BAMSG0666', 'BAMSG0667', button('Use a card reader', withCardReader), reRegisterForTallyport),
  M498: err01(Business, 'BAMSG0666', 'BAMSG0668', reRegisterForTallyport, closable),
  M499: err01(Business, 'BAMSG0661', 'BAMSG0669', restartSetup),
  M509: pop01(Business, null, 'BAMSG0710', justOk),
  // Has the label of the shared reRegisterForTallyport, but that one opens the registration link,
  // while here the caller's callback runs. Replacing it with the shared button would send the
  // member to the browser and leave the caller unaware of the choice.
  M522: (reRegistered: Callback) =>
    err01(Business, 'BAMSG0738', 'BAMSG0739', button('Re-register for Tallyport', reRegistered)),
  M531: err01(
    null,
    "Not sure if you're registered for Tallyport?",
    html`If you know your account details, but you're not sure if you're registered for Tallyport, please re-register below <br/> <br/> Please note: If you've applied for your first product with us in the last 7 days, you'll have to wait until you receive your product details in the post before you can use Tallyport.`,
    button('Re-register'),
    noIcon,
    uncoded,
    titlebar(null, 'closebutgoback'),
  ),
  /** Who they are says whether they are registered. */
  M902: err01(
    System,
    "We're not sure that you're registered",
    "The connection broke off before we knew. Please tell us once more who you are, and we'll go on from there.",
    button('Continue', route('identifyCustomer?tab=personalDetails', { clearHistory: true })),
  ),
})
