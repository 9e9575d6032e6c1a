import './text-zoom.css'

/** As wide and high as a letter is written in the styles, in pixels. */
const WRITTEN = 100

/**
 * Tells the styles how much the phone enlarges text. It does so last of all: without this, signs would not grow with
 * their words, and what is to stay within the width of the screen would leave it.
 */
export function followTextZoom(): void {
  const letter = document.createElement('div')
  letter.className = 'text-zoom'
  letter.ariaHidden = 'true'
  document.body.append(letter)
  let drawn = WRITTEN
  new ResizeObserver(() => {
    const { offsetHeight: height, offsetWidth: em } = letter
    // Most phones leave it as it is, and the first screen needn't be styled twice.
    if (height === drawn) return
    drawn = height
    document.documentElement.style.setProperty('--text-zoom', `${height / WRITTEN}`)
    document.documentElement.style.setProperty('--em', `${height / em}em`)
  }).observe(letter)
}
