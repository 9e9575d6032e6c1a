/*
 * Builds the three pages that introduce Tap Stash before a member sets it up. None of them decides
 * what comes next: their buttons raise goOn, and whoever listens for it leads the member on. The
 * first page is a ready-made notice, while the other two come from one factory that puts an
 * example picture between the text and the button.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Concertina } from '#ccl/component/list/concertina'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import type { Component } from '#screen/component'
import { roundUpsExample, tapExample } from './examples'

/**
 * Intro spreads this and then names its own leftBtn, which wins because it comes after the spread.
 */
const titlebar = { title: 'Tap Stash', leftBtn: 'back' }

/** What saving with a tap is. */
export const Intro = noticeScreen({
  name: 'Quillmarsh.view.Payments.TapStashSettings.Intro',
  titlebar: { ...titlebar, leftBtn: 'closeifchild' },
  icon: 'large_bi_col_icon_piggy_pound_rgb_2',
  heading: 'BACT0884',
  text: 'BACT0885',
  buttons: [{ text: 'Next', event: 'goOn', maskOnTap: false }],
})

interface Example {
  name: string
  heading: string
  text: string
  items: () => readonly Component[]
  /**
   * Where maskOnTap is left out, as on the last page, the button keeps its own default.
   */
  button: { titleText: string; maskOnTap?: boolean }
}

const example = ({ name, heading, text, items, button }: Example) =>
  screen({
    name: `Quillmarsh.view.Payments.TapStashSettings.${name}`,
    base: AutoScrollContainer,
    controller: forwards(['goOn']),
    titlebar,
    // Components are created and texts looked up when this function runs, not when the module
    // loads, so content that arrives in between is still shown.
    items: () => [
      Page.create({
        items: [
          Html.create({ tag: 'h1', cls: 'ccl-center', html: content(heading) }),
          Html.create({ cls: 'ccl-center', html: content(text) }),
          ...items(),
          Actions.create({ items: [PrimaryButton.create({ ...button, handler: 'goOn' })] }),
        ],
      }),
    ],
  })

export const IntroQuickTap = example({
  name: 'IntroQuickTap',
  heading: 'BACT0886',
  text: 'BACT0887',
  items: () => [tapExample('Example image of Tap Stash quick tap feature on the accounts list page')],
  button: { titleText: 'Next', maskOnTap: false },
})

export const IntroRoundups = example({
  name: 'IntroRoundups',
  heading: 'BACT0888',
  text: 'BACT0889',
  items: () => [
    roundUpsExample('Example image of Tap Stash roundups feature on the current account statement page'),
    Concertina.create({
      concertinaItems: [
        { titleText: content('BACT0890'), content: () => [Html.create({ html: content('BACT0891') })] },
      ],
    }),
  ],
  button: { titleText: 'Set up Tap Stash' },
})
