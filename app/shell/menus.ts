import type { TabNavigation } from '#framework/screen'
import { qmPlugins } from '#phone/plugins'
import type { Component } from '#screen/component'
import type { SlideContainer } from './slide-container'

/**
 * Decides whether the side menu may be opened and whether the phone shows its tabs. Each phone has one side menu: its own,
 * or the application's.
 */
class RootViewMenus {
  private sideMenu: SlideContainer | null = null
  private loggedIn = false
  private hasMenuButton = false
  private tabNavigation: TabNavigation | null = null
  /** Open dialogs, fields being typed in and the like: while there is one, menu and tabs stay out of its way. */
  private readonly disabling = new Set<Component>()

  /** Nothing is switched before the application has its root view. */
  setSideMenu(menu: SlideContainer): void {
    this.sideMenu = menu
  }

  openMenu(): void {
    if (qmPlugins.slideMenu) qmPlugins.slideMenu.show()
    else this.sideMenu?.open()
  }

  closeMenu(): void {
    if (qmPlugins.slideMenu) qmPlugins.slideMenu.hide()
    else this.sideMenu?.close()
  }

  /** The phone's own menu answers later. */
  menuIsOpen(answer: (isOpen: boolean) => void): void {
    if (qmPlugins.slideMenu) qmPlugins.slideMenu.getIsShown(answer)
    else answer(this.sideMenu?.isOpen ?? false)
  }

  disableForComponent(component: Component): void {
    this.disabling.add(component)
    this.switchBoth()
  }

  enableForComponent(component: Component): void {
    this.disabling.delete(component)
    this.switchBoth()
  }

  setLoggedIn(loggedIn: boolean): void {
    if (loggedIn === this.loggedIn) return
    this.loggedIn = loggedIn
    this.switchBoth()
  }

  setHasMenuButton(hasMenuButton: boolean): void {
    if (hasMenuButton === this.hasMenuButton) return
    this.hasMenuButton = hasMenuButton
    this.switchMenu()
  }

  setTabNavigation(tabNavigation: TabNavigation | null): void {
    this.tabNavigation = tabNavigation
    this.switchTabs()
  }

  private switchBoth(): void {
    this.switchMenu()
    this.switchTabs()
  }

  private switchMenu(): void {
    if (!this.sideMenu) return
    const enabled = this.loggedIn && this.hasMenuButton && !this.disabling.size
    if (qmPlugins.slideMenu) qmPlugins.slideMenu.setIsEnabled(enabled)
    else this.sideMenu.setEnabled(enabled)
  }

  private switchTabs(): void {
    if (!this.sideMenu) return
    const { tabNavigation: phone } = qmPlugins
    const tabs = this.loggedIn && !this.disabling.size ? this.tabNavigation : null
    if (tabs) phone?.show(tabs.index)
    else phone?.hide()
    // Buttons at the foot of a screen stand as high with the tabs as without. One that is being tapped, which ends the typing,
    // must not move away.
    requestAnimationFrame(() => document.documentElement.classList.toggle('tabs-below', Boolean(phone && tabs)))
  }
}

export const Menus = new RootViewMenus()
