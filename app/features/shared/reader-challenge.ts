/*
 * Builds two card reader screens from one template; they differ in name, title, heading and the
 * words of their instructions. The model holds the card ending, the number to key in and the
 * amount to sign, and the list of steps is computed from these together with the screen's words.
 * The controller only passes on what the member decides: cancel after a message, prove after the
 * checks on the passcode. Sending the passcode is left to whoever listens for prove.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import type { Step } from '#ccl/component/content/steps'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { getIconWithClass } from '#ccl/icons'
import { createTag } from '#ccl/images'
import { content } from '#framework/cms'
import { accessibleSignAmount, signAmount } from '#framework/formatters/amounts'
import { accessiblePhoneNumber } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { entryChecks } from '#rules/input'
import type { Container } from '#screen/container'
import { flag, number, text, type Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { CardReaderViewModel, cardReaderEntry } from './card-reader'
import { onWebsite, orderCardReader, requestNewPassnumber } from './new-passnumber'

/** How the reader is used: the screens that ask it say the same in different words. */
interface ReaderWords {
  /**
   * Gets null where the card's ending isn't known, and must then give a sentence that does without
   * it.
   */
  insert: (lastDigits: string | null) => string
  /** Without an amount to sign, how the reader is told to answer a number. */
  respond: Step
  pin: Step
  reference: (number: string) => { shown: Wording; spoken: string }
  /** Says where the reader's answer goes, where nothing below does. */
  enterPasscode: Step[]
}

interface Wordings extends ReaderWords {
  name: string
  title: string
  /** Above the field for the reader's answer. */
  passcodeLabel?: string
  heading: () => Container
}

/**
 * Puts the picture of a reader's key into a sentence. Each step that shows one also has a spoken
 * text that names the key in words.
 */
const key = (name: 'rca_tick' | 'rca_arrows' | 'rca_ok') =>
  getIconWithClass(name, name === 'rca_ok' ? 'rca-button-icon' : 'rca-button-icon-mid')

/**
 * The picture and its spoken name are passed separately, so a caller must see to it that both mean
 * the same key.
 */
const select = (name: 'rca_tick' | 'rca_arrows', spoken: string): Step => ({
  shown: html`Press ${key(name)} when asked to 'Select Function'`,
  spoken: `Press the ${spoken} when asked to select function.`,
})

/**
 * Borrows the formatter for phone numbers to have a reference number read out. The shown text
 * keeps the number as it came.
 */
const spelled = (digits: string) => accessiblePhoneNumber(digits)

/** Asks the card reader: for its answer to a number, or for the signature under an amount. */
export class ReaderChallengeViewModel extends CardReaderViewModel.with({
  /** The number to key into the reader. */
  unpredictableNumber: text(''),
  /** Null where there is nothing to sign. */
  transactionAmount: number(),
  showPassnumberContent: flag(false),
})
  .computed('additionalInfo', (m) =>
    m.transactionAmount === null
      ? 'To ensure your security, you will need your Quillmarsh card and card reader to provide an additional level of verification.'
      : content('BACT0135'),
  )
  .checks(entryChecks('passcode', { characterCount: { exactly: 8 }, dataType: 'Numeric' })) {}

/**
 * Derived from the class, so that a field added to the model is at once known to the functions
 * that compute from its values.
 */
export type ReaderChallengeValues = ReaderChallengeViewModel['$values']

/** Every challenge can be cancelled, once the member has said so twice. */
export class ChallengeViewController extends ViewController<ViewModel, { cancel: []; prove: [] }> {
  /**
   * The event is fired by the callback that the message is given, so opening the message cancels
   * nothing yet.
   */
  cancel(): void {
    showMessage(getMessage('M357', () => this.fire('cancel')))
  }

  /**
   * On the reader screens the checks want exactly eight digits. With seven, nothing is fired and
   * the member stays where they are.
   */
  prove(): void {
    if (this.validateForm()) this.fire('prove')
  }
}

/**
 * Takes the words first and gives back a function of the model's values, which is the form that
 * computed needs. The words are thus fixed for a screen, while the steps follow the values.
 */
export function readerSteps(words: ReaderWords) {
  return ({ cardEnding, unpredictableNumber, transactionAmount: amount }: ReaderChallengeValues): Step[] => {
    // Only null means that there is nothing to sign. An amount of 0 would still get its step here,
    // and the tick sign below.
    const signing: Step[] =
      amount === null
        ? []
        : [
            {
              shown: html`Enter the transaction amount <b>${signAmount(amount)}</b> and press ${key('rca_ok')}`,
              spoken: `Enter the transaction amount ${accessibleSignAmount(amount)} and press OK.`,
            },
          ]
    // The order is the one in which the member works through the reader. With selectFunction and
    // an amount there are six steps: insert, tick sign, PIN, reference number, amount, passcode.
    // With null there are five, as the amount drops out and the words' own respond step takes the
    // place of the tick sign.
    return [
      { shown: words.insert(cardEnding) },
      amount === null ? words.respond : select('rca_tick', 'tick sign'),
      words.pin,
      words.reference(unpredictableNumber ?? '') as Step,
      ...signing,
      ...words.enterPasscode,
    ]
  }
}

/**
 * Each call derives a model class of its own, because the computed steps are bound to the words of
 * that one screen.
 */
const readerChallenge = (words: Wordings) =>
  screen({
    name: words.name,
    base: DynamicDockingContainer,
    model: class extends ReaderChallengeViewModel.computed('steps', readerSteps(words)) {},
    controller: ChallengeViewController,
    titlebar: { title: words.title, leftBtn: { titleText: 'Cancel', handler: 'cancel' } },
    alignTop: true,
    // The ways to a new passnumber or card reader are built with the rest, but stay hidden until
    // showPassnumberContent is set; it starts out false.
    items: () => [
      Page.create({
        items: [
          words.heading(),
          ...cardReaderEntry(words.passcodeLabel),
          Group.create({
            binder: { hidden: '{!showPassnumberContent}' },
            items: [requestNewPassnumber('Request a new passnumber', onWebsite), orderCardReader()],
          }),
          Actions.create({ items: [PrimaryButton.create({ titleText: 'Confirm', handler: 'prove' })] }),
        ],
      }),
    ],
  })

/**
 * Stands apart from the screen that spreads it, so that it can also be handed to readerSteps
 * elsewhere and give the same steps.
 */
export const selectFunction: ReaderWords = {
  insert: (card) =>
    card ? `Insert your card ending ${card} into the card reader` : 'Insert your card into card reader',
  respond: select('rca_arrows', 'up and down arrows'),
  pin: { shown: html`Enter debit card PIN and press ${key('rca_ok')}`, spoken: 'Enter debit card pin and press OK.' },
  reference: (number) => ({
    shown: html`Enter the reference number <b>${number}</b> and press ${key('rca_ok')}`,
    spoken: `Enter the reference number ${spelled(number)} and press OK`,
  }),
  enterPasscode: [{ shown: 'Enter the passcode into the box below' }],
}

/** Confirms a payment or a change with the card reader. */
export const Rca = readerChallenge({
  name: 'Quillmarsh.view.Security.Challenge.Rca',
  title: 'Enter Passcode',
  ...selectFunction,
  // The paragraph is bound to additionalInfo, so it changes with the amount: a fixed sentence
  // about extra verification for null, a content text otherwise.
  heading: () =>
    Group.create({
      items: [
        Html.create({ cls: 'ccl-center', html: createTag('card_reader', { width: '48px', height: '70px' }) }),
        Html.create({ tag: 'p', binder: { html: '{additionalInfo}' } }),
      ],
    }),
})

/** The way on for somebody who doesn't know the digits that were asked for. */
export const ForgotPassnumberRcaEnabled = readerChallenge({
  name: 'Quillmarsh.view.Security.Challenge.ForgotPassnumberRcaEnabled',
  title: 'Forgotten Passnumber',
  insert: (card) => (card ? `Insert card ending ${card} into card reader` : 'Insert card into card reader'),
  respond: { shown: html`Press the Respond button ${key('rca_arrows')}`, spoken: 'Press the Respond button.' },
  pin: {
    shown: html`Enter your PIN and press OK button ${key('rca_ok')}`,
    spoken: 'Enter your pin and press OK button.',
  },
  // No step follows to say where the reader's answer goes: enterPasscode is empty here, since the
  // label above the field says it.
  reference: (number) => ({
    shown: html`Enter ${number} and press OK button ${key('rca_ok')}`,
    spoken: `Enter ${spelled(number)} and press OK button`,
  }),
  enterPasscode: [],
  passcodeLabel: 'Enter code shown on card reader',
  heading: () =>
    Group.create({
      items: [
        Html.create({ tag: 'h2', html: "Use your card reader to confirm it's you" }),
        Html.create({ tag: 'p', html: 'Using a card reader' }),
      ],
    }),
})
