import './figures.css'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { accessibleDate } from '#framework/formatters/dates'
import { accessibleSavingsGoalProgressBarText } from '#framework/formatters/savings-goal'
import { session } from '#framework/session'
import { html, type Markup, type MarkupValue } from '#screen/markup'
import { createTag } from '../images'
import { captioned, label } from './row'

/** How far a member has come with a savings goal. */
export interface GoalProgress {
  balance: number
  /** Where the balance should be by now. */
  todaysTarget: number
  target: number
  isTargetDatePassed?: boolean
  /** As in the rows of a list: only the bar, and only the news that there is a goal. */
  brief?: boolean
}

/** A bar as full as the goal is reached, with a mark for where it should be today. */
export function ProgressBar({ balance, todaysTarget, target, isTargetDatePassed, brief }: GoalProgress): Markup {
  const isReached = balance >= target
  // In fall-back processing nobody knows the balance well enough to say who is behind.
  const isBehind = balance < todaysTarget && !session.getStandInProcessActivated()
  const today = percentage(todaysTarget, target)
  const spoken = accessibleSavingsGoalProgressBarText(
    isReached,
    target,
    todaysTarget,
    balance,
    isTargetDatePassed ?? false,
    !brief,
  )
  return html`<span class="ccl-progressbar${brief && ' ccl-progressbar-brief'}"${label(spoken)}><span class="bar-container">
<span class="balance-bar" style="width: ${isReached ? 100 : percentage(balance, target)}%"></span>
${!isReached && html`<span class="target-indicator${isBehind && ' behind-target-indicator'}" style="left: ${today}%"></span>`}</span>
${!isReached && !brief && !isTargetDatePassed && html`<span class="target-label">Target today: ${amount(todaysTarget)}</span>`}</span>`
}

/** What a member has to put aside to reach a goal, by three ways of counting. */
export function SavingsPlan([daily, weekly, monthly]: readonly [number, number, number]): Markup {
  const column = (caption: string, value: number) =>
    captioned(caption, html`<strong>${amount(value)}</strong>`, `${caption}, ${accessibleAmount(value)}`)
  return html`<div class="ccl-saving-plan">
${column('Daily', daily)}${column('Weekly', weekly)}${column('Monthly', monthly)}</div>`
}

/** What came in and what went out over a while, side by side. Both are given as the service signs them. */
export function InOutBars(moved: { in: number; out: number; startDate: Date; endDate: Date }): Markup {
  const [incomings, outgoings] = [Math.abs(moved.in), Math.abs(moved.out)]
  const between = `Between ${accessibleDate(moved.startDate)} and ${accessibleDate(moved.endDate)}`
  const bar = (kind: string, caption: string, value: number) => html`
    <div${label(`${between} your total ${kind} have been ${accessibleAmount(value)}`)}><span>${caption}</span>
    <strong>${amount(value)}</strong>
    <span class="bar bar--${kind}"><span style="width: ${percentage(value, incomings + outgoings)}%"></span></span></div>`
  return html`<div class="ccl-inoutbars">${bar('incomings', 'In:', incomings)}${bar('outgoings', 'Out:', outgoings)}</div>`
}

/** The figure that a screen is about is the one set in `strong`; the others stand beside it, the last one to the right. */
export function Headline(figures: readonly (readonly [caption: string, value: MarkupValue])[]): Markup {
  return html`<div class="ccl-headline">${figures.map(([caption, value]) => captioned(caption, value))}</div>`
}

/** Rates by balance or by time. The last column is what a member gets. */
export function Rates(columns: readonly string[], rows: readonly (readonly string[])[]): Markup {
  return html`<table class="ccl-rates">
<thead><tr>${columns.map((name) => html`<th scope="col">${name}</th>`)}</tr></thead>
<tbody>${rows.map((row) => html`<tr>${row.map((cell) => html`<td>${cell}</td>`)}</tr>`)}</tbody></table>`
}

/** Says that the next step needs the card reader. */
export function RcaWarning(message: string | Markup): Markup {
  return html`<div class="ccl-rca-warning">${createTag('card_reader', { width: '56px' })}<span>${message}</span></div>`
}

/** Whole percents, rounded up, so that the first pound shows. */
function percentage(value: number, of: number): number {
  if (value <= 0) return 0
  return value >= of ? 100 : Math.ceil((value / of) * 100)
}
