/*
 * Lists what a member can do about a mortgage, in two groups of buttons. A button either opens a
 * web page or passes a named operation out of the screen, and `way` decides which from the form of
 * its `leadsTo`. Web pages go through `openPage`, which finds the address in the content store.
 */
import { ScopeButton } from '#ccl/component/button/panel-button'
import { Html } from '#ccl/component/content/html'
import { Group, Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards, type ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { Component } from '#screen/component'
import { flag } from '#screen/fields'
import { openUrlInNewWindow } from '#shell/links'
import { brandFooter, inCatalogue } from './parts'

/**
 * Borrowing more is offered unless whoever shows the screen sets this to true.
 */
class MortgagesViewModel extends model({ isBorrowMoreHidden: flag(false) }) {}

class MortgagesViewController extends forwards(['switchDeal', 'changeLender', 'manageMortgage']) {
  openPage(panel: ScopeButton): void {
    // The button's param is a content key, not an address; `way` puts it there.
    openUrlInNewWindow(contentText(panel.getParam() as string))
  }
}

/** A way with its title and text: an operation of the screen, or the key of an address. */
const way = (title: string, text: string, leadsTo: keyof Operations | `BACT${string}`, binder = {}) =>
  ScopeButton.create({
    title: content(title),
    text: content(text),
    param: leadsTo,
    handler: leadsTo.startsWith('BACT') ? 'openPage' : leadsTo,
    binder,
  })

/**
 * Leaves just the operations named in `forwards`, so a misspelt one in `way` fails to compile.
 * `openPage` is taken out because it needs a content key as param.
 */
type Operations = Omit<MortgagesViewController, keyof ViewController | 'openPage'>

const ways = (heading: string, text: string, rowItems: Component[]) =>
  Group.create({
    items: [
      Html.create({ tag: 'h2', html: content(heading) }),
      Html.create({ tag: 'p', html: content(text) }),
      RowGroup.create({ rowItems }),
    ],
  })

/** What a member can do about a mortgage, with the society or coming to it. */
export const Mortgages = screen({
  name: 'Quillmarsh.view.Products.NonSavings.Mortgages',
  ...inCatalogue,
  model: MortgagesViewModel,
  controller: MortgagesViewController,
  titlebar: { title: 'Mortgages' },
  dockedBottom: brandFooter,
  // For example, the first way opens the page whose address is under BACT0622, while
  // `changeLender` is itself the handler.
  items: () => [
    Page.create({
      items: [
        ways('BACT0619', 'BACT0620', [
          way('BACT0621', 'BACT0623', 'BACT0622'),
          way('BACT0624', 'BACT0626', 'BACT0625'),
          way('BACT0627', 'BACT0629', 'changeLender'),
        ]),
        ways('BACT0630', 'BACT0631', [
          way('BACT0632', 'BACT0633', 'switchDeal'),
          way('BACT0634', 'BACT0636', 'BACT0635', { hidden: '{isBorrowMoreHidden}' }),
          way('BACT0637', 'BACT0639', 'BACT0638'),
          way('BACT0640', 'BACT0642', 'manageMortgage'),
        ]),
      ],
    }),
  ],
})
