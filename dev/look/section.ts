import type { Component } from '#screen/component'

/** One family of components, each in the states that a member can find it in. */
export interface Section {
  title: string
  examples: Record<string, () => Component>
}
