/*
 * Shows a fixed panel with a refresh button, and below it either the expired messages or a notice
 * that loading them failed. The view model holds the messages and an error flag, from which two
 * values are computed in turn: `hasExpired` needs at least one message and no error, and
 * `showExpired` is true in either case. The bindings follow this, so an error hides messages still
 * in the model, and the two lower parts are never visible together. `missed` turns one message
 * into a row, and the buttons name handlers that the controller forwards.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { EmptyState } from '#ccl/component/content/empty-state'
import { Html } from '#ccl/component/content/html'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { SimpleList } from '#ccl/component/list/simple-list'
import { outlineBadge, row } from '#ccl/markup/row'
import { shownAndSpoken } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { accessibleString, expiredMessageStyle } from '#framework/formatters/texts'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { SecureMessageExpiredRequestModel } from '#model/security/secure-message'
import { cleanMarkup } from '#screen/clean-markup'
import { Component } from '#screen/component'
import { flag, list } from '#screen/fields'
import { html } from '#screen/markup'

/** Messages that nobody answered in time, or the news that they could not be loaded. */
export class VerificationMessagesViewModel extends model({
  expiredMessages: list<SecureMessageExpiredRequestModel>(),
  expiredError: flag(false),
})
  .computed('hasExpired', (m) => !m.expiredError && Boolean(m.expiredMessages?.length))
  .computed('showExpired', (m) => m.expiredError || m.hasExpired) {}

/** The heading above them says already that they have expired. */
const missed = ({ MessageTitle, MessageTag, MessageBody }: SecureMessageExpiredRequestModel) =>
  row({
    title: MessageTitle,
    badge: MessageTag && html`<span aria-hidden="true">${outlineBadge(MessageTag)}</span>`,
    detail: shownAndSpoken(cleanMarkup(MessageBody), accessibleString(MessageBody)),
  })

/** Where a member looks for something to approve. There is nothing, or they would be shown it at once. */
export const VerificationMessages = screen({
  name: 'Quillmarsh.view.Security.SecureMessage.VerificationMessages',
  base: DynamicDockingContainer,
  model: VerificationMessagesViewModel,
  controller: forwards(['refresh', 'getHelp', 'clearMissed']),
  // `titlebar` and `items` are functions, so their CMS texts are looked up when the screen asks
  // for them and not when the module loads.
  titlebar: () => ({ title: contentText('BACT0892'), leftBtn: null }),
  tabNavigation: { index: null },
  alignTop: true,
  // The first panel has no binding and stays in every state. One message with `expiredError` false
  // adds the group below it; the same message with `expiredError` true makes `hasExpired` false
  // and adds the warning instead.
  items: () => [
    Page.create({
      items: [
        WhiteBackgroundPanel.create({
          roundCorners: true,
          cls: 'ccl-group',
          items: [
            EmptyState.create({
              icon: 'large_bi_col_icon_speech_bubble_question_rgb',
              title: content('BACT0922'),
              text: content('BACT0923'),
            }),
            PrimaryButton.create({ titleText: content('BACT0924'), handler: 'refresh' }),
          ],
        }),
        Group.create({
          binder: { hidden: '{!hasExpired}' },
          items: [
            Html.create({ tag: 'h2', html: content('BACT0925') }),
            Component.create({ cls: 'ccl-text-body-small', html: content('BACT0926') }),
            SimpleList.create({
              cls: 'ccl-sheet',
              useDividers: 'inner',
              tappable: false,
              itemTpl: missed,
              // The style of a row depends on its `MessageType`, while `missed` fills in the
              // texts. There the badge is `aria-hidden`, and the body is passed in two forms, one
              // to show and one to speak.
              itemCls: ({ MessageType }: SecureMessageExpiredRequestModel) => expiredMessageStyle(MessageType),
              binder: { data: '{expiredMessages}' },
            }),
            SecondaryButton.create({ titleText: content('BACT0927'), handler: 'clearMissed' }),
            SecondaryButton.create({ titleText: content('BACT0928'), handler: 'getHelp' }),
          ],
        }),
        EmptyState.create({
          icon: 'large_bi_col_icon_warning_2_rgb',
          title: 'Could not load expired messages. Please try again later.',
          binder: { hidden: '{!expiredError}' },
        }),
      ],
    }),
  ],
})
