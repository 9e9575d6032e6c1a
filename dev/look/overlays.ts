/*
 * Offers a button for each overlay, as an overlay covers the page and could not stand open among
 * the other examples. Some close by a timer after two seconds, the cover sheet by its own button.
 */
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { CoverSheet } from '#ccl/component/layout/cover-sheet'
import { ModalSpinner } from '#ccl/component/misc/modal-spinner'
import { formMask, globalActionableSuccessOverlay, globalSuccessOverlay } from '#ccl/globals'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { html } from '#screen/markup'
import type { Section } from './section'

/**
 * Returns a function, so the button is built when the section is drawn and the overlay appears on
 * a tap.
 */
const opens = (titleText: string, handler: () => void) => () => SecondaryButton.create({ titleText, handler })

formMask.mount(document.body)

export const overlays: Section = {
  title: 'Overlays',
  examples: {
    'saved, for two seconds': opens('Save', () => globalSuccessOverlay().showOverlay()),
    'good news to confirm': opens('Save £5', () =>
      globalActionableSuccessOverlay().showOverlay({
        text: "You've just saved £5.00",
        subText: 'It is in your Rainy Day account by now.',
      }),
    ),
    'the next screen is on its way': () => {
      // Lives as long as the example and is shown again on each tap.
      const spinner = ModalSpinner.create()
      const open = SecondaryButton.create({
        titleText: 'Go on',
        handler: () => {
          spinner.show()
          setTimeout(() => spinner.hide(), 2000)
        },
      })
      return Container.create({ items: () => [open, spinner] })
    },
    'over the whole window': opens('Cover sheet', () => {
      // The close button can refer to `sheet` because its handler runs later. Each tap makes a new
      // sheet, destroyed after fading out.
      const sheet = CoverSheet.create({
        items: [
          Component.create({ html: html`<h2>Everything else waits</h2>` }),
          SecondaryButton.create({ titleText: 'Close', handler: () => sheet.fadeOut(() => sheet.destroy()) }),
        ],
      })
      sheet.show()
    }),
    'nothing answers for two seconds': opens('Mask', () => {
      formMask.show()
      setTimeout(() => formMask.hide(), 2000)
    }),
  },
}
