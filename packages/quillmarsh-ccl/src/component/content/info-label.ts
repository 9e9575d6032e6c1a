import { Component } from '#screen/component'
import { text, type Wording, wording } from '#screen/fields'
import { html, type Markup, trustedMarkup } from '#screen/markup'
import { Reports } from '../../external'
import { getIconWithClass } from '../../icons'
import { BasicButton } from '../button/basic-button'
import { Modal } from '../layout/modal'
import './content.css'

/** Explains a phrase of the text that it belongs to. */
export class InformationOverlay extends Modal.with({
  content: wording(),
  /** Reported again when it closes, since the member is back there. */
  trackPageName: text(),
}) {
  static override readonly template = html`
    <dialog class="ccl-modal ccl-informationoverlay" aria-label="More information">
      <div ref="body" class="ccl-modal-panel">
        <div shows="content" class="overlay-content ccl-cms"></div>
        <div ref="close" class="ccl-modal-buttons"></div>
      </div>
    </dialog>`

  protected override prepare(): void {
    this.own(BasicButton.create({ titleText: 'Close', handler: () => this.dismiss() }), this.part('close'))
  }

  protected override initialize(): void {
    super.initialize()
    this.on('show', () => Reports.trackState('content.informationoverlay'))
  }

  override dismiss(): void {
    const page = this.getTrackPageName()
    if (page) Reports.trackState(page)
    super.dismiss()
  }
}

const markers = /\s*\{info\}([\s\S]+?)\{\/info\}\s*/g

/** A text in which each phrase between "{info}" and "{/info}" is an icon that shows it on a tap. */
export class InfoLabel extends Component.with({ trackPageName: text() }) {
  static override readonly template = html`<div class="ccl-infolabel"><div ref="text"></div></div>`

  private readonly overlay = InformationOverlay.create()

  protected override prepare(): void {
    this.own(this.overlay)
  }

  protected override initialize(): void {
    super.initialize()
    this.listen(this.element, 'click', (event) => {
      const link = (event.target as Element).closest<HTMLElement>('[data-info]')
      if (link) this.showMessage(trustedMarkup(link.dataset.info!))
    })
  }

  showMessage(text: Wording): void {
    this.overlay.apply({ content: text, trackPageName: this.getTrackPageName() })
    this.overlay.show()
  }

  protected override get contentElement(): HTMLElement {
    return this.part('text')
  }

  override updateHtml(text: Wording | null, old: Wording | null): void {
    super.updateHtml(text === null ? null : withLinks(html`${text}`), old)
  }
}

/** What a phrase says is markup by now, and escaped once more to pass through the attribute whole. */
function withLinks(text: Markup): Markup {
  const icon = getIconWithClass('info_circle', 'ccl-infolabel-icon')
  return trustedMarkup(
    text.source.replace(
      markers,
      (_, phrase: string) =>
        html`<button type="button" class="ccl-infolabel-link" data-info="${phrase}" aria-label="More information">${icon}</button>`
          .source,
    ),
  )
}
