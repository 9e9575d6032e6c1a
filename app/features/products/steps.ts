/*
 * Defines the screens a member goes through to open a savings account, from the texts to read to
 * the confirmation. They build on one model, step, which gives them the product's name and a title
 * made from it; PersonalInformation stands apart with a fixed title. The screens decide nothing
 * about their order: a button fires an event such as goOn, submit or restart, and the listener
 * chooses what comes next. On the confirmation, closed has three states: null leaves its sentence
 * out, while true and false choose between two texts.
 */
import { LinkButton, PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Playback } from '#ccl/component/form/playback'
import type { Played } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { shownAndSpoken } from '#ccl/spoken'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import { flag, list, text, wording } from '#screen/fields'
import { html } from '#screen/markup'

/** The title of every step. */
export const openA = (name: string | null | undefined) => `Open a ${name ?? ''}`

/**
 * The title follows productName, so a name of Cash ISA gives Open a Cash ISA, and without a name
 * the title ends after the article. A screen that needs more fields extends this model by with and
 * keeps the title. The flag hasPreferences hides the link to the personal information before
 * sending and adds a paragraph to the confirmation.
 */
const step = model({
  productName: text(),
  /** Members say in their settings how the society may use what it knows of them. */
  hasPreferences: flag(false),
}).computed('title', ({ productName }) => openA(productName))

/**
 * Spreading this into a screen is shallow: a titlebar given afterwards replaces the whole one
 * here. That is why toRead repeats leftBtn and the title when it adds a spoken title.
 */
const inJourney = {
  base: AutoScrollContainer,
  extendedTimeout: true,
  titlebar: { leftBtn: 'backorcancel', binder: { title: '{title}' } },
} as const

/** Something to read before going on. */
const toRead = (name: string, button: string, titleScreenReaderText = '{title}') =>
  screen({
    name,
    ...inJourney,
    titlebar: { leftBtn: 'backorcancel', binder: { title: '{title}', titleScreenReaderText } },
    model: step.with({ words: wording() }),
    controller: forwards(['goOn']),
    // The text comes from words, which has to be applied for each screen, as it has no default
    // here. The button fires goOn without saying which screen it was on, so the listener has to
    // tell them apart by the screen it listens to.
    items: () => [
      Page.create({
        items: [
          Html.create({ cls: 'ccl-cms', binder: { html: '{words}' } }),
          Actions.create({ items: [PrimaryButton.create({ titleText: button, handler: 'goOn' })] }),
        ],
      }),
    ],
  })

/**
 * The third argument is a binding with words after it, so for Cash ISA the title is spoken as Open
 * a Cash ISA. Financial services scheme information.
 */
export const FscsInfo = toRead(
  'Quillmarsh.view.Products.FscsInfo',
  'Continue',
  '{title}. Financial services scheme information',
)

/**
 * The three screens that use this label ask for agreement, but going on is the one thing they
 * report; no acceptance is kept in their models. They give no spoken title, so the visible one is
 * read out.
 */
const ACCEPT = 'Accept & Continue'
export const ProductTermsAndConditions = toRead('Quillmarsh.view.Products.Savings.ProductTermsAndConditions', ACCEPT)
export const IsaDeclaration = toRead('Quillmarsh.view.Products.Savings.IsaDeclaration', ACCEPT)
export const HelpToBuyDeclaration = toRead('Quillmarsh.view.Products.Savings.HelpToBuyDeclaration', ACCEPT)

/** Whoever has an ISA elsewhere may want to bring it along. */
export const IsaTransferIn = noticeScreen({
  name: 'Quillmarsh.view.Products.Savings.IsaTransferIn',
  model: step,
  titlebar: inJourney.titlebar,
  icon: 'savings_isas',
  iconColour: 'green-1',
  heading: 'Have an ISA with someone else?',
  text: [
    'We can move money from your old ISAs into your new Quillmarsh ISA.',
    () =>
      html`<ul><li>Free transfer service - we request the transfer on your behalf</li>
<li>Having one savings account makes it easier to manage your money</li></ul>`,
  ],
  buttons: [
    { text: 'Transfer from a non-Quillmarsh ISA', event: 'transferIn' },
    { text: 'No thanks', event: 'goOn' },
  ],
})

/**
 * The answers in played are shown as they are given, so they must be complete before the screen
 * is. The text above them depends on whether the funding account is to be closed: true takes
 * BACT0449 and false, the default, BACT0274, both filled with the product's name at place 0.
 */
class CheckAndConfirmViewModel extends step
  .with({ played: list<Played>([]), closeFundingAccount: flag(false) })
  .computed('scopeText', ({ productName, closeFundingAccount }) =>
    fill(closeFundingAccount ? 'BACT0449' : 'BACT0274', { 0: productName }),
  ) {}

/** The application as it will be sent. */
export const CheckAndConfirm = screen({
  name: 'Quillmarsh.view.Products.CheckAndConfirm',
  ...inJourney,
  model: CheckAndConfirmViewModel,
  controller: forwards(['showPersonalInformation', 'submit', 'restart']),
  // Nothing can be changed on this page: a member either submits what is played back or restarts.
  // The link is hidden when hasPreferences is true, and since that starts as false, it shows
  // unless the flag is applied.
  items: () => [
    Page.create({
      items: [
        Html.create({
          tag: 'h2',
          html: shownAndSpoken(
            'Check and confirm your account details',
            'Please check the following details and confirm to open your new savings account',
          ),
        }),
        Html.create({ cls: 'ccl-text-body-small', binder: { html: '{scopeText}' } }),
        Playback.create({ binder: { rowItems: '{played}' } }),
        BasicMessage.create({ message: 'You can update your address in the Banking App or Internet Bank' }),
        LinkButton.create({
          titleText: "How we'll use your personal information",
          handler: 'showPersonalInformation',
          binder: { hidden: '{hasPreferences}' },
        }),
        Actions.create({
          items: [
            PrimaryButton.create({ titleText: 'Submit application', handler: 'submit' }),
            SecondaryButton.create({ titleText: 'Restart application', handler: 'restart' }),
          ],
        }),
      ],
    }),
  ],
})

export const PersonalInformation = screen({
  name: 'Quillmarsh.view.Communication.PersonalInformation',
  base: AutoScrollContainer,
  extendedTimeout: true,
  titlebar: { title: 'How We Use Your Information' },
  // The text is read when the items are built, and there is no model to fill and no event to hear.
  items: () => [Page.create({ items: [Html.create({ cls: 'ccl-cms', html: content('BAMSG0312') })] })],
})

/** The new account is open. */
export const Confirmation = noticeScreen({
  name: 'Quillmarsh.view.Products.Savings.Confirmation',
  model: step.with({ emailSent: flag(false), closed: flag() }),
  titlebar: { leftBtn: 'closeifchild', binder: { title: '{title}' } },
  icon: 'icon_information_success',
  iconColour: 'positive-positive',
  heading: 'BACT0294',
  text: [
    ({ closed }) => closed !== null && content(closed ? 'BACT0450' : 'BACT0451'),
    ({ emailSent, productName }) => fill(emailSent ? 'BACT0295' : 'BACT0301', { 0: productName }),
    ({ hasPreferences }) => hasPreferences && content('BACT0594'),
  ],
  buttons: [
    {
      text: 'View my accounts',
      event: 'viewAccounts',
      screenReaderText: 'View my accounts. Select to go back to your accounts',
    },
    {
      text: 'Close',
      event: 'leave',
      screenReaderText: 'Close. Select to close this application page and go back to our products',
    },
  ],
})
