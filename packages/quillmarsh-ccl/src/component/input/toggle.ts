import type { Config } from '#screen/component'
import { flag, text, value } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { fill } from '#screen/template'
import { getIconWithClass, type IconColour, type IconName } from '../../icons'
import { sourceComponent, trackUserAction } from '../../user-action'
import { AbstractButton } from '../button/abstract-button'
import '../layout/sheet.css'
import './editable-row.css'
import './toggle.css'

/** How far a finger moves before a tap has become a swipe, in pixels. */
const SWIPE = 12

const track = html`
  <span class="ccl-toggle-element" ref="track" aria-hidden="true"><span class="ccl-whitebar"></span></span>`

const words = html`
  <span class="ccl-toggle-words" ref="track" aria-hidden="true">
    <span class="ccl-on">Yes</span><span class="ccl-off">No</span>
  </span>`

const row = (end: Markup) => html`
  <button type="button" class="ccl-editablerow ccl-item ccl-editablerow-toggle" aria-checked="false">
    <span ref="icon" hidden></span>
    <span class="ccl-editablerow-label">
      <span class="lblValue" shows="label"></span><span class="lblSubtext" shows="detail"></span>
    </span>
    ${end}<span class="lblSubtext" shows="subtext"></span>
  </button>`

/**
 * Switches something on or off: by a tap, or by a swipe towards the other side. Fires "change" (toggle, new, old), also
 * for what a binding sets.
 */
export class Toggle extends AbstractButton.with({
  /** Null until somebody says which; it looks off. */
  selected: flag(),
  /** Reports taps and swipes. */
  sendAnalytics: flag(false),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-toggle" aria-checked="false">${track}</button>`
  static override readonly defaults: object = { role: 'switch' } satisfies Config<AbstractButton>
  static override readonly bindConfig: Record<string, readonly string[]> = { selected: ['change'] }

  private swipeStart = 0
  private swiped = false

  protected override initialize(): void {
    super.initialize()
    this.listen<PointerEvent>(this.part('track'), 'pointerdown', ({ clientX }) => {
      this.swipeStart = clientX
    })
    this.listen<PointerEvent>(this.part('track'), 'pointerup', ({ clientX }) => this.swipe(clientX - this.swipeStart))
  }

  private swipe(distance: number): void {
    if (Math.abs(distance) < SWIPE) return
    // A mouse clicks all the same when it is released.
    this.swiped = true
    this.after(0, () => {
      this.swiped = false
    })
    const isOn = this.getSelected()
    if (this.getDisabled() || this.getLoading() || isOn === null || isOn === distance > 0) return
    this.flip('swiped')
  }

  protected override onTap(event: MouseEvent): void {
    if (this.swiped) return
    this.flip('tapped')
    super.onTap(event)
  }

  private flip(action: string): void {
    this.toggleSelected()
    if (this.getSendAnalytics()) trackUserAction(sourceComponent.Toggle, action, this.getSelected() ? 'On' : 'Off')
  }

  toggleSelected(): void {
    this.setSelected(!this.getSelected())
  }

  updateSelected(selected: boolean | null, old: boolean | null): void {
    this.attribute('aria-checked', String(selected ?? false))
    if (selected !== old) this.fire('change', this, selected, old)
  }
}

/** A setting that is switched by a tap anywhere on its row. */
export class EditableRowToggle extends Toggle.with({
  icon: value<IconName>(),
  iconColour: value<IconColour>(),
  label: text(),
  /** A word more about the label, such as the number of an account. */
  detail: text(),
  /** What it does, in a sentence below. */
  subtext: text(),
}) {
  static override readonly template = row(track)

  updateIcon(icon: IconName | null): void {
    fill(this.part('icon'), getIconWithClass(icon))
  }

  updateIconColour(colour: string | null, old: string | null): void {
    this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('icon'))
  }
}

/** The same for a question. */
export class EditableRowYesNoToggle extends EditableRowToggle {
  static override readonly template = row(words)
}
