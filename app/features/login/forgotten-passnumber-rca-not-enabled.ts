import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { passnumberContentPhone, passnumberContentWebsite } from '../shared/new-passnumber'

/** For members who have forgotten their passnumber and have no card reader. */
export const ForgottenPassnumberRcaNotEnabled = screen({
  name: 'Quillmarsh.view.Security.Login.ForgottenPassnumberRcaNotEnabled',
  base: AutoScrollContainer,
  titlebar: { title: 'Forgotten passnumber', leftBtn: 'closebutgoback' },
  showInSubContainer: true,
  items: () => [
    Page.create({
      items: [
        Html.create({
          tag: 'p',
          html: "If you've forgotten your passnumber, you can get a new one by re-registering for Tallyport or calling us.",
        }),
        Html.create({ tag: 'h2', html: content('BACT0491') }),
        ...passnumberContentWebsite(),
        Html.create({ tag: 'h2', html: 'Request over the phone' }),
        ...passnumberContentPhone(),
      ],
    }),
  ],
})
