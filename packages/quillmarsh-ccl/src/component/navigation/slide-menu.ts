/*
 * Builds the side menu around a lock on its destinations. A tap on one of them disables them all,
 * and the menu's next "show" event enables them again, so a second tap can't start another
 * navigation meanwhile. Greeting, last login and the badges for new destinations are set from
 * outside and don't touch that lock.
 */
import { dateAtTime } from '#framework/formatters/dates'
import type { Component, Config } from '#screen/component'
import { date, text } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'
import { sourceComponent } from '../../user-action'
import { ListContainer } from '../list/list-container'
import { IconButton } from './icon-button'

/** A destination of the side menu. */
export class SlideMenuListItem extends IconButton.with({ uiFeatureName: text() }) {
  static override readonly defaults: object = {
    cls: 'ccl-slidemenu-listitem',
    sendNavigationData: true,
    source: sourceComponent.Hamburger,
  } satisfies Config<IconButton>
}

/** The side menu of a member who is logged in. It takes one tap, until it is shown again. */
export class SlideMenu extends ListContainer.with({ greeting: text(), lastLogin: date() }) {
  static override readonly template = html`
    <nav class="ccl-slidemenu" aria-label="Main menu">
      <div class="ccl-slidemenu-head"><h2 shows="greeting"></h2><p ref="lastLogin" hidden></p></div>
      <ul ref="body" role="list"></ul>
      <div ref="bottom"></div>
    </nav>`
  static override readonly defaults: object = { hidden: true } satisfies Config<Component>

  private get listItems(): SlideMenuListItem[] {
    // Other components may stand in the same list; they are neither locked nor given a badge.
    return this.itemList.filter((item) => item instanceof SlideMenuListItem)
  }

  protected override initialize(): void {
    super.initialize()
    // Hooks up the items that are in the list at this moment, so the destinations have to be there
    // before initialize() runs.
    for (const item of this.listItems) item.on('tap', () => this.setListItemsDisabled(true))
    this.on('show', () => this.setListItemsDisabled(false))
  }

  setListItemsDisabled(disabled: boolean): void {
    for (const item of this.listItems) item.setDisabled(disabled)
  }

  /** Marks the destinations that are new to the member. */
  refreshNewFlags(isNew: (uiFeatureName: string) => boolean): void {
    // Items without a feature name are asked about too, so isNew must cope with an empty name.
    for (const item of this.listItems) item.setNewBadge(isNew(item.getUiFeatureName() ?? ''))
  }

  updateLastLogin(lastLogin: Date | null): void {
    // Null skips the formatting and reaches fill() as it is.
    fill(this.part('lastLogin'), lastLogin && `Last app log in: ${dateAtTime(lastLogin)}`)
  }
}
