import type { Markup } from '#screen/markup'
import * as accounts from './formatters/accounts'
import * as amounts from './formatters/amounts'
import * as dates from './formatters/dates'
import * as identifiers from './formatters/identifiers'
import * as links from './formatters/links'
import * as percentages from './formatters/percentages'
import * as periods from './formatters/periods'
import * as savingsGoal from './formatters/savings-goal'
import * as texts from './formatters/texts'

export type Formatter = (value: unknown, ...args: unknown[]) => string | Markup

/**
 * Every formatter by the name a binding calls it by: each function of the files above is one. Code imports them from
 * there, with their types.
 */
export const formatters = {
  ...accounts,
  ...amounts,
  ...dates,
  ...identifiers,
  ...links,
  ...percentages,
  ...periods,
  ...savingsGoal,
  ...texts,
} as unknown as Readonly<Record<string, Formatter>>
