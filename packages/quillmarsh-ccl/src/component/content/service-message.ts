/*
 * Builds on a concertina item that stays covered until it has a title. Overlong titles are cut,
 * and the content that opens is built from `expandedHtml`.
 */
import { stripOutHtmlTags } from '#framework/message'
import { Component } from '#screen/component'
import { type Wording, wording } from '#screen/fields'
import { html, Markup, textOf } from '#screen/markup'
import { sourceComponent, trackUserAction } from '../../user-action'
import { ConcertinaItem } from './concertina-item'

const LONGEST_TITLE = 185

/** News of the society's services at the top of a screen. It shows while it has a title. */
export class ServiceMessage extends ConcertinaItem.with({ expandedHtml: wording() }) {
  static override readonly template =
    html`<aside class="ccl-servicemessage" aria-label="Service message"><div ref="heading"></div></aside>`
  static override readonly defaults: object = { clickContentToClose: true }
  static override readonly bindConfig: Record<string, readonly string[]> = { expanded: ['change'] }

  protected override prepare(): void {
    super.prepare()
    // Covered from the start, since a message that never gets a title would have no update to hide
    // it.
    this.cover('title', true)
  }

  normaliseTitleText(title: Wording | null): Wording | null {
    // Markup is measured by its text, so tags don't count towards the limit. A title of 185
    // characters comes back untouched with its markup, while one of 186 becomes a plain string of
    // the first 185.
    const words = title instanceof Markup ? textOf(title) : (title ?? '')
    return words.length > LONGEST_TITLE ? words.slice(0, LONGEST_TITLE) : title
  }

  override updateTitleText(title: Wording | null): void {
    super.updateTitleText(title)
    this.cover('title', !String(title ?? ''))
  }

  updateExpandedHtml(text: Wording | null): void {
    // An empty text sets null in place of a function, so there is no blank content to open.
    this.setContent(String(text ?? '') ? () => [Component.create({ html: text, cls: 'ccl-cms' })] : null)
  }

  protected override trackExpandedAction(): void {
    trackUserAction(sourceComponent.ServiceMessage, 'reveal', stripOutHtmlTags(this.getExpandedHtml()).toLowerCase())
  }
}
