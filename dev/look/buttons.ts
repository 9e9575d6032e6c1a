/*
 * Gathers examples of the buttons and of the panels that act like them, under the labels they are
 * listed by. Each example is a function that creates its component when called, so importing the
 * section builds none of them. The examples stand alone: they share no state, and their order
 * matters to no other code here.
 */
import { ActionButton } from '#ccl/component/button/action-button'
import {
  BasicButton,
  LinkButton,
  PrimaryButton,
  RedSecondaryButton,
  SecondaryButton,
  SmallButton,
} from '#ccl/component/button/basic-button'
import { ListButton } from '#ccl/component/button/list-button'
import {
  EnhancedSettingsPanel,
  MembershipMessage,
  ProductPanelButton,
  ScopeButton,
} from '#ccl/component/button/panel-button'
import { FSCSBox } from '#ccl/component/misc/fscs-box'
import { Container } from '#screen/container'
import type { Section } from './section'

/**
 * A label is also the key of its example, so it must be unique within the section: a second one of
 * the same name would take the place of the first.
 */
export const buttons: Section = {
  title: 'Buttons',
  examples: {
    // This one and the two after it share a title and differ only in their state, so that any
    // difference between them comes from disabled or loading.
    primary: () => PrimaryButton.create({ titleText: 'Continue' }),
    'primary, disabled': () => PrimaryButton.create({ titleText: 'Continue', disabled: true }),
    'primary, loading': () => PrimaryButton.create({ titleText: 'Continue', loading: true }),
    secondary: () => SecondaryButton.create({ titleText: 'Forgotten passnumber' }),
    'cannot be undone': () => RedSecondaryButton.create({ titleText: 'Cancel this payment' }),
    basic: () => BasicButton.create({ titleText: 'Show more' }),
    small: () => SmallButton.create({ titleText: 'Edit' }),
    link: () => LinkButton.create({ titleText: 'How we use your information', centered: true }),
    'actions of a dialog': () =>
      Container.create({
        layout: 'horizontal',
        items: [
          ActionButton.create({ titleText: 'Cancel', borderRight: true }),
          ActionButton.create({ titleText: 'Update', icon: 'tick', iconColour: 'positive-positive' }),
        ],
      }),
    // The panels from here on take a second text beside their title. Of the two product panels,
    // one passes null as its icon and the other leaves the icon out, which leaves the choice to
    // the component.
    scope: () => ScopeButton.create({ title: 'Savings', text: 'Two accounts' }),
    'product panel': () =>
      ProductPanelButton.create({ leftIcon: 'mortgages', titleText: 'Mortgages', scopeText: 'From 3.9%', icon: null }),
    'product panel with a button of its own': () =>
      ProductPanelButton.create({ leftImage: 'savingscard', titleText: 'Marsh Saver', scopeText: 'Instant access' }),
    'settings panel': () =>
      EnhancedSettingsPanel.create({ title: 'Your details', text: 'View & edit your personal information' }),
    'membership message': () => MembershipMessage.create({ membershipMessage: 'You have been a member for 12 years' }),
    'how money is protected': () =>
      FSCSBox.create({ title: 'Protecting your money', text: 'Learn more about the compensation scheme.' }),
    'list button': () => ListButton.create({ titleText: 'Statements' }),
  },
}
