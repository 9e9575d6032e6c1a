import { noticeScreen } from '#ccl/component/content/notice-screen'
import { model } from '#framework/view-model'
import { number, wording } from '#screen/fields'
import { GuidTabBar } from '#shell/guid-tab-bar'

/** Sends a member to the login who wanted something without it. */
export const GuidError = noticeScreen({
  name: 'Quillmarsh.view.Utility.GuidError',
  model: model({
    errorTitle: wording(),
    errorMessage: wording(),
    /** The tab that has led here. */
    activeIndex: number(),
  }),
  titlebar: { titleScreenReaderText: 'The Quillmarsh Logo.' },
  dockedBottom: () => [GuidTabBar.create({ binder: { activeIndex: '{activeIndex}' } })],
  icon: 'lock_off',
  heading: (m) => m.errorTitle,
  text: (m) => m.errorMessage,
  buttons: [{ text: 'Log in', event: 'logIn' }],
})
