import './message-partial.css'
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { getIconWithClass, hasIcon } from '#ccl/icons'
import { type MessageButton, type MessageConfig, onePress } from '#framework/message'
import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'

const ICON = 'large_bi_col_icon_warning_2_rgb'

/** A message within a screen: an icon, a title, a text and up to two buttons. Any screen may hold one. */
export class MessagePartial extends Component.with({ message: value<MessageConfig>() }) {
  static override readonly template = html`
    <div class="message-partial">
      <h2 ref="heading"><span ref="icon" class="message-icon"></span><span ref="title"></span></h2>
      <div ref="text" class="message-text ccl-cms"></div>
      <div ref="buttons" class="message-buttons"></div>
    </div>`

  private readonly primary = PrimaryButton.create({ maskOnTap: false })
  private readonly secondary = SecondaryButton.create()

  protected override prepare(): void {
    this.own(this.primary, this.part('buttons'))
    this.own(this.secondary, this.part('buttons'))
  }

  updateMessage(message: MessageConfig | null): void {
    const { title, titleScreenReaderText, text, icon = ICON, iconColour, iconCls } = message ?? {}
    const classes = [iconColour && `ccl-icon-${iconColour}`, iconCls].filter((cls) => typeof cls === 'string')
    fill(this.part('icon'), hasIcon(icon) ? getIconWithClass(icon, classes) : null)
    fill(this.part('title'), title ?? null)
    fill(this.part('text'), text ?? null)
    this.attribute('aria-label', titleScreenReaderText || null, this.part('heading'))
    show(this.primary, message?.primaryButton)
    show(this.secondary, message?.secondaryButton)
  }
}

function show(button: PrimaryButton | SecondaryButton, message: MessageButton | null | undefined): void {
  const { callback } = message ?? {}
  button.apply({
    hidden: !message,
    titleText: message?.text,
    handler: typeof callback === 'function' ? onePress(callback) : callback,
    screenReaderText: message?.screenReaderText,
  })
}
