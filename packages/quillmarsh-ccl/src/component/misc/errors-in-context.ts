import type { ScreenClass } from '#framework/screen'
import { Container, type Items, make } from '#screen/container'
import { value } from '#screen/fields'
import { html } from '#screen/markup'

/** Its items or, in their place, what went wrong with them. */
export class ErrorsInContext extends Container.with({
  /** What tells of an error: fixed components, or a screen that shows the error's data. */
  errorConfig: value<{ errorContent: Items } | { errorViewClass: ScreenClass }>(),
  /** The data of the error to show. */
  errorView: value<object>(),
}) {
  static override readonly template = html`
    <div class="ccl-errorsincontext"><div ref="body"></div></div>`

  private readonly errors = Container.create({ hidden: true })

  protected override prepare(): void {
    super.prepare()
    this.own(this.errors)
  }

  updateErrorView(error: object | null): void {
    this.body.hidden = error !== null
    this.errors.setHidden(error === null)
    this.errors.removeAll()
    if (error) for (const part of this.partsFor(error)) this.errors.add(part)
  }

  private partsFor(error: object) {
    const config = this.getErrorConfig()
    if (!config) return []
    if ('errorContent' in config) return make(config.errorContent)
    const view = config.errorViewClass.create()
    view.viewModel.setData(error)
    return [view]
  }
}
