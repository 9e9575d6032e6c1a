/** Steps back within the journey, to what the member saw before. */
export const backTo = (handler: string) =>
  ({ icon: 'arrow_back', screenReaderText: 'Back to previous page', handler }) as const

/** They leave the journey, for where the member came from. */
export const cancelButton = { titleText: 'Cancel', handler: 'BaseViewController_BackToParent' }
export const closeButton = { titleText: 'Close', handler: 'BaseViewController_BackToParent' }

export type LeftButton = 'back' | 'backorcancel' | ReturnType<typeof backTo> | typeof cancelButton

/** With the title from the screen's texts. */
export const titled = (leftBtn: LeftButton) => ({ binder: { title: '{texts.title}' }, leftBtn })
