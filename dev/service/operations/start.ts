/*
 * Answers requests for feature switches, content bundles, terms and the broadcast notice, from
 * fixed texts and from the member's own state. Both maps pair an operation's path with a handler
 * that gets the request's fields and the member. The handlers in `start` only read, while those in
 * `notices` also write to the member, so a later call sees what an earlier one changed.
 */
import type { BroadcastMessageModel, TermsAndConditionsModel } from '#model/communication/notices'
import type { CmsBundleContentModel } from '#model/utility/content'
import type { FeatureModel } from '#model/utility/feature'
import type { Answer, Operations } from '../operation'
import { bundlesFor } from '../texts/bundles'

/** Every feature the application asks for. */
export const FEATURES = [
  'AmendPayeeReference',
  'ApplePay',
  'CreditCardBalanceTransfer',
  'EnrichedTransactions',
  'GamblingBlock',
  'GooglePay',
  'GooglePayCC',
  'Help',
  'MakePaymentOrTransfer',
  'ManagePayment',
  'MarketingPreference',
  'Paperless',
  'PayNewOrExisting',
  'PendingTransactions',
  'QuickBalance',
  'Registration',
  'RiskBasedPayments',
  'SavingsGoal',
  'Settings',
  'TapStash',
  'ViewProducts',
  'ViewStatement',
]

/** What every start asks for before anyone is known. */
export const start = {
  'Utility/FeatureConfiguration/GetConfiguration': (_fields, { featuresOff }): Answer<FeatureModel>[] =>
    FEATURES.map((Name) => ({ Name, On: !featuresOff.has(Name) })),

  'Utility/Cms/BundleContent': (fields, member): Answer<CmsBundleContentModel> =>
    fields.oneOf('bundleName', bundlesFor(member)),

  'Communication/TermsAndConditions/GetLatest': (): Answer<TermsAndConditionsModel> => ({
    TermsAndConditions: TERMS,
  }),
} satisfies Operations

/**
 * Flag and message hang on the same stage, so an active notice has a text and an inactive one has
 * null.
 */
export const notices = {
  'Communication/GetBroadcastMessage/GetBroadcastMessage': (_fields, { stages }): Answer<BroadcastMessageModel> => ({
    BroadcastMsgActiveFlag: stages.has('BroadcastMessage'),
    Message: stages.has('BroadcastMessage') ? NEWS : null,
    Version: '1',
  }),
  'Communication/SetBroadcastMessage/SetBroadcastMessage': (fields, { stages }) => {
    // Deleting the stage is what silences the news: the next GetBroadcastMessage finds it gone. If
    // the flag isn't set, the stage stays and the news is sent again.
    if (fields.flag('HaveReadMessageDoNotShowAgain')) stages.delete('BroadcastMessage')
  },
  'Communication/Chat/GetToken': () => 'chat-token',
  'Security/Login/UpdateTourVersionSeen': (fields, member) => {
    member.tourVersionSeen = fields.number('tourVersion')
  },
} satisfies Operations

/**
 * This and `TERMS` stand below the maps that use them. That works because the handlers read them
 * when called, after the module has loaded; a map value that used them directly would throw a
 * ReferenceError.
 */
const NEWS = `
<p>On Sunday from 2am to 5am we're making the app better. You can't log in while we do, but your cards will work.</p>
<p>We're sorry if that's when you wanted to bank with us.</p>`

export const TERMS = `
<h2>Using the Quillmarsh app</h2>
<p>These terms are between you and Quillmarsh Building Society. They say what you can expect from us when you use
our app, and what we ask of you.</p>
<h3>Keeping your money safe</h3>
<p>Keep your passnumber and your card reader codes to yourself. We'll never ask you for all of your passnumber.</p>
<p>Tell us straight away if you lose your phone, or if you see a payment you don't recognise.</p>
<h3>If something goes wrong</h3>
<p>If money leaves your account without your say-so, we'll put it back by the end of the next working day, unless you
helped it happen on purpose or were very careless.</p>
<h3>Changing these terms</h3>
<p>We'll tell you at least two months before we change anything that matters. You can leave us at any time, and it
won't cost you anything.</p>`
