/*
 * Numeric codes for screen orientation and viewport size, in which 0 stands for `Undefined`, not
 * JavaScript's `undefined`.
 */
import type { ValueOf } from './value-of'

export const DeviceOrientation = {
  Undefined: 0,
  Portrait: 1,
  Landscape: 2,
} as const
export type DeviceOrientation = ValueOf<typeof DeviceOrientation>

export const ViewPort = {
  Undefined: 0,
  Small: 1,
  Medium: 2,
  Large: 3,
} as const
export type ViewPort = ValueOf<typeof ViewPort>
