import { type Action, Component, type Config } from '#screen/component'
import { number, text, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { WireRecord } from '#screen/record'
import { type Dividers, dividerCls } from './dividers'
import { ListContainer } from './list-container'
import '../layout/sheet.css'
import './list.css'
import type { RowTemplate } from './simple-list'
import { TemplateButton, TemplateText } from './template-button'

/** A row that differs from the others of its group. */
export interface RowDescription {
  tpl?: RowTemplate
  handler?: Action
  /** Without it, and without a binding for it, the template draws from the description itself. */
  data?: unknown
  binder?: Config<TemplateButton>['binder']
  screenReaderText?: string
}

/**
 * A few rows under a title. What has a handler is a button, which the handler is called with: `button.getData()` is the
 * row's data. The others are only read.
 */
export class RowGroup extends ListContainer.with({
  titleText: wording(),
  titleScreenReaderText: text(),
  titleLevel: number(2),
  captionText: wording(),
  itemTpl: value<RowTemplate>(),
  /** What a screen reader says for rows without words of their own. */
  itemScreenReaderText: text(),
  /** More fields for every row's template. */
  extraData: value<object>(),
  btnHandler: value<Action>(),
  /** Records, descriptions, texts (which templates find under `string`) or components; one alone is a list of one. */
  rowItems: value<unknown>(),
  variant: value<'default' | 'alternative'>('default'),
  useDividers: value<Dividers>('inner'),
}) {
  static override readonly template = html`
    <div class="ccl-rowgroup">
      <h2 ref="title" shows="titleText" class="title"></h2>
      <p shows="captionText" class="caption"></p>
      <ul ref="body" class="ccl-sheet" role="list"></ul>
    </div>`

  updateRowItems(rows: unknown): void {
    this.removeAll()
    for (const row of [rows ?? []].flat()) this.add(row instanceof Component ? row : this.createRow(row))
  }

  private createRow(row: unknown): Component {
    const description = (
      row instanceof WireRecord ? { data: row } : typeof row === 'string' ? { data: { string: row } } : row
    ) as RowDescription
    const {
      tpl = this.getItemTpl(),
      handler = this.getBtnHandler(),
      binder,
      screenReaderText = this.getItemScreenReaderText(),
    } = description
    const { data = binder?.data ? null : row } = description
    const config = {
      tpl,
      data,
      extraData: this.getExtraData(),
      screenReaderText,
      cls: 'item ccl-item',
      ...(binder && { binder }),
    }
    return handler ? TemplateButton.create({ ...config, handler }) : TemplateText.create(config)
  }

  updateItemTpl(): void {
    this.drawAgain()
  }

  updateItemScreenReaderText(): void {
    this.drawAgain()
  }

  updateExtraData(): void {
    this.drawAgain()
  }

  private drawAgain(): void {
    if (this.itemList.length) this.updateRowItems(this.getRowItems())
  }

  updateTitleScreenReaderText(spoken: string | null): void {
    this.attribute('aria-label', spoken, this.part('title'))
  }

  updateTitleLevel(level: number | null): void {
    this.attribute('aria-level', level || null, this.part('title'))
  }

  updateVariant(variant: string | null, old: string | null): void {
    this.swapCls(variant, old)
  }

  updateUseDividers(dividers: Dividers | null, old: Dividers | null): void {
    this.swapCls(dividerCls(dividers), dividerCls(old), this.body)
  }
}

/** Names and values below one another. */
export class Table extends RowGroup {
  static override readonly defaults: object = { cls: 'ccl-table' } satisfies Config<RowGroup>
}
