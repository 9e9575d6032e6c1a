/*
 * Builds a notice screen with a single button below its text. The button opens a web page in a new
 * window, and its spoken text warns of that beforehand; closing is forwarded to the controller.
 */
import { ProductPanelButton } from '#ccl/component/button/panel-button'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { content, contentText } from '#framework/cms'
import { forwards } from '#framework/view-controller'
import { openUrlInNewWindow } from '#shell/links'

/**
 * Begins with a full stop because it is joined straight onto the button's title.
 */
const LEAVES = '. This will take you out of the Quillmarsh app, and launch a new browser window.'

/** Says why a member can't have the spending insights, and where to read more. */
export const CashLensNotEligible = noticeScreen({
  name: 'Quillmarsh.view.Customer.CashLensNotEligible',
  controller: forwards(['close']),
  titlebar: {
    title: 'CashLens',
    titleScreenReaderText: 'Cash Lens',
    leftBtn: { titleText: 'Close', handler: 'close' },
  },
  icon: 'large_icon_info',
  heading: 'BACT0880',
  text: 'BACT0881',
  items: () => [
    ProductPanelButton.create({
      leftIcon: 'info_circle',
      titleText: content('BACT0882'),
      titleLevel: 3,
      icon: 'chevron_right',
      iconScreenReaderText: `${contentText('BACT0882')}${LEAVES}`,
      // The address is looked up at the tap, not when the button is made.
      handler: () => openUrlInNewWindow(contentText('BACT0883')),
    }),
  ],
})
