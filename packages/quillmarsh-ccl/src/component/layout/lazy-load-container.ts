import { Container, type Items, make } from '#screen/container'
import { value } from '#screen/fields'

/** For a section that starts out of sight: its items are made when it is first seen, or a while after the screen stands. */
export class LazyLoadContainer extends Container.with({
  deferredItems: value<Items>(),
  /** In milliseconds; null waits until it is seen. */
  backgroundLoadTimeout: value<number | null>(700),
}) {
  protected override initialize(): void {
    super.initialize()
    this.on('painted', () => this.load())
  }

  updateDeferredItems(items: Items | null): void {
    const wait = this.getBackgroundLoadTimeout()
    if (items && wait !== null) this.after(wait, () => this.load())
  }

  private load(): void {
    const items = this.getDeferredItems()
    this.setDeferredItems(null)
    for (const item of make(items)) this.add(item)
  }
}
