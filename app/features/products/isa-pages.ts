import { Config } from '#ccl/config'

const { Url } = Config.App

/** Where an ISA is begun by transferring another one, by what its name says. The first that fits counts. */
const pages = [
  [/\b1 year fixed\b/i, Url.OneYearFixedIsa],
  [/\bmonthly\b/i, Url.MonthlyIncomeIsa],
  [/\bfixed\b/i, Url.FixedIsa],
] as const

export const isaPageFor = (productName: string): string =>
  pages.find(([name]) => name.test(productName))?.[1] ?? Url.InstantAccessIsa
