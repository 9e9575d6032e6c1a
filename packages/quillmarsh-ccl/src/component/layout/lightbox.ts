/*
 * Puts a title bar on a modal dialog and keeps it in step with the dialog's own settings. A change
 * to one side's button comes in through react, which builds that button anew from its three
 * settings. A change to the title or its spoken form ends in name, which passes both to the bar
 * and labels the dialog.
 */
import type { Action } from '#screen/component'
import { text, value, wording } from '#screen/fields'
import { html, textOf } from '#screen/markup'
import { createTitlebar } from '../navigation/titlebar'
import './lightbox.css'
import { Modal } from './modal'

type Side = 'left' | 'right'

/** A dialog with room for a whole screen, and a title bar with up to two buttons. */
export class Lightbox extends Modal.with({
  title: wording('Modal dialog'),
  titleScreenReaderText: text(),
  /** Without a text there is no button. */
  leftBtnText: text(),
  leftBtnHandler: value<Action>(),
  leftBtnScreenReaderText: text(),
  rightBtnText: text(),
  rightBtnHandler: value<Action>(),
  rightBtnScreenReaderText: text(),
}) {
  static override readonly template = html`
    <dialog class="ccl-modal">
      <div class="ccl-lightbox"><div ref="bar"></div><div ref="body" class="ccl-lightbox-content"></div></div>
    </dialog>`

  private readonly bar = createTitlebar({ leftBtn: null })

  protected override prepare(): void {
    super.prepare()
    this.own(this.bar, this.part('bar'))
  }

  protected override react(name: string, value: unknown, old: unknown): void {
    super.react(name, value, old)
    // A setting such as leftBtnHandler gives 'left', while title gives no side. Text and handler
    // may come in either order, as the button is read whole again each time.
    const side = (['left', 'right'] as const).find((one) => name.startsWith(`${one}Btn`))
    if (side) this.bar.set(`${side}Btn`, this.buttonOn(side))
  }

  private buttonOn(side: Side): object | null {
    const titleText = this.get(`${side}BtnText`) as string | null
    if (!titleText) return null
    return {
      titleText,
      handler: this.get(`${side}BtnHandler`) as Action | null,
      screenReaderText: this.get(`${side}BtnScreenReaderText`) as string | null,
      maskOnTap: false,
    }
  }

  updateTitle(): void {
    this.name()
  }

  updateTitleScreenReaderText(): void {
    this.name()
  }

  private name(): void {
    const [title, titleScreenReaderText] = [this.getTitle(), this.getTitleScreenReaderText()]
    this.bar.apply({ title, titleScreenReaderText })
    // The spoken text wins, and ?? turns to the title only when there is none.
    this.attribute('aria-label', titleScreenReaderText ?? textOf(title))
  }
}
