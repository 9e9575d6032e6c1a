import { text } from '#screen/fields'
import { FlyoutMenu } from '../navigation/flyout-menu'
import { Dropdown } from './dropdown'

/** A drop-down whose options stand in a menu of the application's own. */
export class SelfContainedDropdown extends Dropdown.with({
  /** Shown in place of the option's own text: the dates behind "Custom", for example. */
  selectedLabel: text(),
}) {
  private menu: FlyoutMenu | null = null

  protected override pick(): void {
    this.menu ??= this.createMenu()
    this.menu.apply({
      menuItems: this.texts(this.getDisplayKey()).map((title) => ({ title })),
      selected: this.getSelected(),
    })
    this.menu.show()
  }

  /** It stands beside the button: a dialog inside one would be part of its name and of its taps. */
  private createMenu(): FlyoutMenu {
    const menu = FlyoutMenu.create({ selectable: true, popupPosition: 'below', displayTarget: this.part('icon') })
    menu.on('flyoutmenuitemtapped', () => this.choose(menu.getSelected()!))
    return this.own(menu, this.element.parentElement!)
  }

  protected override get shown(): string | null {
    return this.getSelectedLabel() || null
  }

  updateSelectedLabel(): void {
    this.showChoice()
  }
}
