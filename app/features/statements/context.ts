/*
 * Builds the heading of a statement: the account's card and a row of figures. Callers hand Figures
 * to statementContext, which filters a fixed table of labels, getters and spoken forms, so the
 * order on screen comes from the table and not from the caller. pendingLink and accountTitlebar
 * hold bindings, and rely on the screen's model for pendingCls, hasNoPending and account.
 */
import './context.css'
import { IconLink } from '#ccl/component/navigation/icon-link'
import { createTag } from '#ccl/images'
import { captioned } from '#ccl/markup/row'
import {
  accessibleAvailableBalance,
  accessibleBalance,
  accessibleCreditLimit,
  accessibleOverdraftLimit,
  amount,
} from '#framework/formatters/amounts'
import type { AccountModel } from '#model/accounts/account'
import { cardImageOf } from '#rules/cards'
import { html, type Markup } from '#screen/markup'

/** The figures that a statement is headed by. One that is missing isn't shown. */
export interface Figures {
  /**
   * Null and undefined leave the figure out, but a balance of 0 is shown.
   */
  balance?: number | null
  available?: number | null
  /**
   * Counts as false when left out, so an available amount stays hidden even if it has a number.
   */
  showAvailable?: boolean
  creditLimit?: number | null
  overdraftLimit?: number | null
}

interface Figure {
  label: string | Markup
  value: (figures: Figures) => number | null | undefined
  spoken: (value: number | null) => string
  /**
   * Without it, having a number is enough for the figure to be shown.
   */
  when?: (figures: Figures) => boolean
}

/**
 * A limit of 0 is treated like a missing one: null becomes 0, and 0 > 0 is false.
 */
const isLimit = (value: number | null | undefined) => (value ?? 0) > 0

const table: readonly Figure[] = [
  { label: 'Balance', value: (given) => given.balance, spoken: accessibleBalance },
  {
    label: 'Available',
    value: (given) => given.available,
    spoken: accessibleAvailableBalance,
    when: (given) => given.showAvailable ?? false,
  },
  {
    label: 'Credit limit',
    value: (given) => given.creditLimit,
    spoken: accessibleCreditLimit,
    when: (given) => isLimit(given.creditLimit),
  },
  {
    label: html`Overdraft<span class="statement-wide"> limit</span>`,
    value: (given) => given.overdraftLimit,
    spoken: accessibleOverdraftLimit,
    when: (given) => isLimit(given.overdraftLimit),
  },
]

/** As the list of accounts has them. */
export const balanceFigures = (account: AccountModel | null): Figures => ({
  balance: account?.Balance ?? null,
  available: account?.AvailableBalance ?? null,
  showAvailable: account?.ShowAvailableBalance ?? false,
})

/** An account's figures, and its card where the screen has room for it. */
export function statementContext(account: AccountModel | null, figures: Figures = {}): Markup | null {
  if (!account) return null
  // A figure needs a number and a condition that holds. Given a balance of 0, an available amount
  // of 50 and no showAvailable, the balance alone remains.
  const shown = table.filter(({ value, when }) => typeof value(figures) === 'number' && (when?.(figures) ?? true))
  return html`${cardOf(account)}${
    shown.length > 0 &&
    html`<div class="statement-figures">${shown.map(({ label, value, spoken }) => {
      const figure = value(figures) ?? null
      return captioned(label, html`<span class="statement-figure">${amount(figure)}</span>`, spoken(figure))
    })}</div>`
  }`
}

function cardOf({ AccountType, AccountGroupType }: AccountModel): Markup | null {
  // The picture is looked up by both types, so if either is missing the figures stand without a
  // card.
  if (!AccountType || !AccountGroupType) return null
  const { imageName, alt } = cardImageOf(AccountType, AccountGroupType)
  return html`<div class="statement-card">${createTag(imageName, { height: '120px', ariaLabel: alt })}</div>`
}

/** Leads to what the transactions don't have yet. Its place is kept until anybody knows whether that is something. */
export const pendingLink = (titleText: string) =>
  IconLink.create({
    leftIcon: 'info_circle',
    rightIcon: 'chevron_right',
    handler: 'goTo',
    data: 'pending',
    binder: { titleText, cls: '{pendingCls}', hidden: '{hasNoPending}' },
  })

/** Names the account that a statement is about. */
export const accountTitlebar = {
  binder: {
    title: '{account.AccountDescription}',
    subtitle: '{account.AccountNumber}',
    subtitleScreenReaderText: '{account.AccountNumber:accessibleAccountNumber}',
  },
}
