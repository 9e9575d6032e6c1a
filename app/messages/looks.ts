/*
 * Holds the fragments of settings that the message builders take after the texts and buttons: an
 * icon with its colour, a title bar, or the lack of an error code.
 */
import type { MessageTitlebar, TitlebarButton } from '#framework/message'
import type { Wording } from '#screen/fields'
import type { Extras } from './entry'

// Icons and title bars of full-screen messages

export const warning = { icon: 'large_bi_col_icon_warning_2_rgb' }
export const redWarning = { ...warning, iconColour: 'red-1' }
export const info = { icon: 'large_icon_info' }
export const orangeInfo = { ...info, iconColour: 'orange-1' }
export const redInfo = { ...info, iconColour: 'red-1' }
export const success = { icon: 'icon_information_success', iconColour: 'positive-positive' }
/**
 * A field of its own is needed, because MessagePartial puts the warning picture where icon is
 * missing.
 */
export const noIcon = { icon: '' }

/** Reported without error details. */
export const uncoded = { errorCode: null }

/** Goes back to the journey before this one. */
export const close: TitlebarButton = { titleText: 'Close', handler: 'backToParent' }

export function titlebar(
  title: Wording | null,
  leftBtn: MessageTitlebar['leftBtn'] = null,
  titleScreenReaderText: string | null = null,
): Extras {
  return { titlebarConfig: { title, titleScreenReaderText, leftBtn } }
}

/**
 * Made once on load and shared by many messages, so it must not be changed in place.
 */
export const closable = titlebar(null, close)
