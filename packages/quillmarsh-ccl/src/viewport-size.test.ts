import { expect, test } from 'vitest'
import { UIBreakpoints } from './external'
import { getViewportSize, isMediumOrLarge, isPortrait, isSmallOrMedium } from './viewport-size'

test('the breakpoints come from the application', () => {
  expect(() => getViewportSize()).toThrow('Quillmarsh.CCL.external.UIBreakpoints.medium is not implemented')
  Object.assign(UIBreakpoints, { medium: () => 600, large: () => 960 })
  const sizes = [0, 599, 600, 959, 960].map((width) => ({ width, height: 700 }))
  expect(sizes.map(getViewportSize)).toEqual(['small', 'small', 'medium', 'medium', 'large'])
  expect(sizes.map(isSmallOrMedium)).toEqual([true, true, true, true, false])
  expect(sizes.map(isMediumOrLarge)).toEqual([false, false, true, true, true])
  expect(() => getViewportSize({ width: -1, height: 0 })).toThrow('Unable to determine viewport size')
  expect([isPortrait({ width: 700, height: 700 }), isPortrait({ width: 701, height: 700 })]).toEqual([true, false])
})
