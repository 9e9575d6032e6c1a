import type { Area } from '#shell/application'

export const area: Area = {
  words: [],
  journeys: () => [],
  ahead: 'afterLogin',
}
