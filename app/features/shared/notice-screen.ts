import {
  type BasicButton,
  LinkButton,
  PrimaryButton,
  RedSecondaryButton,
  SecondaryButton,
} from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import type { IconColour, IconName } from '#ccl/icons'
import { screen, type TabNavigation } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import type { Component } from '#screen/component'
import type { Wording } from '#screen/fields'

const kinds = { first: PrimaryButton, second: SecondaryButton, red: RedSecondaryButton, link: LinkButton }

interface NoticeButton {
  text: string
  /** What a tap tells the journey, with these arguments; or does by itself, and then the member stays. */
  event: string | (() => void)
  args?: readonly unknown[]
  /** The first button is the screen's own, those after it are second ones, unless they say otherwise. */
  kind?: keyof typeof kinds
}

interface NoticeTexts {
  heading: Wording
  text?: Wording
}

interface Definition {
  name: string
  titlebar: object
  icon: IconName
  iconColour?: IconColour
  /** Read when the screen is made: content texts don't exist before. */
  says: () => NoticeTexts
  /** What stands between the text and the buttons. */
  items?: () => Component[]
  buttons?: readonly NoticeButton[]
  tabNavigation?: TabNavigation
}

/**
 * A screen with one thing to say, and what the member can do about it:
 *
 *     export const Stopped = noticeScreen({
 *       name: 'Quillmarsh.view.Payments.Stopped',
 *       titlebar: { title: 'Payment stopped' },
 *       icon: 'warning_triangle',
 *       says: () => ({ heading: content('BACT0959'), text: content('BACT0960') }),
 *       buttons: [{ text: 'Back to accounts', event: 'toAccounts' }],
 *     })
 */
export function noticeScreen({ icon, iconColour, says, items, buttons = [], ...definition }: Definition) {
  const passedOn = buttons.flatMap(({ event, args }) => (typeof event === 'string' ? [[event, { event, args }]] : []))
  return screen({
    ...definition,
    base: DynamicDockingContainer,
    controller: forwards(Object.fromEntries(passedOn)),
    items: () => [
      Notice.create({
        icon,
        ...(iconColour && { iconColour }),
        ...says(),
        items: () => [...(items?.() ?? []), ...buttons.map(createButton)],
      }),
    ],
  })
}

function createButton({ text, event, kind }: NoticeButton, place: number): BasicButton {
  const Button = kinds[kind ?? (place ? 'second' : 'first')]
  const stays = typeof event === 'function'
  return Button.create({ titleText: text, handler: event, ...(stays && { maskOnTap: false }) })
}
