/** One step back within the journey, to what the member saw before. The phone's own Back does the same. */
export const back = { icon: 'arrow_back', screenReaderText: 'Back to previous page', handler: 'goBack' } as const

// They leave the journey for where the member came from, and lead home from where there is no way back.
const handler = 'backToParent'
export const cancelButton = { titleText: 'Cancel', handler }
export const closeButton = { titleText: 'Close', handler }

/** With the title from the screen's texts. */
export const titled = (leftBtn: typeof back | typeof cancelButton = back) => ({
  binder: { title: '{texts.title}' },
  leftBtn,
})
