/*
 * Checks the markup for pictures after the browser has parsed it, so that quotes in labels and
 * addresses are judged by the elements and styles they really produce.
 */
import { expect, test } from 'vitest'
import type { Markup } from '#screen/markup'
import { createTag, createTagFromImgPath } from './images'

const shown = (markup: Markup): HTMLElement => {
  document.body.innerHTML = markup.source
  return document.body.firstElementChild as HTMLElement
}

test('an icon fits itself into its element', () => {
  const element = shown(createTag('SAVINGS_ISAS', { width: '21px', ariaLabel: 'Piggy "bank"' }))
  expect([element.role, element.ariaLabel, element.style.width]).toEqual(['img', 'Piggy "bank"', '21px'])
  expect(element.style.backgroundImage).toBe('url("resources/quillmarsh-ccl/images/../icons/savings_isas.svg")')
  expect([element.style.backgroundSize, element.style.backgroundRepeat]).toEqual(['contain', 'no-repeat'])
})

test('a card is an image, and decoration unless it says something', () => {
  // The unknown name falls back to the generic card, and the missing label gives an empty alt.
  const card = shown(createTag('no such card', { height: '30px', cls: 'card' }))
  expect(card.outerHTML).toBe(
    '<img loading="lazy" src="resources/quillmarsh-ccl/images/account/genericcard.svg" class="card" alt="" style="height:30px;">',
  )
  // If the quote in the address ended src, onerror would turn up among the attributes.
  const logo = shown(createTagFromImgPath('data:image/png;base64,AA==" onerror="alert(1)', { ariaLabel: 'A provider' }))
  expect(logo.getAttributeNames()).toEqual(['loading', 'src', 'aria-label'])
  // Here the quote must stay inside url(), or position would become fixed.
  const fitted = shown(createTagFromImgPath('a.png");position:fixed;("', { asBackground: true }))
  expect(fitted.style.position).toBe('')
})
