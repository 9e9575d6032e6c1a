/*
 * Builds the screen that explains how a mortgage gets a new deal and, apart from it, the function
 * that opens the online application for one. The model's canClose drives both the left titlebar
 * button and the branded footer, so one flag decides whether the screen looks like a sheet or a
 * page. A tap on the button is forwarded as switchOnline; the screen itself doesn't call
 * switchMortgageOnline.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { getIconWithClass } from '#ccl/icons'
import { content } from '#framework/cms'
import { screen, TabIndex } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { ApplicationType } from '#model/enums/products'
import { flag, text } from '#screen/fields'
import { openApplication } from '#shell/product-application'

/**
 * The left button is 'back' while canClose is false and 'closeifchild' once it is true. The
 * button's wording is a field too, so it can be changed through the model without touching the
 * layout.
 */
class SwitchMortgageDealViewModel extends model({
  /** It is a sheet that a prompt has opened, and no page of the catalogue. */
  canClose: flag(false),
  switchOnlineText: text('Switch online'),
}).computed('titleBarLeftBtn', ({ canClose }) => (canClose ? 'closeifchild' : 'back')) {}

/**
 * Gives back two sibling components and no container, so callers have to spread the result into
 * their items. Both arguments are content keys, not wording.
 */
const paragraph = (heading: string, words: string) => [
  Html.create({ tag: 'h2', html: content(heading) }),
  Html.create({ cls: 'ccl-text-body-small ccl-cms', html: content(words) }),
]

/** Says how a mortgage gets a new deal. The deal is chosen on the society's website. */
export const SwitchMortgageDeal = screen({
  name: 'Quillmarsh.view.Products.NonSavings.SwitchMortgageDeal',
  base: DynamicDockingContainer,
  alignTop: true,
  tabNavigation: { index: TabIndex.Apply },
  model: SwitchMortgageDealViewModel,
  controller: forwards(['switchOnline']),
  titlebar: { title: 'Switch Mortgage Deal', leftBtn: null, binder: { leftBtn: '{titleBarLeftBtn}' } },
  // Hidden when canClose is true, so the footer goes together with the back button.
  dockedBottom: () => [BrandFooterBar.create({ binder: { hidden: '{canClose}' } })],
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'p', html: content('BACT0643') }),
        WhiteBackgroundPanel.create({
          roundCorners: true,
          align: 'center',
          items: [
            Html.create({
              cls: 'ccl-picture-circle ccl-icon-blue-2',
              html: getIconWithClass('large_bi_col_icon_helping_hand_rgb'),
            }),
            ...paragraph('BACT0644', 'BACT0645'),
          ],
        }),
        ...paragraph('BACT0646', 'BACT0647'),
        ...paragraph('BACT0648', 'BACT0649'),
        Actions.create({
          items: [PrimaryButton.create({ handler: 'switchOnline', binder: { titleText: '{switchOnlineText}' } })],
        }),
      ],
    }),
  ],
})

export const switchMortgageOnline = () => openApplication({ type: ApplicationType.MortgageSwitcher })
