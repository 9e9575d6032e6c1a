import { Accessibility } from './accessibility'
import { qmPlugins } from './plugins'

/** In milliseconds. A call that follows within it keeps the indicator of the one before, without a flicker. */
const HIDE_DELAY = 50

const texts: Record<'manual' | 'api' | 'extension', string | null> = { manual: null, api: null, extension: null }
/** The text now in force; the indicator may still show an earlier one. */
let current: string | null = null
let hiding: ReturnType<typeof setTimeout> | null = null

/**
 * The phone's one loading indicator. Long steps and running calls show it; the making of a screen only keeps it up. It
 * hides when none of them wants it any longer.
 */
export const LoadingIndicator = {
  /** For a long step, until it is called without a text. */
  setManualIndicator: (text?: string | null): void => change('manual', text),
  setApiIndicator: (text?: string | null): void => change('api', text),
  setExtendApiIndicator: (text?: string | null): void => change('extension', text),

  /** Null while there is none. */
  getIndicator: (): string | null => current,
}

function change(source: keyof typeof texts, text?: string | null): void {
  texts[source] = text || null
  const isUp = current !== null || hiding !== null
  if (!isUp && !texts.manual && !texts.api) return
  const next = texts[source] ?? texts.api ?? texts.manual ?? texts.extension
  if (next === current) return
  current = next
  if (next === null) {
    hiding = setTimeout(() => {
      hiding = null
      qmPlugins.loadingScreen.hideApiLoading()
    }, HIDE_DELAY)
  } else if (hiding !== null) {
    clearTimeout(hiding)
    hiding = null
  } else {
    qmPlugins.loadingScreen.showApiLoading(next)
    if (Accessibility.getIsScreenReaderOn()) Accessibility.resetFocus()
  }
}
