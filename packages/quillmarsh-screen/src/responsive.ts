import type { Component } from './component'
import { type ViewportSize, viewport } from './viewport'

export interface ResponsiveRule {
  rule: (size: ViewportSize, component: Component) => boolean
  config: object
}

/**
 * Gives a component the settings of every rule that fits the window, now and at each change of its size. What no rule
 * asks for any longer becomes what it was at first. Fires "respond" on the component each time.
 */
export function followSize(component: Component, rules: readonly ResponsiveRule[]): void {
  const names = rules.flatMap(({ config }) => Object.keys(config))
  const otherwise = { ...Object.fromEntries(names.map((name) => [name, component.get(name)])), hidden: false }
  const respond = () => {
    const fitting = rules.filter(({ rule }) => rule(viewport.size, component)).map(({ config }) => config)
    const { hidden, ...settings } = Object.assign({}, otherwise, ...fitting) as typeof otherwise
    // A reason of its own: whoever sets "hidden" may still say that there is nothing to show.
    component.cover('width', hidden)
    component.apply(settings)
    component.fire('respond', component)
  }
  component.until(viewport.on('resize', respond))
  respond()
}
