/*
 * Builds sample settings screens: a menu of settings, text alerts with toggles, and a help page.
 * menu() turns pairs of title and icon into tappable rows, while alerts() and toggle() make the
 * groups of switches for an account. phone() then frames each list, with tabs or a changed title
 * bar where the screen asks for them. Handlers do nothing, so rows and buttons can be pressed but
 * lead nowhere.
 */
import { EnhancedSettingsPanel } from '#ccl/component/button/panel-button'
import { Html } from '#ccl/component/content/html'
import { Dropdown } from '#ccl/component/input/dropdown'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { CurrencyField } from '#ccl/component/input/text-field'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { Group } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { html } from '#screen/markup'
import type { Section } from '../section'
import { menuRow, phone, tap } from './phone'

/**
 * The pairs keep the calls short, and are turned into objects here because the template reads
 * title and icon by name. IconName makes a misspelt icon a type error at the call.
 */
const menu = (titleText: string, entries: readonly [title: string, icon: IconName][]) =>
  RowGroup.create({
    titleText,
    btnHandler: tap,
    rowItems: entries.map(([title, icon]) => ({ title, icon })),
    // Like menuRow, but with a picture at the start. The two can't be swapped: menuRow reads its
    // title from a property called string, while these rows carry title and icon.
    itemTpl: ({ title, icon }: { title: string; icon: IconName }) =>
      row({
        cls: 'ccl-row-plain',
        picture: getIconWithClass(icon, 'ccl-icon-blue-2'),
        title,
        end: getIconWithClass('chevron_right'),
      }),
  })

/**
 * Name and number get a span each so that they can be styled apart. The numbers passed in are
 * typed to match the accounts in phone.ts, not read from them.
 */
const alerts = (name: string, number: string, rowItems: readonly object[]) =>
  RowGroup.create({ titleText: html`<span>${name}</span> <span>${number}</span>`, rowItems })

const toggle = (label: string, selected = false) => EditableRowToggle.create({ label, selected })

export const settingsScreens: Section = {
  title: 'Screens: settings',
  examples: {
    settings: () =>
      phone(
        'Settings',
        [
          EnhancedSettingsPanel.create({ title: 'Your details', text: 'View & edit your personal information' }),
          menu('Accounts', [
            ['Manage Cards', 'card_management'],
            ['My Documents', 'my_documents'],
            ['Biometrics', 'face_id'],
            ['Change Passnumber', 'lock_off'],
            ['Manage Devices', 'manage_devices'],
            ['Verification Messages', 'messages'],
          ]),
          menu('App settings', [['Tap Stash', 'tap_stash_off']]),
        ],
        { tabs: true },
      ),
    'one setting with toggles': () =>
      phone(
        'Text Alerts',
        [
          Html.create({ tag: 'p', cls: 'ccl-text-body-small', html: 'We’ll text you on 07700 900123.' }),
          alerts('Everyday account', '07-41-16 / 41207733', [
            Group.create({
              // The group keeps the amount with the switch it belongs to. The switches outside a
              // group have no further settings.
              items: () => [
                toggle('When my balance drops below', true),
                CurrencyField.create({ value: 100, screenReaderText: 'Balance' }),
              ],
            }),
            toggle('When my balance goes above'),
            Group.create({
              items: () => [
                toggle('Send me a mini statement', true),
                SelectorBar.create({ options: ['Weekly', 'Monthly'], selected: 0 }),
                Dropdown.create({ prompt: 'Send it to me every', options: ['Friday'], selected: 0 }),
              ],
            }),
          ]),
          alerts('Joint account', '07-41-16 / 41882064', [
            toggle('When my balance drops below'),
            toggle('When my balance goes above'),
          ]),
        ],
        { titlebar: { rightBtn: { titleText: 'Save', handler: tap } } },
      ),
    // These first rows are plain strings, which is the case menuRow is for; the contact rows need
    // icons and so go through menu().
    help: () =>
      phone(
        'Help',
        [
          RowGroup.create({
            titleText: 'Emergency help',
            btnHandler: tap,
            rowItems: ['Lost & stolen cards', 'There’s a payment I don’t recognise', 'I think I may have been scammed'],
            itemTpl: menuRow,
          }),
          menu('Ways to contact us', [
            ['Chat with us', 'chat'],
            ['0808 157 0917', 'phone'],
            ['Find your nearest branch', 'pin'],
          ]),
        ],
        { tabs: true, titlebar: { leftBtn: null } },
      ),
  },
}
