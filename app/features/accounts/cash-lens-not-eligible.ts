import { ProductPanelButton } from '#ccl/component/button/panel-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { openUrlInNewWindow } from '#shell/links'

const LEAVES = '. This will take you out of the Quillmarsh app, and launch a new browser window.'

class CashLensNotEligibleViewController extends ViewController<ViewModel, { onCloseCashLens: [] }> {
  closeTap(): void {
    this.fire('onCloseCashLens')
  }

  onTap(): void {
    openUrlInNewWindow(contentText('BACT0883'))
  }
}

/** Says why a member can't have the spending insights, and where to read more. */
export const CashLensNotEligible = screen({
  name: 'Quillmarsh.view.Customer.CashLensNotEligible',
  base: DynamicDockingContainer,
  controller: CashLensNotEligibleViewController,
  titlebar: {
    title: 'CashLens',
    titleScreenReaderText: 'Cash Lens',
    leftBtn: { titleText: 'Close', handler: 'closeTap' },
  },
  items: () => [
    Notice.create({
      icon: 'large_icon_info',
      iconColour: 'blue-2',
      heading: content('BACT0880'),
      headingLevel: 2,
      text: content('BACT0881'),
      items: [
        ProductPanelButton.create({
          leftIcon: 'info_circle',
          titleText: content('BACT0882'),
          titleLevel: 3,
          screenReaderText: `${contentText('BACT0882')}${LEAVES}`,
          handler: 'onTap',
        }),
      ],
    }),
  ],
})
