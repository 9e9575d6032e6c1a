import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { type Events, ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { showMessage } from '#messages/show'
import type { Component, Config } from '#screen/component'
import { handedBackInDoubt } from './consent-journey'

/** On each screen that tells what a provider asks for, the member can turn away. */
export class ReviewViewController<M extends ViewModel, E extends Events<E>> extends ViewController<M, E> {
  cancel(): void {
    if (!handedBackInDoubt()) showMessage('CM030')
  }
}

/** Says what a provider asks for, and below that lets the member decide. */
export const review = (items: () => readonly Component[], titleText = 'Proceed') => ({
  base: AutoScrollContainer,
  titlebar: {},
  items: () => [
    Page.create({
      items: [
        ...items(),
        Actions.create({
          items: [
            PrimaryButton.create({ titleText, handler: 'goOn' }),
            SecondaryButton.create({ titleText: 'Cancel', handler: 'cancel' }),
          ],
        }),
      ],
    }),
  ],
})

/** The sentence that it is about, set like a heading and read as one. */
export const lead = (html: string, config: Config<Html> = {}) =>
  Html.create({ tag: 'h1', ...config, binder: { html, ...config.binder } })
