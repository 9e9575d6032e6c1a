import { type ViewportSize, viewport } from '#screen/viewport'
import { UIBreakpoints } from './external'

// Each can be the rule of a responsive setting.
export const isSmall = ({ width }: ViewportSize) => width >= 0 && width < UIBreakpoints.medium()
export const isSmallOrMedium = ({ width }: ViewportSize) => width >= 0 && width < UIBreakpoints.large()
export const isMedium = ({ width }: ViewportSize) => width >= UIBreakpoints.medium() && width < UIBreakpoints.large()
export const isMediumOrLarge = ({ width }: ViewportSize) => width >= UIBreakpoints.medium()
export const isLarge = ({ width }: ViewportSize) => width >= UIBreakpoints.large()
export const isPortrait = ({ width, height }: ViewportSize) => width <= height
export const isLandscape = ({ width, height }: ViewportSize) => width > height

export function getViewportSize(size: ViewportSize = viewport.size): 'small' | 'medium' | 'large' {
  if (isSmall(size)) return 'small'
  if (isMedium(size)) return 'medium'
  if (isLarge(size)) return 'large'
  throw new Error('Unable to determine viewport size')
}
