/*
 * Draws the society's prompts from a PromptData record. Setting data runs updateData(), which asks
 * the subclass's partsOf() what its kind consists of and then fills or hides text, example, image
 * and buttons to match. Taps go the other way: they fire events with the prompt itself as
 * argument, under the names in the subclass's events, save for "tap", which is the same for both.
 * InfoBanner stands apart and renders just the headline.
 */
import { cleanMarkup } from '#screen/clean-markup'
import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'
import { getIconWithClass } from '../../icons'
import { PrimaryButton, SecondaryButton } from '../button/basic-button'
import './prompt.css'

/** What prompts show of their record. The society writes these texts, some with markup. */
export interface PromptData {
  HeadlineText?: string | null
  SecondaryText?: string | null
  PrimaryButtonActionText?: string | null
  SecondaryButtonActionText?: string | null
  GhostVariant?: string | null
  PromptImage?: string | null
  RepExample?: string | null
}

/** What a kind of prompt consists of, beside its headline and text. */
interface Parts {
  /** A tap on the text counts. */
  taps?: boolean
  /**
   * A flag that is left out means that the part is not shown, even if the record has content for
   * it.
   */
  buttons?: boolean
  image?: boolean
  example?: boolean
}

const CLEAR = 'Offer options menu. Double tap to view options to dismiss this prompt.'

/** A suggestion of the society's. It tells what was tapped, each time with itself; what follows is the screen's. */
abstract class Prompt extends Component.with({ data: value<PromptData>() }) {
  static override readonly template = html`
    <div class="ccl-prompt">
      <img ref="image" class="ccl-prompt-image" alt="">
      <div class="ccl-prompt-main">
        <div ref="text"></div>
        <div ref="buttons" class="button-holder"></div>
        <div ref="example" class="ccl-repexample ccl-whitebackgroundpanel ccl-cms"></div>
      </div>
      <button ref="clear" type="button" class="ccl-prompt-clear flyout-menu-target" aria-label="${CLEAR}">
        ${getIconWithClass('cross')}
      </button>
    </div>`

  protected abstract readonly events: { clear: string; primary: string; secondary: string }
  /**
   * Null stands for a kind that isn't known. Text, example, image and buttons then go, and the
   * clear button remains.
   */
  protected abstract partsOf(data: PromptData): Parts | null

  private readonly primary = PrimaryButton.create({ maskOnTap: false })
  private readonly secondary = SecondaryButton.create()
  private readonly text = Component.create({ cls: 'ccl-prompt-text' })

  protected override prepare(): void {
    this.own(this.text, this.part('text')).on('tap', () => this.tap())
    // The event name is looked up at the tap, not here, because fields of a subclass get their
    // values after those of this class.
    this.own(this.primary, this.part('buttons')).on('tap', () => this.fire(this.events.primary, this))
    this.own(this.secondary, this.part('buttons')).on('tap', () => this.fire(this.events.secondary, this))
  }

  protected override initialize(): void {
    super.initialize()
    this.takeTaps()
    const image = this.part('image')
    // An image that fails to load gives up its place instead of showing as broken.
    this.listen(image, 'error', () => {
      image.hidden = true
    })
  }

  protected override get answersTaps(): boolean {
    return true
  }

  protected override onTap(event: MouseEvent): void {
    const target = event.target as Element
    // The clear button comes first, since a tap on it must not count as a tap on the prompt. Links
    // inside the texts are left to do their own work without a "tap".
    if (this.part('clear').contains(target)) this.fire(this.events.clear, this)
    else if (!target.closest('a')) this.tap()
  }

  private tap(): void {
    // The role that updateData() gives the text doubles as the switch for taps. A variant_3 has
    // buttons but no role, so a tap beside them fires nothing.
    if (this.text.getRole()) this.fire('tap', this)
  }

  updateData(data: PromptData | null): void {
    // Null leaves the prompt as it was drawn last.
    if (!data) return
    const parts = this.partsOf(data)
    this.text.setRole(parts?.taps ? 'button' : null)
    this.text.setHtml(
      parts && html`<strong>${cleanMarkup(data.HeadlineText)}</strong><span>${cleanMarkup(data.SecondaryText)}</span>`,
    )
    fill(this.part('example'), parts?.example ? cleanMarkup(data.RepExample) : null)

    // Both the kind and the record must provide for an image; a missing or empty PromptImage
    // becomes null.
    const image = (parts?.image && data.PromptImage) || null
    this.attribute('src', image, this.part('image'))
    // Also brings the image back after the error listener hid it, once new data names one.
    this.part('image').hidden = !image

    for (const [button, text] of [
      [this.primary, data.PrimaryButtonActionText],
      [this.secondary, data.SecondaryButtonActionText],
    ] as const) {
      // A button needs a kind that has buttons and words of its own. With the text "Yes",
      // variant_1 still hides it and variant_3 shows it; without words it is hidden in both.
      button.apply({ titleText: text, hidden: !(parts?.buttons && text) })
    }
  }
}

/** Stands out above the accounts. Fires "tap", "clearTap", "primaryTap" and "secondaryTap". */
export class Hero extends Prompt {
  static override readonly defaults: object = { cls: 'ccl-prompt-hero' }

  protected readonly events = { clear: 'clearTap', primary: 'primaryTap', secondary: 'secondaryTap' }

  protected partsOf(): Parts {
    // The same for each record: a hero ignores GhostVariant, and shows no image or example even if
    // the record has them.
    return { taps: true, buttons: true }
  }
}

/** Stands above products and only tells. */
export class InfoBanner extends Component.with({ data: value<PromptData>() }) {
  static override readonly template = html`<div class="ccl-prompt-infobanner ccl-cms"></div>`

  updateData(data: PromptData | null): void {
    if (data) this.setHtml(cleanMarkup(data.HeadlineText))
  }
}

/**
 * Keys must be in lower case, because partsOf() lowers the name before it looks here. A variant
 * has either taps or buttons, not both.
 */
const variants: Record<string, Parts> = {
  variant_1: { taps: true },
  variant_2: { taps: true, image: true },
  variant_3: { buttons: true },
  variant_4: { taps: true, example: true },
  variant_5: { buttons: true, example: true },
}

/**
 * Looks like one more account of its group. Fires "tap", "deleteTap", "ghostPrimaryButtonTapped" and
 * "ghostSecondaryButtonTapped".
 */
export class GhostAccount extends Prompt {
  protected readonly events = {
    clear: 'deleteTap',
    primary: 'ghostPrimaryButtonTapped',
    secondary: 'ghostSecondaryButtonTapped',
  }

  protected partsOf({ GhostVariant }: PromptData): Parts | null {
    // "VARIANT_3" finds variant_3. A missing name or one without an entry, such as "variant_6",
    // gives null.
    return variants[GhostVariant?.toLowerCase() ?? ''] ?? null
  }
}
