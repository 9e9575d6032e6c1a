/** A run of text on one line, with where it stands. */
interface Run {
  text: string
  node: Text
  box: DOMRect
}

/** Between blanks and hyphens, where a line may end. */
const WORD = /[^\s-]*\p{L}[^\s-]*/gu
/** With its sign, its pounds and its pence; also the parts of an account's number and of a date. */
const FIGURE = /(- )?£ ?\d[\d,.]*|\d[\d,.:/-]*\d%?/g
/** Words that large text may break: there are lines that have no room for them. */
const LONG = 12
/** Boxes of text are higher than letters, so those of neighbouring lines may touch. */
const TOUCH = 4

/**
 * What of the text in an element can't be read: words and figures that are broken, words over words, and what leaves the
 * window or the part of the screen that it belongs to.
 */
export function illegible(page: HTMLElement): string[] {
  const runs = textsIn(page).flatMap(runsOf)
  const faults = [
    ...textsIn(page).flatMap((node) => [...broken(node, WORD, LONG), ...broken(node, FIGURE)]),
    ...runs.filter(isCut).map(({ text }) => `cut: ${text}`),
    ...overlaps(runs),
  ]
  return [...new Set(faults)]
}

function textsIn(page: HTMLElement): Text[] {
  const walker = document.createTreeWalker(page, NodeFilter.SHOW_TEXT)
  const texts: Text[] = []
  while (walker.nextNode()) texts.push(walker.currentNode as Text)
  return texts.filter(
    ({ data, parentElement }) =>
      data.trim() &&
      parentElement!.checkVisibility({
        contentVisibilityAuto: true,
        opacityProperty: true,
        visibilityProperty: true,
      }) &&
      !parentElement!.closest('.ccl-spoken, dialog:not([open]), .look-caption'),
  )
}

function runsOf(node: Text): Run[] {
  const range = document.createRange()
  range.selectNodeContents(node)
  return [...range.getClientRects()]
    .filter(({ width }) => width > 1)
    .map((box) => ({ text: node.data.trim().slice(0, 60), node, box }))
}

function broken(node: Text, pattern: RegExp, longest = Number.POSITIVE_INFINITY): string[] {
  return [...node.data.matchAll(pattern)].flatMap(({ 0: text, index }) => {
    const range = document.createRange()
    range.setStart(node, index)
    range.setEnd(node, index + text.length)
    const lines = new Set(
      [...range.getClientRects()].filter(({ width }) => width > 1).map(({ top }) => Math.round(top)),
    )
    return lines.size > 1 && text.length <= longest ? [`broken: ${text}`] : []
  })
}

function isCut({ node, box }: Run): boolean {
  for (let at = node.parentElement; at; at = at.parentElement) {
    const { overflowX } = getComputedStyle(at)
    // What scrolls to the side is made for that.
    if (at.matches('.ccl-carousel-pages')) return false
    if (overflowX === 'visible' && at !== document.documentElement) continue
    const { left, right } = at.getBoundingClientRect()
    if (box.left < left - 1 || box.right > right + 1) return true
  }
  return false
}

function overlaps(runs: readonly Run[]): string[] {
  const inOrder = [...runs].sort((one, other) => one.box.top - other.box.top)
  return inOrder.flatMap((one, index) => {
    const faults: string[] = []
    for (const other of inOrder.slice(index + 1)) {
      if (other.box.top >= one.box.bottom - TOUCH) break
      const beside = other.box.left >= one.box.right - 1 || one.box.left >= other.box.right - 1
      if (!beside && areaOf(one) === areaOf(other)) faults.push(`over each other: ${one.text} | ${other.text}`)
    }
    return faults
  })
}

/** What is docked lies over what scrolls. */
const areaOf = ({ node }: Run) =>
  node.parentElement!.closest('.ccl-docked, .ccl-scroller, .look-scrolls, .look-example')
