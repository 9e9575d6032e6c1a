/*
 * Lays out a screen with one yes/no toggle and a Save button in the title bar. The toggle is bound
 * to wantsNotice in the view model, and Save is forwarded as a save event to the journey that
 * listens, which reads the value from there. The screen itself neither loads nor stores anything.
 */
import { Html } from '#ccl/component/content/html'
import { EditableRowYesNoToggle } from '#ccl/component/input/toggle'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { flag } from '#screen/fields'

/**
 * False holds only until show passes in the saved preference. The name has to match both that
 * value and the toggle's binder.
 */
class CreditLimitNotificationViewModel extends model({ wantsNotice: flag(false) }) {}

/** Whether a member wants to hear when they could have a higher credit limit. */
export const CreditLimitNotification = screen({
  name: 'Quillmarsh.view.Accounts.CreditLimitNotification.CreditLimitNotification',
  base: AutoScrollContainer,
  model: CreditLimitNotificationViewModel,
  controller: forwards(['save']),
  titlebar: {
    title: 'Limit increase notifications',
    leftBtn: 'cancelbutgoback',
    rightBtn: { titleText: 'Save', handler: 'save' },
  },
  // The toggle changes just the view model, so a tap sends nothing before Save.
  items: () => [
    Page.create({
      items: [
        Html.create({
          tag: 'h2',
          html: 'Would you like to be notified when you can increase your credit limit?',
        }),
        Html.create({
          cls: 'ccl-text-body-small',
          html: 'We’ll never increase your credit limit without your permission.',
        }),
        WhiteBackgroundPanel.create({
          roundCorners: true,
          items: [
            EditableRowYesNoToggle.create({
              label: 'Notify me',
              screenReaderText: 'Notify Me. Double tap to toggle setting.',
              binder: { selected: '{wantsNotice}' },
            }),
          ],
        }),
      ],
    }),
  ],
})
