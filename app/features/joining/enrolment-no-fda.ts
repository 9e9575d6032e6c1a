// No journey opens this screen.

import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { text, type Wording } from '#screen/fields'
import { html } from '#screen/markup'

/**
 * One row of the list. A title is required, while a row without a detail shows its title alone.
 */
interface Advantage {
  title: Wording
  detail?: Wording
}

/**
 * A function, so the texts are looked up when the screen is built and not when the module loads.
 * The first detail joins two texts with a space.
 */
const advantages = (): Advantage[] => [
  { title: content('BACT0119'), detail: html`${content('BACT0120')} ${content('BACT0121')}` },
  { title: content('BACT0115') },
  { title: content('BACT0798') },
]

/** Greets a member on a new phone, and says what the application is good for. */
export const EnrolmentNoFDA = screen({
  name: 'Quillmarsh.view.Security.Enrolment.EnrolmentNoFDA',
  base: DynamicDockingContainer,
  model: model({ greetings: text() }),
  controller: forwards(['startEnrol']),
  titlebar: { icon: null, leftBtn: 'backorcancel' },
  dockedBottom: () => [BrandFooterBar.create()],
  // The heading is bound to greetings, so whoever shows the screen has to supply it; the model
  // starts without a text.
  items: () => [
    Notice.create({
      icon: 'qmx_village',
      iconScreenReaderText: 'Enrol for mobile banking. The Quillmarsh Logo.',
      binder: { heading: '{greetings}' },
      // The list and the button are built inside the notice, below its heading. The button's
      // handler name has to match the one in forwards, which turns it into an event.
      items: () => [
        RowGroup.create({
          titleText: content('BACT0114'),
          variant: 'alternative',
          rowItems: advantages(),
          // Gives every row the same tick and passes title and detail through, so a new advantage
          // needs only an entry in the list above.
          itemTpl: ({ title, detail }: Advantage) =>
            row({ picture: getIconWithClass('tick', 'ccl-icon-positive-positive'), title, detail }),
        }),
        PrimaryButton.create({ titleText: 'Get started', handler: 'startEnrol' }),
      ],
    }),
  ],
})
