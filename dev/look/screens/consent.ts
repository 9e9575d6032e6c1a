/*
 * Builds sample consent screens, for approving a payment and for sharing accounts, as functions
 * that make a new screen at each call. Account data goes through OpenBankingAccountDetails to
 * become markup, choices() puts that markup beside checkboxes, and phone() wraps the finished list
 * in a page and a frame. Each screen passes the same titlebar setting, so the headings in the page
 * have to say what the screen is about.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { ConcertinaItem } from '#ccl/component/content/concertina-item'
import { Html } from '#ccl/component/content/html'
import { Checkbox } from '#ccl/component/input/checkbox'
import { Actions } from '#ccl/component/layout/actions'
import { RowGroup } from '#ccl/component/list/row-group'
import { OpenBankingAccountDetails, permissionList } from '#ccl/markup/consent'
import { Component } from '#screen/component'
import type { Markup } from '#screen/markup'
import type { Section } from '../section'
import { everyday, joint, phone } from './phone'

/**
 * Later keys win over the spread, so this is the everyday account with a card's details on top.
 * Keys not named here, such as BalanceTimestamp and ShowAvailableBalance, keep the everyday
 * values, and a change to those in phone.ts reaches this card too.
 */
const card = {
  ...everyday,
  AccountDescription: 'Member credit card',
  AccountNumber: '****4821',
  AccountGroupType: 'CreditCard',
  Balance: -412.18,
  AvailableBalance: null,
  IsCachedBalance: true,
}

/**
 * Takes pairs rather than objects: the markup becomes the checkbox's label and the boolean its
 * state. The boxes keep the order of the pairs, and nothing here limits how many start checked.
 */
const choices = (rows: readonly [account: Markup, checked: boolean][]) =>
  RowGroup.create({ rowItems: rows.map(([labelText, checked]) => Checkbox.create({ labelText, checked })) })

const decide = () =>
  Actions.create({
    items: () => [PrimaryButton.create({ titleText: 'Proceed' }), SecondaryButton.create({ titleText: 'Cancel' })],
  })

/**
 * phone() spreads this over its own titlebar settings, so the null replaces whatever title was
 * passed as its first argument. The back button stays, because leftBtn isn't named here.
 */
const village = { titlebar: { title: null } }

/**
 * In the payment example the joint account is copied with a balance of £12.50, less than the
 * £64.20 asked for, and starts unchecked. The copy leaves the shared joint object as it was for
 * the other screens.
 */
export const consentScreens: Section = {
  title: 'Screens: consent',
  examples: {
    'to a payment': () =>
      phone(
        '',
        [
          BasicMessage.create({
            variant: 'yellow',
            showIcon: false,
            title:
              'Pennywise Budgets may not get this payment until tomorrow, because it is past the time for sending it today.',
          }),
          Html.create({ tag: 'h1', html: 'Choose an account to pay from' }),
          Html.create({
            tag: 'h3',
            ariaLevel: 2,
            html: 'Pennywise Budgets wants to pay £64.20 to Harling Windows Ltd.',
          }),
          choices([
            [OpenBankingAccountDetails(everyday), true],
            [OpenBankingAccountDetails({ ...joint, Balance: 12.5, AvailableBalance: 12.5 }), false],
          ]),
          decide(),
        ],
        village,
      ),
    'to see accounts': () =>
      phone(
        '',
        [
          Html.create({ tag: 'h1', cls: 'ccl-center', html: 'Pennywise Budgets wants to see your accounts' }),
          ConcertinaItem.create({
            titleText: 'What they can see',
            titleLevel: 2,
            expanded: true,
            content: () => [
              Component.create({
                html: permissionList([
                  { ClusterName: 'Your accounts', Descriptions: ['Names and numbers', 'Balances'] },
                  {
                    ClusterName: 'Your transactions',
                    Descriptions: ['Money in and out', 'Who it came from and went to'],
                  },
                ]),
              }),
            ],
          }),
          ConcertinaItem.create({ titleText: 'How to stop sharing', titleLevel: 2, content: () => [] }),
          BasicMessage.create({
            variant: 'yellow',
            showIcon: false,
            message: 'Your credit card’s balance may be out of date.',
          }),
          Html.create({ tag: 'h3', ariaLevel: 2, html: 'Choose the accounts you want to share' }),
          choices([[OpenBankingAccountDetails(everyday), true]]),
        ],
        village,
      ),
    'the accounts': () =>
      phone(
        '',
        [
          Html.create({ tag: 'h3', ariaLevel: 2, html: 'Choose the accounts you want to share' }),
          choices([
            [OpenBankingAccountDetails(everyday), true],
            [OpenBankingAccountDetails(joint), false],
            [OpenBankingAccountDetails(card), true],
          ]),
          decide(),
        ],
        village,
      ),
  },
}
