/*
 * Tells members how to get a new passnumber, on the website or over the phone, and how to replace
 * a card reader. The two content builders carry no headings, so they serve both the full screen,
 * which adds its own, and the concertina, where each way brings a title. Content texts are read
 * inside functions, when the components are made.
 */
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Concertina } from '#ccl/component/list/concertina'
import { Config } from '#ccl/config'
import { getIconWithClass } from '#ccl/icons'
import { content, contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { screen } from '#framework/screen'
import { Component } from '#screen/component'
import type { Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { openConfiguredLink } from '#shell/links'
import './new-passnumber.css'

/** How to get a new passnumber on the society's website. */
export const passnumberContentWebsite = (): Component[] => [
  Component.create({ html: content('BACT0489') }),
  SecondaryButton.create({
    titleText: 'Re-register for Tallyport',
    // Wrapped in a function so that the link opens on a tap and not while the button is being
    // made. The argument is the name of a configured link, not an address.
    handler: () => openConfiguredLink('InternetBankingRegistration'),
  }),
  Component.create({ cls: 'ccl-text-body-small', html: content('BACT0490') }),
]

/** And over the phone. */
export const passnumberContentPhone = (): Component[] => [
  Component.create({
    html: "Call us on the number below, and you'll receive a new passnumber in the post within 5-7 working days.",
  }),
  Component.create({
    html: html`
      <ul class="passnumber-phones">
        ${phone('BACT0176', "if you're in the UK")}
        ${phone('BACT0177', "if you're abroad")}
      </ul>`,
  }),
]

/**
 * One list item for a number kept under a content key. `when` is used twice, in brackets on the
 * screen and in the label for screen readers, so it must read well in both.
 */
function phone(key: string, when: string) {
  // The number is shown as it is written, but the link keeps only digits and plus signs: '012
  // 345-678' is dialled as 'tel:012345678'.
  const number = contentText(key)
  return html`
    <li>
      ${getIconWithClass('telephone')}
      <a href="tel:${number.replace(/[^+\d]/g, '')}" aria-label="${exitAndLaunch(number, 'call', when)}">
        <b>${number}</b><span>(${when})</span>
      </a>
    </li>`
}

/** Both ways, for members who have forgotten their passnumber and have no card reader. */
export const forgottenPassnumberRcaNotEnabled = (name: string) =>
  screen({
    name,
    base: AutoScrollContainer,
    titlebar: { title: 'Forgotten passnumber', leftBtn: 'closebutgoback' },
    showInSubContainer: true,
    // The builders return arrays, so they are spread to lie directly in the page between the
    // headings.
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

/**
 * A way is a function so that its title is looked up only when `requestNewPassnumber` calls it.
 * Its `content` is passed on uncalled, leaving the concertina to build the components.
 */
type Way = () => { titleText: Wording; content: () => Component[] }

/**
 * Ways appear in the order in which they are given to `requestNewPassnumber`, so the caller
 * chooses both which to offer and which comes first.
 */
export const onWebsite: Way = () => ({ titleText: content('BACT0488'), content: passnumberContentWebsite })
export const overThePhone: Way = () => ({ titleText: 'Over the phone', content: passnumberContentPhone })

/** Some ways, closed until a member wants one. */
export const requestNewPassnumber = (titleText: string, ...ways: Way[]) =>
  Concertina.create({ titleText, concertinaItems: ways.map((way) => way()) })

/**
 * The label replaces the visible word 'website.' for screen readers, which is why it repeats that
 * word before warning that the link leaves the app.
 */
export const orderCardReader = () =>
  Component.create({
    html: html`
      If your card reader is lost or stolen, order a replacement on our
      <a
        href="${Config.App.Url.OrderCardReader}"
        aria-label="website. This will take you out of the quillmarsh app and launch a new browser window"
      >website.</a>`,
  })
