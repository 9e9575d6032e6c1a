/*
 * Draws a page of information with a logo, a managed text and a strip of menu entries that stands
 * in for a screenshot; the member can do nothing here but read and go back.
 */
import './paym-intro.css'
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { createTag } from '#ccl/images'
import { content } from '#framework/cms'
import { screen, TabIndex } from '#framework/screen'
import { html } from '#screen/markup'

/**
 * Drawn as plain spans in this order, none of which reacts to a tap. The block has the role of an
 * image, with a sentence of its own for screen readers, so a change here may need that sentence
 * changed too.
 */
const MENU = ['Make a payment', 'Move money', 'Paym', 'Standing orders']

/** What paying a mobile number is, and where it is switched on. */
export const PaymIntro = screen({
  name: 'Quillmarsh.view.Payments.Paym.PaymIntro',
  base: AutoScrollContainer,
  tabNavigation: { index: TabIndex.Payments, hideIfChild: true },
  titlebar: { title: 'What is Paym?', leftBtn: 'back' },
  items: () => [
    Page.create({
      items: [
        Html.create({
          cls: 'ccl-center',
          html: createTag('paym', { width: '96px', height: '96px', ariaLabel: 'Pay m logo' }),
        }),
        Html.create({ cls: 'ccl-cms', html: content('BACT0247') }),
        Html.create({
          cls: 'paym-setup',
          role: 'img',
          screenReaderText: 'Pay m being selected, with in the Move money menu in the Internet bank.',
          html: html`${MENU.map((entry) => html`<span>${entry}</span>`)}`,
        }),
      ],
    }),
  ],
})
