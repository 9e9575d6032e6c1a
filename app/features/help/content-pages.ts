/*
 * Defines the two reading screens of the help, one for a single text and one for a list of
 * questions. Both take their common settings from helpPage and show what their view model holds,
 * so a caller only fills the model when it shows the screen. A text may also follow after the
 * screen is on view, as HelpController does with the latest terms.
 */
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { list, text, wording } from '#screen/fields'
import { openUrlInNewWindow } from '#shell/links'
import { arrival, notCome } from '../shared/filled-later'
import { type HelpRow, helpPage, helpRows } from './page'

class HelpContentViewModel extends model({
  pageTitle: wording(),
  pageContent: wording(),
  /** The same as a document, to keep. */
  webLink: text(),
  ...arrival,
}) {}

class HelpContentViewController extends ViewController<HelpContentViewModel> {
  /**
   * Found by its name in the button's handler, so both have to be renamed together. The button is
   * hidden while webLink is empty.
   */
  openWebLink(): void {
    openUrlInNewWindow(this.viewModel.values.webLink)
  }
}

/** Something to read: the answer to a question, or a document. */
export const HelpContent = screen({
  ...helpPage,
  name: 'Quillmarsh.view.Communication.Help.HelpContent',
  scrollTop: true,
  model: HelpContentViewModel,
  controller: HelpContentViewController,
  titlebar: { binder: { title: '{pageTitle}' } },
  items: () => [
    Page.create({
      items: [
        SecondaryButton.create({
          titleText: 'Save/print this document',
          handler: 'openWebLink',
          binder: { hidden: '{!webLink}' },
        }),
        Component.create({ cls: 'ccl-text ccl-cms', binder: { html: '{pageContent}' } }),
        notCome('this document'),
      ],
    }),
  ],
})

/**
 * The list starts empty; HelpController passes the rows together with the title.
 */
class HelpContentFaqViewModel extends model({ pageTitle: wording(), aboutTheAppFaqList: list<HelpRow>([]) }) {}

/** The questions about one subject. */
export const HelpContentFaq = screen({
  ...helpPage,
  name: 'Quillmarsh.view.Communication.Help.HelpContentFaq',
  model: HelpContentFaqViewModel,
  titlebar: { binder: { title: '{pageTitle}' } },
  items: () => [Page.create({ items: [helpRows({ binder: { rowItems: '{aboutTheAppFaqList}' } })] })],
})
