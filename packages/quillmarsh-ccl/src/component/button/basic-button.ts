import type { Config } from '#screen/component'
import { flag, type Wording, wording } from '#screen/fields'
import { html } from '#screen/markup'
import './button.css'
import { AbstractButton } from './abstract-button'

/** A button with a title. */
export class BasicButton extends AbstractButton.with({
  titleText: wording(),
  /** As `sendNavigationData`, but in lower case and for every tap, also one that the button then ignores. */
  sendAnalytics: flag(false),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-button"><span class="ccl-button-title" shows="titleText"></span></button>`
  static override readonly defaults: object = { cls: 'ccl-button-basic' } satisfies Config<BasicButton>

  /** Either name will do for what it says. */
  override updateHtml(html: Wording | null, old: Wording | null): void {
    if (html !== null || old !== null) this.setTitleText(html)
  }

  protected override answerTap(event: MouseEvent): void {
    if (this.getSendAnalytics()) this.tellNavigation(this.label.toLowerCase())
    super.answerTap(event)
  }
}

/** The one thing a screen is about. Covers the screen until its answer shows, so that nothing is sent twice. */
export class PrimaryButton extends BasicButton {
  static override readonly defaults: object = {
    cls: 'ccl-button-primary',
    maskOnTap: true,
    sendAnalytics: true,
  } satisfies Config<BasicButton>
}

export class SecondaryButton extends BasicButton {
  static override readonly defaults: object = {
    cls: 'ccl-button-secondary',
    sendAnalytics: true,
  } satisfies Config<BasicButton>
}

/** For what can't be undone. */
export class RedSecondaryButton extends SecondaryButton {
  static override readonly defaults: object = { cls: 'ccl-button-redsecondary' } satisfies Config<BasicButton>
}

export class SmallButton extends BasicButton {
  static override readonly defaults: object = { cls: 'ccl-button-small' } satisfies Config<BasicButton>
}

/** A link among words or below buttons. */
export class LinkButton extends BasicButton.with({ centered: flag(false) }) {
  static override readonly template = html`
    <button type="button" class="ccl-button-link"><span class="ccl-text-link" shows="titleText"></span></button>`
  static override readonly defaults: object = { cls: null }

  updateCentered(centered: boolean): void {
    this.element.classList.toggle('ccl-button-link-centered', centered)
  }
}
