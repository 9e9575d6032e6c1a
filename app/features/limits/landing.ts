/*
 * Builds the first page of a limit journey: the current limit, and below it a panel for raising it
 * and one for lowering it. The journey passes two functions that turn its own kind of eligibility
 * into a heading, a text and perhaps a button. They run as computed values, so the panels follow
 * from whatever eligibility and limit the controller shows the screen with. The buttons fire
 * `apply` and `reduce`, which the limit controller hears.
 */
import './landing.css'
import { type BasicButton, PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { captioned } from '#ccl/markup/row'
import { wordingOf } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { number, value, type Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { cancelButton } from './titlebars'

/** A way to change the limit. Without a button it says why it isn't open. */
interface Way {
  heading: Wording
  text: Wording
  button?: string | false
}

interface LandingTexts<E> {
  name: string
  title: string
  /** Above the limit. */
  caption: string
  increase: (eligibility: E) => Way
  /**
   * Null hides the whole panel, whereas a way without a button keeps its heading and text.
   */
  decrease: (eligibility: E) => Way | null
}

/**
 * `name` is written into the binding strings, so it has to be the name of a computed value in the
 * view model: 'increase' gives `{increase.heading}` and `{!increase.button}`. A mismatch would
 * leave the panel bound to nothing.
 */
const way = (name: 'increase' | 'decrease', handler: string, Button: typeof BasicButton) =>
  WhiteBackgroundPanel.create({
    roundCorners: true,
    binder: { hidden: `{!${name}}` },
    items: [
      Html.create({ tag: 'h3', ariaLevel: 2, binder: { html: `{${name}.heading}` } }),
      Html.create({ cls: 'ccl-text-body-small ccl-cms', binder: { html: `{${name}.text}` } }),
      Button.create({ handler, binder: { titleText: `{${name}.button}`, hidden: `{!${name}.button}` } }),
    ],
  })

/** Shows a limit, and how it can be changed. */
export function landing<E extends object>({ name, title, caption, increase, decrease }: LandingTexts<E>) {
  // Until the eligibility is set both ways are empty and their panels stay hidden. The limit is
  // compared with null, so that a limit of 0 is still shown as an amount.
  class LandingViewModel extends model({ eligibility: value<E>(), limit: number() })
    .computed('increase', ({ eligibility }) => eligibility && increase(eligibility))
    .computed('decrease', ({ eligibility }) => eligibility && decrease(eligibility))
    .computed(
      'current',
      ({ limit }) => limit !== null && captioned(wordingOf(caption), html`<strong>${amount(limit)}</strong>`),
    ) {}

  return screen({
    name,
    base: AutoScrollContainer,
    model: LandingViewModel,
    controller: forwards(['apply', 'reduce']),
    titlebar: { title, leftBtn: cancelButton },
    // The handlers 'apply' and 'reduce' have to be the names that the controller forwards.
    items: () => [
      Page.create({
        items: [
          Html.create({ cls: 'current-limit', binder: { html: '{current}', hidden: '{!current}' } }),
          way('increase', 'apply', PrimaryButton),
          way('decrease', 'reduce', SecondaryButton),
        ],
      }),
    ],
  })
}
