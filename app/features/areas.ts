import type { Area } from '#shell/application'

/** Each says in a file of its own which routes and journeys it has, so that nobody has to list them here. */
export const areas: readonly Area[] = Object.values(
  import.meta.glob<Area>('./*/area.ts', { eager: true, import: 'area' }),
)
