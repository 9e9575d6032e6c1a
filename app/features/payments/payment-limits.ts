/*
 * Defines the screens that tell a member which limit an amount has met, what is still possible
 * today, and what the limits are. Where a limit was met, the numeric reason is first reduced to a
 * concern; texts and the rows that lead further follow from that and from whether a standing order
 * is being amended. The screens share one controller, which opens the online page itself and fires
 * `explain` for others to act on. Amounts are in pounds here: the route's pence are divided by 100
 * before they arrive.
 */
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { ScopeButton } from '#ccl/component/button/panel-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { amount } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model, type ViewModel } from '#framework/view-model'
import { PaymentLimitReason } from '#model/enums/payments'
import { ScopeButton as scopeRow } from '#rows/row-group'
import { flag, number } from '#screen/fields'
import { html } from '#screen/markup'
import { openConfiguredLink } from '#shell/links'

// How much the society lets leave an account in a day. What meets a limit is a payment, or the amendment of a standing order.

interface FurtherMessage {
  /**
   * Serves as the row's title and also as the text of the tap report.
   */
  title: string
  text: string
  wish: 'readOnline' | 'explain'
}

/** In pounds: what may leave a current account in a day, whoever is paid. */
const OVERALL = amount(100_000, true)

const waysToPay = (title: string): FurtherMessage => ({
  title,
  text: 'There may be other ways to pay.',
  wish: 'readOnline',
})
const whatAreLimits: FurtherMessage = {
  title: 'What are daily payment limits?',
  text: 'To help keep your money safe, we limit how much you can pay each day.',
  wish: 'explain',
}

const becauseOfPayee =
  "We've limited what you can pay to this account because you don't pay them very often. This is to help keep your money safe."
/**
 * Ends in a space because the amount and the full stop are appended where it is used.
 */
const becauseOfAccount = "That's because the overall daily limit for certain payments from a current account is "

/**
 * Only the first two offer rows that lead further; 'blocked' has neither those nor a word about
 * midnight. The table below must name every member of the enum, or it won't compile.
 */
type Concern = 'payee' | 'account' | 'blocked'

/** What a limit is about. */
const concerns: Record<number, Concern> = {
  [PaymentLimitReason.IndividualPayeeDaily]: 'payee',
  [PaymentLimitReason.PayeeTypeDaily]: 'payee',
  [PaymentLimitReason.SourceAccountDaily]: 'account',
  [PaymentLimitReason.PayeeBlockedFromThisAccount]: 'blocked',
  [PaymentLimitReason.PayeeBlocked]: 'blocked',
} satisfies Record<PaymentLimitReason, Concern>

/**
 * Without a reason the lookup uses -1, so both a missing reason and a number outside the table
 * give null. Callers have to treat that as a case of its own.
 */
const concernOf = (reason: number | null): Concern | null => concerns[reason ?? -1] ?? null

/**
 * A row's `wish` is the name of the method that it calls, so `readOnline` and `explain` can't be
 * renamed without the type of `wish`. `explain` chooses no route itself: whoever shows the screen
 * hears the event and picks one, as it differs between a payment and an amendment.
 */
class LimitViewController extends ViewController<ViewModel, { explain: [] }> {
  /**
   * The tap is reported before the wish is carried out, because that may lead away from the
   * screen.
   */
  choose(row: TemplateButton): void {
    const { title, wish } = row.getData() as FurtherMessage
    reportTap(title)
    this[wish]()
  }

  /** The society's page about transfer limits, which all of these screens lead to. */
  readOnline(): void {
    openConfiguredLink('PaymentLimits')
  }

  /**
   * Buttons with this handler don't pass through `choose`, so the tap is reported here.
   */
  findOutMore(): void {
    reportTap(FIND_OUT_MORE)
    this.readOnline()
  }

  explain(): void {
    this.fire('explain')
  }
}

/**
 * Label and report share this text. It can stand below the class because the class reads it only
 * when a button is tapped, after the module has loaded.
 */
const FIND_OUT_MORE = 'Find out more online'

function reportTap(text: string): void {
  Reports.trackAction('tapped', userAction({ name: 'button', action: 'tapped', text }))
}

/**
 * Makes a new group at each call. Its rows follow the model's `further`, so a screen that uses it
 * must compute that list.
 */
const furtherRows = () =>
  RowGroup.create({ itemTpl: scopeRow, btnHandler: 'choose', binder: { rowItems: '{further}' } })

/**
 * The text goes through the binder, so that names in braces such as {once} are filled in from the
 * model.
 */
const aside = (text: string) => BasicMessage.create({ binder: { message: text } })

/** Those who are amending a standing order can't pay another way instead. */
const furtherMessages = (other: string, { isAmendment }: { isAmendment: boolean | null }) =>
  isAmendment ? [whatAreLimits] : [waysToPay(other), whatAreLimits]

/**
 * Spread first in each screen, so that a screen can still name buttons of its own, as
 * `RbpLimitReached` does.
 */
const shared = { controller: LimitViewController, buttons: [] }

/** The amount is above what can be paid today. */
export const RbpLimitExceeded = noticeScreen({
  ...shared,
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.RiskBasedPayments.RbpLimitExceeded',
  titlebar: { title: 'Limit Error', leftBtn: 'back' },
  model: model({ isAmendment: flag(false), reason: number(0), most: number(-1) }).computed('further', (m) =>
    ['payee', 'account'].includes(concernOf(m.reason) ?? '')
      ? furtherMessages(`Need to pay more than ${amount(m.most, true)}?`, m)
      : [],
  ),
  icon: 'large_bi_col_icon_warning_2_rgb',
  iconColour: 'orange-1',
  heading: ({ reason }) =>
    concernOf(reason) === 'account'
      ? 'That amount is above the overall daily limit'
      : 'That amount is above the daily payment limit',
  // For 'account' the overall limit is the explanation; every other concern, and none at all, gets
  // the one about payees. A route with 25050 pence arrives as a `most` of 250.5, and that is the
  // sum named here.
  text: ({ reason, most }) => {
    const upTo = `You can set up payments to this account for up to ${amount(most, true)} in the app today.`
    return concernOf(reason) === 'account'
      ? `${upTo} ${becauseOfAccount}${OVERALL}.`
      : html`${upTo}<br><br>${becauseOfPayee}`
  },
  items: () => [aside('The limit resets at midnight.'), furtherRows()],
})

/** Nothing more can be paid today, or not to this payee. */
export const RbpLimitReached = noticeScreen({
  ...shared,
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.RiskBasedPayments.RbpLimitReached',
  titlebar: { title: 'Limit Reached', leftBtn: 'back' },
  model: model({ isAmendment: flag(false), reason: number(0) })
    .computed('whenAgain', ({ reason, isAmendment }) => {
      // Null hides the line on the screen. For 'account' the text below already speaks of
      // midnight, and a blocked payee gets no promise of a later time. A reason without a concern
      // keeps the line.
      const concern = concernOf(reason)
      if (concern === 'account' || concern === 'blocked') return null
      return isAmendment
        ? 'You can increase the payment amount to this account after midnight.'
        : 'You can set up more payments to this account after midnight.'
    })
    .computed('further', (m) =>
      ['payee', 'account'].includes(concernOf(m.reason) ?? '')
        ? furtherMessages('Need to set up a payment to this account today?', m)
        : [],
    ),
  icon: 'cross',
  iconColour: 'red-1',
  heading: ({ isAmendment }) =>
    isAmendment ? "You can't increase this amount today" : "You can't make this payment in the app today",
  text: ({ reason, isAmendment }) => {
    switch (concernOf(reason)) {
      case 'payee':
        return html`You have already reached the daily limit for the account you're paying.<br><br>${becauseOfPayee}`
      case 'account':
        return `You can set up more payments to this account after midnight. ${becauseOfAccount}${OVERALL}.`
      case 'blocked':
        return isAmendment
          ? "You can't amend this standing order in the app today. This is to help keep your money safe."
          : "You can't make a payment to this account, your account does not allow this transaction."
      // A reason without a concern has no text: the heading and the line about midnight then have
      // to suffice.
      default:
        return null
    }
  },
  items: () => [BasicMessage.create({ binder: { message: '{whenAgain}', hidden: '{!whenAgain}' } }), furtherRows()],
  buttons: [{ text: ({ isAmendment }) => (isAmendment ? null : 'View my accounts'), event: 'leave' }],
})

/** The amount is above what can be paid at once, though several payments would do. */
export const RbpDefaultExceeded = noticeScreen({
  ...shared,
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.RiskBasedPayments.RbpDefaultExceeded',
  titlebar: { title: 'Limit Information', leftBtn: 'back' },
  model: model({ most: number(-1) })
    .computed('once', (m) => amount(m.most, true))
    .computed('twice', (m) => amount(2 * (m.most ?? 0), true)),
  icon: 'large_icon_info',
  heading: (m) => `You can pay up to ${m.once} in one go`,
  text: (m) => `To pay more than ${m.once} to this account, you'll have to set up multiple payments.`,
  // For a `most` of 10000, `once` is that amount and `twice` is 20000, so the example tells of two
  // payments of 10000 each.
  items: () => [
    aside('For example, to pay {twice} you need to make 2 payments of {once} each.'),
    RowGroup.create({
      rowItems: [
        ScopeButton.create({
          text: 'There may be other ways to pay',
          handler: 'readOnline',
          binder: { title: 'Need to pay more than {once} in one go?' },
        }),
      ],
    }),
  ],
})

/** What can be paid to this payee today. */
export const RbpLimitGuidance = noticeScreen({
  ...shared,
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.RiskBasedPayments.RbpLimitGuidance',
  titlebar: { title: 'Limit Information', leftBtn: 'back' },
  model: model({ limit: number(0), AvailableBalance: number() })
    .computed('further', ({ limit }) =>
      furtherMessages(`Need to pay more than ${amount(limit)}?`, { isAmendment: false }),
    )
    .computed('isBalanceKnown', (m) => m.AvailableBalance !== null),
  icon: 'large_icon_info',
  heading: ({ limit }) => `The daily payment limit for the account you're paying is ${amount(limit)}`,
  text: [becauseOfPayee, "You'll just need to have enough money in your account or arranged overdraft."],
  // The balance is hidden only while it is null, so an account with nothing in it still shows its
  // zero. The rows at the end offer both ways on, as `further` is computed here for a payment and
  // not for an amendment.
  items: () => [
    Html.create({
      tag: 'p',
      cls: 'ccl-text-body-small',
      role: 'text',
      binder: {
        html: 'Available balance: {AvailableBalance:amount}',
        screenReaderText: 'Available balance {AvailableBalance:accessibleAmount}',
        hidden: '{!isBalanceKnown}',
      },
    }),
    aside(
      'This limit applies to any payment you set up to this account in the app today, including ones you schedule for the future. It resets at midnight.',
    ),
    furtherRows(),
  ],
})

/**
 * Pairs of title and text, in the order shown. `as const` keeps them as tuples, so that the row
 * template can take each apart by position.
 */
const keyPoints = [
  [
    'You can now pay more than £10,000 in one go',
    "You can send payments of more than £10,000, unless we've set a lower limit on the account you're paying.",
  ],
  [
    'There are daily payment limits on payees',
    "We'll work out a limit based on who you're paying. We'll also look at how often you pay them and any other payments to them you've set up that day. You can check all of this when setting up a payment.",
  ],
  [
    `There's an overall daily limit of ${OVERALL}`,
    `In general, you can send a total of up to ${OVERALL} from a current account each day. To send more, you'll need to request a CHAPS payment or visit a Quillmarsh branch.`,
  ],
] as const

/**
 * One flag changes the page: true gives the news with a button to go on, false gives the summary
 * that the `info` routes open. News is the default, so whoever wants the summary must say `isNews:
 * false`.
 */
class LimitInfoViewModel extends model({
  /** Before the first payment on this phone, which can then go on. */
  isNews: flag(true),
})
  .computed('title', (m) => (m.isNews ? 'Changes to daily payment limits' : 'What are daily payment limits?'))
  .computed('introduction', (m) => (m.isNews ? "Here's what's changed:" : "Here's a summary:")) {}

const findOutMore = { titleText: FIND_OUT_MORE, handler: 'findOutMore' }

/** What the limits are. */
export const RbpInfo = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.RiskBasedPayments.RbpInfo',
  base: AutoScrollContainer,
  model: LimitInfoViewModel,
  controller: forwards(['goOn'], { base: LimitViewController }),
  titlebar: { title: 'Daily Payment Limits', leftBtn: 'back' },
  scrollTop: true,
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h1', binder: { html: '{title}' } }),
        Html.create({
          tag: 'p',
          html: 'To help keep your money safe, there are certain daily limits on how much you can pay others from a current account. You can find full details about when the limits apply on our website.',
        }),
        RowGroup.create({
          binder: { titleText: '{introduction}' },
          itemTpl: ([title, text]: (typeof keyPoints)[number]) =>
            html`<span class="ccl-captioned"><strong>${title}</strong><span>${text}</span></span>`,
          rowItems: keyPoints.map((point) => ({ data: point })),
        }),
        Actions.create({
          // Exactly one button to read more is visible: the secondary one beside 'Continue to
          // payment' for news, the primary one alone otherwise.
          items: () => [
            PrimaryButton.create({
              titleText: 'Continue to payment',
              handler: 'goOn',
              binder: { hidden: '{!isNews}' },
            }),
            SecondaryButton.create({ ...findOutMore, binder: { hidden: '{!isNews}' } }),
            PrimaryButton.create({ ...findOutMore, binder: { hidden: '{isNews}' } }),
          ],
        }),
      ],
    }),
  ],
})
