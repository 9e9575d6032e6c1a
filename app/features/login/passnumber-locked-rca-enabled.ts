import { LinkButton, PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'

/** Tells that the passnumber is locked, and what the card reader can do about it. */
export const PassnumberLockedRcaEnabled = screen({
  name: 'Quillmarsh.view.Security.Login.PassnumberLockedRcaEnabled',
  base: DynamicDockingContainer,
  controller: forwards({
    onChangePassnumberTap: { event: 'onChangePassnumber', args: ['changePassnumber'] },
    onRcaLoginTap: { event: 'onRcaLogin', args: ['oneOffLogin'] },
    onReRegisterTap: 'onReRegister',
  }),
  items: () => [
    Notice.create({
      icon: 'large_bi_col_icon_warning_2_rgb',
      iconColour: 'red-1',
      heading: content('BACT0804'),
      text: content('BACT0805'),
      items: [
        PrimaryButton.create({ titleText: content('BACT0806'), handler: 'onChangePassnumberTap' }),
        SecondaryButton.create({ titleText: content('BACT0807'), handler: 'onRcaLoginTap' }),
        LinkButton.create({ titleText: content('BACT0808'), handler: 'onReRegisterTap', centered: true }),
      ],
    }),
  ],
})
