import { PrimaryButton } from '#ccl/component/button/basic-button'
import { pounds } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Table } from '#ccl/component/list/row-group'
import type { Said } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { twoColumns } from '#rows/table'
import type { Component } from '#screen/component'
import { number } from '#screen/fields'
import { line, sayAll } from './texts'
import type { LeftButton } from './titlebars'
import { wholePounds } from './whole-pounds'

const limits = model({
  /** Left out where the screen doesn't show it. */
  current: number(),
  /** Every limit is a multiple of it. */
  step: number(),
})

type Text = Said<InstanceType<typeof limits>['$values']>

interface NewLimitTexts {
  name: string
  leftBtn: LeftButton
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
  class NewLimitViewModel extends questions(limits, {
    limit: { ...question, input: pounds(), checks: wholePounds },
  })
    .computed('texts', (m) => sayAll(texts, m))
    .computed('rows', ({ current }) => (current === null ? [] : [limitRow('Current overdraft:', current)])) {}

  return screen({
    name,
    base: AutoScrollContainer,
    model: NewLimitViewModel,
    controller: forwards({ back: 'back', continue: { event: 'continue', valid: true } }),
    titlebar: { binder: { title: '{texts.title}' }, leftBtn },
    reportsFailedChecks: true,
    items: () => [
      Page.create({
        items: [
          line('heading', 'h1'),
          line('intro'),
          Table.create({ itemTpl: twoColumns, binder: { rowItems: '{rows}', hidden: '{!rows.length}' } }),
          ...rowsOf(NewLimitViewModel),
          ...items(),
          Actions.create({ items: [PrimaryButton.create({ titleText: 'Continue', handler: 'continue' })] }),
        ],
      }),
    ],
  })
}
