import type { ScreenClass, View } from '#framework/screen'
import { ViewModel } from '#framework/view-model'
import { type Action, Component } from '#screen/component'
import { number, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { type Dividers, dividerCls } from './dividers'
import { ListContainer } from './list-container'
import './list.css'

/**
 * A list with a small screen for each record. It replaces the entries of the array it was given by the view models of
 * the rows: controllers read there what the member has changed.
 */
export class ComplexList extends ListContainer.with({
  itemViewType: value<ScreenClass>(),
  /** Settings for every row. */
  itemViewConfig: value<object>({}),
  data: value<unknown[]>(),
  noDataMessage: wording(),
  useDividers: value<Dividers>(false),
  /** What the screen does when a row's view controller tells something, by event. It gets that event's arguments. */
  itemListeners: value<Record<string, Action>>({}),
  /** The position of the only row to show; below 0, all of them. */
  onlyShow: number(-1),
}) {
  static override readonly template = html`<ul class="ccl-complexlist" role="list"></ul>`

  updateData(data: unknown[] | null): void {
    this.removeAll()
    if (!data) return
    if (!data.length) {
      const message = this.getNoDataMessage()
      if (message) this.add(Component.create({ html: message }))
      return
    }
    data.forEach((entry, position) => {
      const row = this.createRow(entry)
      data[position] = row.viewModel
      this.add(row)
    })
    this.updateOnlyShow(this.getOnlyShow())
  }

  private createRow(entry: unknown): View {
    const view = this.getItemViewType()!.create(this.getItemViewConfig() ?? {})
    view.viewModel.setData(entry instanceof ViewModel ? entry.values : (entry as object))
    for (const [event, action] of Object.entries(this.getItemListeners() ?? {})) {
      view.viewController.on(event, (...args: unknown[]) => this.operation(action)(...args))
    }
    return view
  }

  updateOnlyShow(position: number): void {
    this.itemList.forEach((row, index) => row.cover('list', position >= 0 && index !== position))
  }

  updateUseDividers(dividers: Dividers | null, old: Dividers | null): void {
    this.swapCls(dividerCls(dividers), dividerCls(old))
  }
}
