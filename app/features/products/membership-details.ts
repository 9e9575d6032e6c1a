/*
 * Lays out the membership page: a panel with the greeting and the length of membership, then the
 * benefits and closing texts from the content store. It computes nothing itself; both bound texts
 * arrive ready when the screen is shown.
 */
import { EnhancedSettingsPanel } from '#ccl/component/button/panel-button'
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { text, wording } from '#screen/fields'
import { benefits } from './benefits'

/**
 * These names are the ones that the controller passes to `show` and that the panel binds, so they
 * change together.
 */
class MembershipDetailsViewModel extends model({ greeting: text(), membershipDurationMessage: wording() }) {}

/** How long somebody has been a member, and what that is good for. */
export const MembershipDetails = screen({
  name: 'Quillmarsh.view.Products.MembershipDetails',
  base: AutoScrollContainer,
  model: MembershipDetailsViewModel,
  titlebar: { title: 'Your Membership Details', leftBtn: 'closeifchild' },
  // The top panel is there to be read, so it has the role of text and no handler.
  items: () => [
    Page.create({
      items: [
        EnhancedSettingsPanel.create({
          role: 'text',
          binder: { title: '{greeting}', text: '{membershipDurationMessage}' },
        }),
        Html.create({ cls: 'ccl-cms', html: content('BACT0549') }),
        benefits.rewards(),
        benefits.feedback(),
        benefits.recommendAFriend(),
        benefits.community(),
        Html.create({ tag: 'h2', html: content('BACT0550') }),
        Html.create({ cls: 'ccl-text-body-small ccl-cms', html: content('BACT0551') }),
      ],
    }),
  ],
})
