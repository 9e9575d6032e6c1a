/*
 * Builds a screen that asks for one limit, optionally under a table with the current one. The
 * caller passes current and step when it shows the screen; the table rows are computed from
 * current, and the limit question adds its shared checks. Continue leads to goOn if the limit is
 * valid.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Table } from '#ccl/component/list/row-group'
import type { Said } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { twoColumns } from '#rows/table'
import type { Component } from '#screen/component'
import { number } from '#screen/fields'
import { page, sayAll } from './page'
import { type cancelButton, titled } from './titlebars'
import { aLimit } from './whole-pounds'

const limits = model({
  /** Left out where the screen doesn't show it. */
  current: number(),
  /** Every limit is a multiple of it. */
  step: number(),
})

/**
 * Texts may depend on the values of the model, such as the current limit.
 */
type Text = Said<InstanceType<typeof limits>['$values']>

interface NewLimitTexts {
  name: string
  /** Where it doesn't lead one step back. */
  leftBtn?: typeof cancelButton
  /**
   * Computed together by sayAll, so the wording can follow the values.
   */
  texts: Record<'title' | 'heading' | 'intro', Text>
  question: { label: Text; note?: Text }
  /** Read before going on. */
  items?: () => Component[]
}

/** A limit as tables show it. */
export const limitRow = (column1: string, limit: number | null) => ({
  column1,
  column2: amount(limit, false, false, null, true),
})

/** Asks for a limit and nothing else. */
export function newLimit({ name, leftBtn, texts, question, items = () => [] }: NewLimitTexts) {
  // A current of null gives no rows, which hides the table. A current of 0 is a figure like any
  // other and still gets its row.
  class NewLimitViewModel extends questions(limits, {
    limit: { ...question, ...aLimit },
  })
    .computed('texts', (m) => sayAll(texts, m))
    .computed('rows', ({ current }) => (current === null ? [] : [limitRow('Current overdraft:', current)])) {}

  return screen({
    name,
    base: AutoScrollContainer,
    model: NewLimitViewModel,
    controller: forwards(['goBack'], { ifValid: ['goOn'] }),
    titlebar: titled(leftBtn),
    reportsFailedChecks: true,
    // A function, so each screen gets components of its own.
    items: () =>
      page(
        [
          Table.create({ itemTpl: twoColumns, binder: { rowItems: '{rows}', hidden: '{!rows.length}' } }),
          ...rowsOf(NewLimitViewModel),
          ...items(),
        ],
        PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' }),
      ),
  })
}
