/*
 * Lays out a two-column history of interest rates. Until rowData is set, the group with the
 * explanation and both tables is hidden, and the shared placeholders stand for it. The first table
 * holds nothing but the column headings, the second the changes themselves.
 */
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { Table } from '#ccl/component/list/row-group'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { lines } from '#rows/table'
import { Component } from '#screen/component'
import { list } from '#screen/fields'
import { arrival, inTheirPlace } from '../shared/filled-later'

/**
 * Both columns are finished text: the controller formats the date and the rate before it fills
 * them in.
 */
interface Change {
  column1: string
  column2: string
}

class InterestRateHistoryViewModel extends model({
  ...arrival,
  /** Null until they have come. */
  rowData: list<Change>(),
}) {}

/** When the rate of a savings account has changed, and to what. */
export const InterestRateHistory = screen({
  name: 'Quillmarsh.view.Accounts.InterestRateHistory',
  base: AutoScrollContainer,
  model: InterestRateHistoryViewModel,
  titlebar: { title: 'Interest Rate History', leftBtn: 'closeifchild' },
  // Null and empty differ here: null hides the whole group, while an empty list shows the
  // explanation and the headings and hides only the second table.
  items: () => [
    Page.create({
      items: [
        ...inTheirPlace([1, 3], 'your interest rates'),
        Group.create({
          binder: { hidden: '{!rowData}' },
          items: [
            Component.create({ cls: 'ccl-text-body-small', html: content('BACT0205') }),
            Table.create({
              itemTpl: lines.StatementsTable,
              rowItems: [{ column1: 'Date interest paid', column2: contentText('BACT0243') }],
            }),
            Table.create({
              itemTpl: lines.StatementsTable,
              binder: { rowItems: '{rowData}', hidden: '{!rowData.length}' },
            }),
          ],
        }),
      ],
    }),
  ],
})
