/*
 * Draws a message inside a screen. A new MessageConfig reaches updateMessage, which sets the
 * inherited notice fields and then has show set up both buttons. Without a message the texts are
 * cleared and the buttons hidden.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { hasIcon } from '#ccl/icons'
import { type MessageButton, type MessageConfig, onePress } from '#framework/message'
import { value } from '#screen/fields'

const ICON = 'large_bi_col_icon_warning_2_rgb'

/** A message within a screen: a picture, a title, a text and up to two buttons. Any screen may hold one. */
export class MessagePartial extends Notice.with({ message: value<MessageConfig>() }) {
  private readonly primary = PrimaryButton.create({ maskOnTap: false })
  private readonly secondary = SecondaryButton.create()

  protected override initialize(): void {
    super.initialize()
    this.add(this.primary)
    this.add(this.secondary)
  }

  updateMessage(message: MessageConfig | null): void {
    // The default picture stands in for a missing icon only; a null one stays null.
    const { title = null, titleScreenReaderText, text = null, icon = ICON, iconColour } = message ?? {}
    this.apply({
      icon: hasIcon(icon) ? icon : null,
      iconColour: iconColour ?? 'orange-1',
      heading: title,
      headingScreenReaderText: titleScreenReaderText || null,
      text,
    })
    show(this.primary, message?.primaryButton)
    show(this.secondary, message?.secondaryButton)
  }
}

function show(button: PrimaryButton | SecondaryButton, message: MessageButton | null | undefined): void {
  const { callback } = message ?? {}
  // All fields are set each time, so nothing of an earlier message stays on the button. A function
  // is wrapped by onePress, while a string passes through as a handler's name.
  button.apply({
    hidden: !message,
    titleText: message?.text,
    handler: typeof callback === 'function' ? onePress(callback) : callback,
    screenReaderText: message?.screenReaderText,
  })
}
