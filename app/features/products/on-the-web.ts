/*
 * Builds screens that tell a member about a product which is handled on the society's website. One
 * function makes both of them from five texts, so they differ only in name and words. The title
 * and the button carry their words directly, while the heading, the text and the address are keys
 * that are looked up in the content.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { Page } from '#ccl/component/layout/page'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { openUrlInNewWindow } from '#shell/links'
import { brandFooter, inCatalogue } from './parts'

interface Texts {
  title: string
  heading: string
  text: string
  button: string
  /** The key of the address. */
  leadsTo: string
}

/** Says what the member will find on the society's website, and leads there. */
const beforeTheWeb = (name: string, { title, heading, text, button, leadsTo }: Texts) =>
  screen({
    name,
    ...inCatalogue,
    titlebar: { title },
    dockedBottom: brandFooter,
    // As a function, this puts off the look-up of heading and text until the items are asked for.
    // The address is looked up later still, when the button is tapped.
    items: () => [
      Page.create({
        items: [
          Html.create({ tag: 'h2', html: content(heading) }),
          Html.create({ cls: 'ccl-cms', html: content(text) }),
          Actions.create({
            items: [
              PrimaryButton.create({ titleText: button, handler: () => openUrlInNewWindow(contentText(leadsTo)) }),
            ],
          }),
        ],
      }),
    ],
  })

export const ReMortgage = beforeTheWeb('Quillmarsh.view.Products.NonSavings.ReMortgage', {
  title: 'Changing lender to Quillmarsh',
  heading: 'BACT0869',
  text: 'BACT0870',
  button: 'Apply for a remortgage',
  leadsTo: 'BACT0871',
})

export const InvestmentInfo = beforeTheWeb('Quillmarsh.view.Products.NonSavings.InvestmentInfo', {
  title: 'Investments information',
  heading: 'BACT1137',
  text: 'BACT1138',
  button: 'Continue',
  leadsTo: 'BACT1139',
})
