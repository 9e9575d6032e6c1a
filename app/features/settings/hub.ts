/*
 * Draws the application's own settings menu from the table of entries. The controller fills the
 * view model's flags, from which the rows of each group are computed, and every group on the
 * screen is bound to its own list. A tap goes through the view controller, which passes on only
 * the entry's name, so the screen itself knows nothing of destinations.
 */
import './hub.css'
import { EnhancedSettingsPanel } from '#ccl/component/button/panel-button'
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { createTag } from '#ccl/images'
import { row } from '#ccl/markup/row'
import { Device } from '#framework/external'
import { timeOnFullDate } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { date, flag, text } from '#screen/fields'
import { html } from '#screen/markup'
import { entries, type GroupName, groups } from './entries'

/**
 * What is left of an entry once its title and icon have been worked out. The name stays with it as
 * the key by which a tap finds the entry again.
 */
interface Row {
  name: string
  title: string
  icon: IconName | null
}

/**
 * The flags start as false, so an entry that depends on one is left out until the controller has
 * said otherwise. Their names have to match those that entries give in shown.
 */
class MyDetailsAndSettingsViewModel extends model({
  lastLoginDate: date(),
  appVersion: text(() => Device.information().appVersion),
  // What not every member has, or not every phone.
  showMyDocuments: flag(false),
  biometrySupported: flag(false),
  addAuthUplift: flag(false),
  allowHomeLayout: flag(false),
  manageAuthorisationsSupported: flag(false),
  showMarketingPreference: flag(false),
  showCookiePreferences: flag(false),
  isYourSupportVisible: flag(false),
})
  .computed('lastLogin', (m) => (m.lastLoginDate ? `Last app log in: ${timeOnFullDate(m.lastLoginDate)}` : ''))
  .computed('rows', (m) => {
    // Returns an empty list for an entry to leave out, which flatMap drops. With allowHomeLayout
    // false, the three entries of the app group become two rows: Tap Stash and Quick Balance.
    const rowsOf = (names: readonly string[]): Row[] =>
      names.flatMap((name) => {
        const { title, icon, shown } = entries[name]!
        return shown && !m[shown] ? [] : { name, title: title(), icon: icon?.() ?? null }
      })
    // Keeps the groups' keys, so that a binding such as {rows.app} finds its list. A group whose
    // entries are all left out still has a list, an empty one.
    return Object.fromEntries(
      Object.entries(groups).map(([group, members]) => [group, rowsOf(Object.keys(members))]),
    ) as Record<GroupName, Row[]>
  }) {}

class MyDetailsAndSettingsViewController extends ViewController<
  MyDetailsAndSettingsViewModel,
  { showPersonalDetails: []; open: [entry: string] }
> {
  showPersonalDetails(): void {
    this.fire('showPersonalDetails')
  }

  /**
   * Serves the rows of all groups. The button's data is the Row it was drawn from, hence the cast.
   */
  open(button: TemplateButton): void {
    this.fire('open', (button.getData() as Row).name)
  }
}

/**
 * Draws two kinds of row: those with an icon get a chevron at the end, while one without, as for
 * logging out, is just a styled title.
 */
const entryRow = ({ name, title, icon }: Row) => {
  if (!icon) return row({ title: html`<span class="settings-logout">${title}</span>` })
  // False for all other entries; this one shows a card reader in front of its chevron.
  const reader = name === 'changePassnumber' && createTag('card_reader', { width: '21px', height: '30px' })
  return row({
    cls: 'ccl-row-plain',
    picture: getIconWithClass(icon, 'ccl-icon-blue-2'),
    title,
    end: html`${reader}${getIconWithClass('chevron_right')}`,
  })
}

/**
 * Binds the list by the group's name, which the type limits to existing groups. An empty hidden
 * adds no binding at all, so the group stays visible.
 */
const group = (titleText: string, name: GroupName, hidden = '') =>
  RowGroup.create({
    titleText,
    itemTpl: entryRow,
    btnHandler: 'open',
    binder: { rowItems: `{rows.${name}}`, ...(hidden && { hidden }) },
  })

/** All that members can set for themselves. */
export const MyDetailsAndSettings = screen({
  name: 'Quillmarsh.view.Customer.MyDetailsAndSettings',
  base: AutoScrollContainer,
  model: MyDetailsAndSettingsViewModel,
  controller: MyDetailsAndSettingsViewController,
  tabNavigation: { index: null },
  titlebar: { title: 'Settings' },
  // The order of the sections is set here, not by the table, so a new group there needs a line
  // here to appear. The support group has a single entry, and hiding it by the same flag keeps its
  // heading from standing over an empty list.
  items: () => [
    Page.create({
      items: [
        EnhancedSettingsPanel.create({
          title: 'Your details',
          text: 'View & edit your personal information',
          handler: 'showPersonalDetails',
        }),
        Html.create({ tag: 'p', cls: 'ccl-text-body-small settings-login', binder: { html: '{lastLogin}' } }),
        group('Accounts', 'security'),
        group('App settings', 'app'),
        group('Communication settings', 'communication'),
        group('Supporting you', 'support', '{!isYourSupportVisible}'),
        group('Apply for more', 'products'),
        group('Log out', 'session'),
        Html.create({
          tag: 'p',
          cls: 'ccl-text-body-small settings-login',
          binder: { html: 'App version: {appVersion}' },
        }),
      ],
    }),
  ],
})
