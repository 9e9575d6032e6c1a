/*
 * Asks for a yes or no on each marketing channel, either to change all answers or to give only
 * those still missing. `askFor` turns the stored answers into view model data, the binders show or
 * hide rows by it, and `answersOn` turns what is on view back into the stored shape. In between,
 * the controller fires `save` or `goOn` once every question asked has an answer; sending is left
 * to the listener. The channel table ties the three sets of names together.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { FormRow } from '#ccl/component/form/form-row'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { createTagFromImgPath } from '#ccl/images'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { showMessage } from '#messages/show'
import type { MarketingPreferencesModel } from '#model/customer/marketing'
import { MarketingPreferenceIndicator } from '#model/enums/customer'
import { getAppImagePath } from '#phone/images'
import { flag, number, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import type { Plain } from '#screen/record'
import { type LastKnown, lastKnown } from './last-known'

/**
 * `Unspecified` stands for a question not yet answered. It is the default in the model and no
 * option on the screen offers it.
 */
const { Yes, No, Unspecified } = MarketingPreferenceIndicator

/**
 * Joins a key of the stored record to the two view model fields that hold its answer and its
 * visibility. Binders are built from these names as strings, so they must match the model's fields
 * exactly.
 */
interface Channel {
  record: keyof Plain<MarketingPreferencesModel>
  answer: `${'online' | 'email' | 'phone' | 'post'}Answer`
  hidden: `${'online' | 'email' | 'phone' | 'post'}Hidden`
  label: string
  /**
   * The key of a content text, not the wording itself; `answerRow` looks it up.
   */
  text: string
  /** What a screen reader calls it. */
  spoken: string
}

/**
 * Kept apart from the others because its row stands outside the group that `asksOthers` hides.
 */
const adverts: Channel = {
  record: 'AllowOnlineAds',
  answer: 'onlineAnswer',
  hidden: 'onlineHidden',
  label: 'Internet Bank & Banking app',
  text: 'BACT0664',
  spoken: 'Relevant online ads',
}

const others: readonly Channel[] = [
  {
    record: 'AllowEmailMarketing',
    answer: 'emailAnswer',
    hidden: 'emailHidden',
    label: 'Emails',
    text: 'BACT0665',
    spoken: 'Emails',
  },
  {
    record: 'AllowPhoneMarketing',
    answer: 'phoneAnswer',
    hidden: 'phoneHidden',
    label: 'Calls',
    text: 'BACT0666',
    spoken: 'Phone',
  },
  {
    record: 'AllowMailMarketing',
    answer: 'postAnswer',
    hidden: 'postHidden',
    label: 'Letters',
    text: 'BACT0667',
    spoken: 'Letters',
  },
]

/**
 * The order here is also the order of keys in the records built by `byChannel`, which the
 * comparison in `lastKnown` depends on.
 */
const channels = [adverts, ...others]

export type MarketingAnswers = Pick<Plain<MarketingPreferencesModel>, Channel['record']>

/**
 * Each channel needs its `Answer` and `Hidden` field here. `goesOn` decides between the two ways
 * out: when it is true, `saveButton` is null and the page's own button shows instead.
 */
class MarketingPreferenceViewModel extends model({
  title: text('Marketing Preferences'),
  onlineAnswer: number(Unspecified),
  emailAnswer: number(Unspecified),
  phoneAnswer: number(Unspecified),
  postAnswer: number(Unspecified),
  onlineHidden: flag(false),
  emailHidden: flag(false),
  phoneHidden: flag(false),
  postHidden: flag(false),
  asksOthers: flag(false),
  known: value<LastKnown<MarketingAnswers>>(),
  /** The member goes on with a button of the page in place of "Save". */
  goesOn: flag(false),
}).computed('saveButton', (m) => (m.goesOn ? null : { titleText: 'Save', handler: 'save' })) {}

/**
 * Builds an object with one entry for each channel, named by the chosen key: `byChannel('answer',
 * () => No)` gives `onlineAnswer`, `emailAnswer`, `phoneAnswer` and `postAnswer`, all `No`. The
 * exact key names are lost to the type checker, hence the casts where it is used.
 */
const byChannel = <T>(key: 'record' | 'answer' | 'hidden', read: (channel: Channel) => T) =>
  Object.fromEntries(channels.map((channel) => [channel[key], read(channel)]))

/** Fills the screen to change all answers, or on the way to something else, to give those that are missing. */
export function askFor(
  given: MarketingAnswers,
  ask: 'all' | 'missing',
): Partial<MarketingPreferenceViewModel['$data']> {
  // A null or absent answer becomes `Unspecified`, so that all four keys are present from here on.
  const known = byChannel('record', ({ record }) => given[record] ?? Unspecified)
  // With 'missing' and only the phone answer absent, the phone row is open and the other three are
  // hidden. `asksOthers` is then true. Were only the online answer absent, it would be false and
  // the whole group would go.
  const isOpen = ({ record }: Channel) => ask === 'all' || known[record] === Unspecified
  return {
    ...byChannel('answer', ({ record }) => known[record]),
    ...byChannel('hidden', (channel) => !isOpen(channel)),
    known: lastKnown(known as unknown as MarketingAnswers),
    asksOthers: others.some(isOpen),
    goesOn: ask === 'missing',
  }
}

/** The answers on view, as the service keeps them. */
export function answersOn({ viewModel }: InstanceType<typeof MarketingPreference>): MarketingAnswers {
  // Keys come out in the same order as those given to `lastKnown` in `askFor`. It compares JSON
  // strings, so unchanged answers count as unchanged only while both are built this way.
  return byChannel('record', ({ answer }) => viewModel.values[answer]) as unknown as MarketingAnswers
}

class MarketingPreferenceViewController extends ViewController<MarketingPreferenceViewModel, { save: []; goOn: [] }> {
  save(): void {
    if (this.isComplete()) this.fire('save')
  }

  goOn(): void {
    if (this.isComplete()) this.fire('goOn')
  }

  /**
   * Guards both ways out, and shows one message however many answers are missing.
   */
  private isComplete(): boolean {
    const { values } = this.viewModel
    // Hidden rows are checked as well, which does no harm: after `askFor` a row is hidden only if
    // its answer was already known.
    const asked = values.asksOthers ? channels : [adverts]
    // A null in the model counts as unanswered, just as `Unspecified` does.
    const isComplete = asked.every(({ answer }) => (values[answer] ?? Unspecified) !== Unspecified)
    if (!isComplete) showMessage('M415')
    return isComplete
  }
}

/**
 * Two things are called `answer` here: in the options it is the value each one stands for, while
 * the channel's `answer` names the view model field that the selection is bound to.
 */
const answerRow = ({ answer, hidden, label, text, spoken }: Channel) =>
  FormRow.create({
    label,
    note: content(text),
    binder: { hidden: `{${hidden}}` },
    items: [
      SelectorBar.create({
        displayKey: 'text',
        valueKey: 'answer',
        options: [
          {
            text: 'No',
            answer: No,
            screenReaderText: `No not selected Select to opt out of receiving communication through ${spoken}`,
            screenReaderTextSelected: `No Selected You have opted to not receive communication through ${spoken}`,
          },
          {
            text: 'Yes',
            answer: Yes,
            screenReaderText: `Yes not selected Select to receive communication through ${spoken}`,
            screenReaderTextSelected: `Yes selected You have opted to receive communications through ${spoken}`,
          },
        ],
        binder: { selected: `{${answer}}` },
      }),
    ],
  })

const picture = () =>
  createTagFromImgPath(getAppImagePath('marketing/marketing_preference.svg'), {
    ariaLabel: 'Person considering their marketing preferences image',
  })

/** Asks how the society may tell a member about its offers. */
export const MarketingPreference = screen({
  name: 'Quillmarsh.view.Customer.MarketingPreference',
  base: AutoScrollContainer,
  model: MarketingPreferenceViewModel,
  controller: MarketingPreferenceViewController,
  titlebar: {
    leftBtn: 'backorcancel',
    binder: { title: '{title}', rightBtn: '{saveButton}' },
  },
  // A function, so the content texts and the picture's path are looked up when the screen is made
  // and not when the module loads.
  items: () => [
    Page.create({
      items: [
        WhiteBackgroundPanel.create({
          roundCorners: true,
          html: html`${picture()}<h2>${content('BACT0662')}</h2><div>${content('BACT0663')}</div>`,
        }),
        answerRow(adverts),
        Group.create({
          binder: { hidden: '{!asksOthers}' },
          items: [Html.create({ tag: 'h2', html: 'Other Marketing options' }), ...others.map(answerRow)],
        }),
        Group.create({
          binder: { hidden: '{!goesOn}' },
          items: [
            Html.create({ cls: 'ccl-text-body-small', html: content('BACT0668') }),
            PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' }),
          ],
        }),
      ],
    }),
  ],
})
