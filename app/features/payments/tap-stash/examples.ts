import './examples.css'
import { Component } from '#screen/component'
import { html, type Markup } from '#screen/markup'

/** A phone with a piece of the application on it. */
const phone = (spoken: string, shown: Markup) =>
  Component.create({
    cls: 'tap-stash-phone',
    html: html`<div role="img" aria-label="${spoken}"><div class="tap-stash-sheet" aria-hidden="true">${shown}</div></div>`,
  })

const savings = html`<span>Rainy day</span><strong>£1,250.00</strong>`
const amounts = html`<div>${['£5', '£10', '£20'].map((amount) => html`<i>${amount}</i>`)}</div>`

/** The amounts beside the member's savings. */
export const tapExample = (spoken: string) => phone(spoken, html`${savings}${amounts}`)

/** What is left over from purchases, above the current account's statement. */
export const roundUpsExample = (spoken: string) =>
  phone(spoken, html`<strong>£2.40</strong><span>spare change</span><div><i>Save It</i></div>`)
