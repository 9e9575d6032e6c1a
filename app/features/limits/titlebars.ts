/** Steps back within the journey, to what the member saw before. */
export const backButton = {
  icon: 'arrow_back',
  screenReaderText: 'Back to previous page',
  handler: 'back',
} as const

/** They leave the journey, for where the member came from. */
export const cancelButton = { titleText: 'Cancel', handler: 'BaseViewController_BackToParent' }
export const closeButton = { titleText: 'Close', handler: 'BaseViewController_BackToParent' }

export type LeftButton = 'back' | 'backorcancel' | typeof backButton | typeof cancelButton
