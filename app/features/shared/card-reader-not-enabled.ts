/*
 * Shows fixed instructions for changing a passnumber in the Internet Bank. The screen has neither
 * a model nor a controller of its own: a short notice stands above a concertina with one part for
 * members who know their passnumber and one for those who have forgotten it. Each part gets its
 * content from a function, the first from `changeOnline` and the second from the module for new
 * passnumbers.
 */
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Concertina } from '#ccl/component/list/concertina'
import { Config } from '#ccl/config'
import { getIconWithClass } from '#ccl/icons'
import { screen } from '#framework/screen'
import { Component } from '#screen/component'
import { html } from '#screen/markup'
import { passnumberContentWebsite } from './new-passnumber'

/**
 * The order matters: these become the items of a numbered list, followed from top to bottom.
 */
const STEPS = [
  "Select 'Manage' tab found at the top of the page",
  "Find 'My Security'",
  "Select 'View or change my security settings'",
  "Find 'My passnumber / memorable data'",
  "Select the 'Change' link",
  'Update your details',
]

/**
 * Each call creates a new component and reads the address from `Config` at that moment, not when
 * the module loads.
 */
const changeOnline = () =>
  Component.create({
    cls: 'ccl-cms',
    html: html`
      <p>
        If you already know your passnumber, you can change it by
        <a
          href="${Config.App.Url.InternetBanking}"
          aria-label="logging into the Internet Bank. This will take you out of the quillmarsh app and launch a new browser window"
        >logging into the Internet Bank</a>:
      </p>
      <ol>${STEPS.map((step) => html`<li>${step}</li>`)}</ol>`,
  })

/** For members without a card reader: how they get on in the Internet Bank. */
export const ChangePassnumberRcaNotEnabled = screen({
  name: 'Quillmarsh.view.Customer.ChangePassnumberRcaNotEnabled',
  base: AutoScrollContainer,
  titlebar: { title: 'Change Passnumber', leftBtn: 'backorcancel' },
  items: () => [
    Page.create({
      items: [
        Html.create({ cls: 'ccl-center ccl-picture-circle', html: getIconWithClass('large_icon_info') }),
        Html.create({
          tag: 'p',
          cls: 'ccl-center',
          html: "You'll need to log into the Internet Bank to change your passnumber.",
        }),
        Concertina.create({
          concertinaItems: [
            { titleText: 'Change Passnumber', content: () => [changeOnline()] },
            { titleText: 'Forgotten Passnumber', content: passnumberContentWebsite },
          ],
        }),
      ],
    }),
  ],
})
