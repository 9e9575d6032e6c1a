import { type ViewportSize, viewport } from '#screen/viewport'
import { external } from './external'

const { UIBreakpoints: begins } = external

// Each can be the rule of a responsive setting.
export const isSmall = ({ width }: ViewportSize) => width >= 0 && width < begins.medium()
export const isSmallOrMedium = ({ width }: ViewportSize) => width >= 0 && width < begins.large()
export const isMedium = ({ width }: ViewportSize) => width >= begins.medium() && width < begins.large()
export const isMediumOrLarge = ({ width }: ViewportSize) => width >= begins.medium()
export const isLarge = ({ width }: ViewportSize) => width >= begins.large()
export const isPortrait = ({ width, height }: ViewportSize) => width <= height
export const isLandscape = ({ width, height }: ViewportSize) => width > height

export function getViewportSize(size: ViewportSize = viewport.size): 'small' | 'medium' | 'large' {
  if (isSmall(size)) return 'small'
  if (isMedium(size)) return 'medium'
  if (isLarge(size)) return 'large'
  throw new Error('Unable to determine viewport size')
}
