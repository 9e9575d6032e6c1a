/*
 * Defines the screens for saving a listed or a freely entered amount with a tap: the explanation,
 * the form, the confirmation of an amount chosen elsewhere, and the result. The form and the
 * confirmation share one view model, which turns the chosen position into an amount, checks it
 * against the limits and prepares the lines for the sheet. The form's controller validates and
 * reports, then fires an event; the transfer itself is left to whoever shows the screens.
 */
import { Reports } from '#analytics/reports'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { FormRow } from '#ccl/component/form/form-row'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { CurrencyField } from '#ccl/component/input/text-field'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer, DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { TapStashAccountModule } from '#ccl/component/list/account-panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import type { MessageConfig } from '#framework/message'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { getMessage } from '#messages/catalogue'
import { MessagePartial } from '#messages/message-partial'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import { entryChecks } from '#rules/input'
import { flag, list, number, value } from '#screen/fields'
import { app } from '#shell/application'
import { GuidTabBar } from '#shell/guid-tab-bar'
import { SessionState } from '#shell/session-state'
import { line, linesOf } from '../pay/results'
import { tapExample } from './examples'

/** Before the login, the society's logo stands in place of a title, and the tabs lead on. */
const titlebar = (spoken: string) => () =>
  SessionState.getAuthenticated()
    ? { title: 'Tap Stash', leftBtn: 'backorcancel' }
    : { titleScreenReaderText: `${spoken}. The Quillmarsh Logo.` }

/**
 * A function, so that the login is looked up when the tabs are made, not when the module loads.
 */
const dockedBottom = () => [GuidTabBar.create({ activeIndex: 2, authenticated: SessionState.getAuthenticated() })]

/** Explains saving with a tap to who hasn't set it up, or can't. */
export const TapStashIntro = screen({
  name: 'Quillmarsh.view.Payments.TapStashIntro',
  base: AutoScrollContainer,
  model: model({ notEligibleForTapStash: flag(false) }),
  controller: forwards(['setUp']),
  titlebar: titlebar('Learn more about our Tap Stash feature'),
  dockedBottom,
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h1', cls: 'ccl-center', html: content('BACT0017') }),
        tapExample('Example of Tap Stash feature displayed on a device'),
        Actions.create({
          binder: { hidden: '{notEligibleForTapStash}' },
          items: [PrimaryButton.create({ titleText: 'Set up Tap Stash', handler: 'setUp' })],
        }),
      ],
    }),
  ],
})

interface AmountOption {
  /**
   * What the bar shows, by its `displayKey`.
   */
  key: string
  /** Null for an amount of the member's own. */
  value: number | null
  screenReaderText?: string
  screenReaderTextSelected?: string
}

/**
 * The null value is what makes an option the custom one: `isCustomAmount` tests for that, not for
 * the key.
 */
const OTHER: AmountOption = {
  key: 'Other',
  value: null,
  screenReaderText: 'Other',
  screenReaderTextSelected: 'Other. The content below offers the option to enter your amount.',
}

/**
 * The custom option must stay last, because `reportChoice` takes the last position for it. From
 * [5, 10, 20] come four options, with 'Other' at index 3.
 */
export const formatTransferAmounts = (amounts: readonly number[]): AmountOption[] => [
  ...amounts.map((value) => ({ key: amount(value), value })),
  OTHER,
]

/**
 * The amount follows from `transferAmountIndex`. With options for 5, 10 and 20, index 1 saves 10,
 * and index 3 saves whatever is in `otherAmount`. A missing index is looked up as -1, which gives
 * no choice and a null amount; a listed amount of 0 becomes null as well. The checks look at
 * `savingAmount`, so listed and entered amounts meet the same limits.
 */
class TapStashViewModel extends model({
  sourceAccount: value<AccountModel>(),
  targetAccount: value<AccountModel>(),
  transferAmountList: list<AmountOption>([]),
  minimumSaverAmount: number(),
  maximumSaverAmount: number(),
  transferAmountIndex: number(),
  isRoundup: flag(false),
})
  .until('otherAmount', (m) => [m.transferAmountIndex], number())
  .computed('chosen', (m) => m.transferAmountList[m.transferAmountIndex ?? -1] ?? null)
  .computed('isCustomAmount', ({ chosen }) => chosen !== null && chosen.value === null)
  .computed('savingAmount', ({ chosen, isCustomAmount, otherAmount }) =>
    isCustomAmount ? otherAmount : chosen?.value || null,
  )
  /** From where and to where stands on a sheet of its own. */
  .computed(
    'simpleMessageData',
    ({ savingAmount, sourceAccount }) =>
      sourceAccount && getMessage('M520', savingAmount, null, null, 'save', 'backToParent').config,
  )
  .computed('lines', ({ savingAmount, sourceAccount: from, targetAccount: to }) =>
    linesOf({
      fromName: from?.AccountDescription,
      fromNumber: from?.AccountNumber,
      toName: to?.AccountDescription,
      toNumber: to?.AccountNumber,
      amount: savingAmount!,
    }),
  )
  .checks([
    ...entryChecks('savingAmount', { mandatory: true, dataType: 'Amount' }),
    { type: 'greaterOrEquals', field: 'savingAmount', minValueField: 'minimumSaverAmount' },
    { type: 'lessOrEquals', field: 'savingAmount', maxValueField: 'maximumSaverAmount' },
  ]) {}

/** As long as a slow tap takes, in milliseconds. */
const TAP = 400

class TapStashViewController extends ViewController<TapStashViewModel, { save: [] }> {
  /**
   * Cancels the pending return of the tabs; does nothing until `showTabs` has run once.
   */
  private keepTabsAway = () => {}

  /**
   * Reports only moves to or from the custom option. With four options, 0 to 3 reports the entry
   * of another amount, 3 to 1 reports the screen itself again, and 0 to 1 reports nothing.
   */
  reportChoice(_bar: SelectorBar, chosen: number, before: number | null): void {
    const other = this.viewModel.values.transferAmountList.length - 1
    if (chosen === other) Reports.trackState('Payments.TapStashOtherAmount')
    else if (before === other) Reports.trackState(this.view)
  }

  /** The tabs make room at once: the phone tells of its keyboard only when that stands. */
  hideTabs(): void {
    // Without this, a focus that returns within the 400 milliseconds would have the tabs come back
    // while the member types.
    this.keepTabsAway()
    app.fire('showkeyboard')
  }

  /** They come back after the tap that has ended the typing, which would miss its button otherwise. */
  showTabs(): void {
    this.keepTabsAway = this.view.after(TAP, () => app.fire('hidekeyboard'))
  }

  /**
   * Reached from the button and from the enter key in the field. Whichever check fails, the one
   * message names both limits, so these must have been set before the screen is used: with 1 and
   * 50, an entry of 60 fires nothing and shows them.
   */
  save(): void {
    const { minimumSaverAmount, maximumSaverAmount } = this.viewModel.values
    if (this.viewModel.isValid()) this.fire('save')
    else showMessage(getMessage('M217', minimumSaverAmount!, maximumSaverAmount!))
  }
}

const { FROM, TO } = TapStashAccountModule.FIELD_TYPES

/** Saves one of the member's usual amounts, or another. */
export const TapStashScreen = screen({
  name: 'Quillmarsh.view.Payments.TapStash',
  base: AutoScrollContainer,
  model: TapStashViewModel,
  controller: TapStashViewController,
  titlebar: titlebar('Make a transfer using Tap Stash'),
  dockedBottom,
  // The entry field is bound to be hidden unless the custom option is chosen. Its focus and blur
  // move the tabs out of the way and back.
  items: () => [
    Page.create({
      items: [
        TapStashAccountModule.create({ fieldType: FROM, binder: { rowItems: '{sourceAccount}' } }),
        TapStashAccountModule.create({ fieldType: TO, binder: { rowItems: '{targetAccount}' } }),
        FormRow.create({
          label: 'Amount:',
          items: [
            SelectorBar.create({
              displayKey: 'key',
              binder: { options: '{transferAmountList}', selected: '{transferAmountIndex}' },
              vcListeners: { change: 'reportChoice' },
            }),
          ],
        }),
        FormRow.create({
          label: 'Enter amount:',
          binder: { hidden: '{!isCustomAmount}', hint: 'Maximum {maximumSaverAmount:amount}' },
          items: [
            CurrencyField.create({
              screenReaderText: 'Enter amount',
              binder: { value: '{otherAmount}' },
              vcListeners: { focus: 'hideTabs', blur: 'showTabs', enter: 'save' },
            }),
          ],
        }),
        Actions.create({ items: [PrimaryButton.create({ titleText: 'Save it!', handler: 'save' })] }),
      ],
    }),
  ],
})

/** Asks once more before an amount is saved that was chosen elsewhere. */
export const TapStashSimple = screen({
  name: 'Quillmarsh.view.Payments.TapStashSimple',
  base: DynamicDockingContainer,
  model: TapStashViewModel,
  controller: forwards(['save']),
  titlebar: { title: 'Tap Stash', leftBtn: null },
  // Here 'save' is forwarded straight to the listener and doesn't pass the check in
  // `TapStashViewController`, so the amount has to be within the limits when the screen opens.
  items: () => [
    MessagePartial.create({
      binder: { message: '{simpleMessageData}' },
      items: [RowGroup.create({ cls: 'tap-stash-saving', itemTpl: line, binder: { rowItems: '{lines}' } })],
    }),
  ],
})

/**
 * Shows a message that the caller has made; the model names no default for it, so `messageData`
 * must be set.
 */
export const TapStashSuccess = screen({
  name: 'Quillmarsh.view.Payments.TapStashSuccess',
  base: DynamicDockingContainer,
  model: model({ messageData: value<MessageConfig>() }),
  titlebar: { title: 'Tap Stash', leftBtn: null },
  items: () => [MessagePartial.create({ binder: { message: '{messageData}' } })],
})
