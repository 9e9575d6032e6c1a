/*
 * Builds the screen on which a member picks how to prove themselves, by passnumber or card reader.
 * Three flags in the view model decide what is hidden, and the screen itself decides nothing
 * further: the handlers are forwarded by name to whoever listens. The link for a forgotten
 * passnumber stays visible whatever the flags say.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { LinkButton } from '#ccl/component/button/basic-button'
import { ScopeButton } from '#ccl/component/button/panel-button'
import { Html } from '#ccl/component/content/html'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { flag } from '#screen/fields'

/**
 * All flags start as false, so until they are set only the two links show. A passnumber that is
 * available but blocked gives `canUsePassnumber` false, which hides its button and brings up the
 * help link in its place.
 */
class SelectAuthFactorViewModel extends model({
  passnumberAvailable: flag(false),
  rcaEnabled: flag(false),
  passnumberBlocked: flag(false),
}).computed('canUsePassnumber', (m) => m.passnumberAvailable && !m.passnumberBlocked) {}

/** Offers the ways in which a member can prove that the new phone is theirs. */
export const SelectAuthFactor = screen({
  name: 'Quillmarsh.view.Security.Enrolment.SelectAuthFactor',
  base: DynamicDockingContainer,
  model: SelectAuthFactorViewModel,
  controller: forwards(['usePassnumber', 'useCardReader', 'getHelp', 'goToForgottenPassnumber']),
  titlebar: {},
  reportsFailedChecks: true,
  alignTop: true,
  dockedBottom: () => [BrandFooterBar.create()],
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h1', html: content('BACT0787') }),
        ScopeButton.create({
          title: content('BACT0788'),
          text: content('BACT0789'),
          handler: 'usePassnumber',
          binder: { hidden: '{!canUsePassnumber}' },
        }),
        ScopeButton.create({
          title: content('BACT0790'),
          text: content('BACT0791'),
          handler: 'useCardReader',
          binder: { hidden: '{!rcaEnabled}' },
        }),
        LinkButton.create({ titleText: "I've forgotten my passnumber", handler: 'goToForgottenPassnumber' }),
        LinkButton.create({
          titleText: content('BACT0792'),
          handler: 'getHelp',
          binder: { hidden: '{canUsePassnumber}' },
        }),
      ],
    }),
  ],
})
