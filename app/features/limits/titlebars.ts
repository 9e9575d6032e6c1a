/** Steps back within the journey, to what the member saw before. */
export const backTo = (handler: string) =>
  ({ icon: 'arrow_back', screenReaderText: 'Back to previous page', handler }) as const

// They leave the journey for where the member came from, and lead home from where there is no way back.
const handler = 'BaseViewController_BackToParent'
export const backOut = backTo(handler)
export const cancelButton = { titleText: 'Cancel', handler }
export const closeButton = { titleText: 'Close', handler }

export type LeftButton = typeof backOut | typeof cancelButton

/** With the title from the screen's texts. */
export const titled = (leftBtn: LeftButton) => ({ binder: { title: '{texts.title}' }, leftBtn })
