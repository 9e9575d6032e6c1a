import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { screen } from '#framework/screen'

/** Nothing at all, while a screen of the phone lies over the application. */
export const BlankView = screen({ name: 'Quillmarsh.view.Utility.BlankView', base: AutoScrollContainer })
