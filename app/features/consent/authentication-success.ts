/*
 * Shows the member what they agreed to while they are being handed back to the provider, and what
 * became of that. The whole screen hangs on one field, handBack: it starts as "ahead", and the
 * journey's controller sets it to "done" or "failed" once the redirect has been tried. The
 * computed fields turn it into flags, and the bindings show or hide the parts by them.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Notice } from '#ccl/component/content/notice'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { InlineSpinner } from '#ccl/component/misc/inline-spinner'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { value } from '#screen/fields'
import type { Markup } from '#screen/markup'
import './consent.css'

/**
 * With "ahead", the spinner and the texts around it show. With "done", only the button joins the
 * summary; with "failed", the orange message does as well. spokenTitle reads isAhead, so it has to
 * come after it in the chain.
 */
class AuthenticationSuccessViewModel extends model({
  headerMsg: value<Markup>(),
  /** What the provider has got. */
  summary: value<Markup>(),
  /** The member reads it before they are handed back, and again when they return to the application. */
  handBack: value<'ahead' | 'done' | 'failed'>('ahead'),
})
  .computed('isAhead', (m) => m.handBack === 'ahead')
  .computed('spokenTitle', (m) => (m.isAhead ? 'Redirecting' : 'Quillmarsh'))
  .computed('isFailed', (m) => m.handBack === 'failed') {}

/** Says what was agreed to, for as long as it takes to hand the member back, and to whoever comes back afterwards. */
export const AuthenticationSuccess = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.AuthenticationSuccess.AuthenticationSuccess',
  base: AutoScrollContainer,
  model: AuthenticationSuccessViewModel,
  controller: forwards(['restart']),
  titlebar: { leftBtn: null, binder: { titleScreenReaderText: '{spokenTitle}' } },
  contentCls: 'ccl-body-center',
  // The parts are created together and then only hidden or shown, so a change of handBack needs no
  // new screen. The summary has no hidden binding: it stays readable in each state.
  items: () => [
    Notice.create({
      icon: 'icon_information_success',
      iconColour: 'positive-positive',
      heading: content('CACT0086'),
      binder: { text: '{summary}' },
      items: [
        Component.create({ cls: 'consent-centred', binder: { html: '{headerMsg}', hidden: '{!isAhead}' } }),
        InlineSpinner.create({ binder: { hidden: '{!isAhead}' } }),
        ...['CACT0305', 'CACT0052'].map((key) =>
          Component.create({
            cls: 'ccl-text-body-small consent-centred',
            html: content(key),
            binder: { hidden: '{!isAhead}' },
          }),
        ),
        BasicMessage.create({
          variant: 'orange',
          message: "We couldn't take you back to the provider. Please open their website or app again.",
          binder: { hidden: '{!isFailed}' },
        }),
        PrimaryButton.create({ titleText: 'Open Quillmarsh', handler: 'restart', binder: { hidden: '{isAhead}' } }),
      ],
    }),
  ],
})
