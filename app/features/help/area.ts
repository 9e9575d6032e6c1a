import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'helpandcontact',
    'lostandstolencards',
    'showliveperson',
    'abouttheappcontentpage',
    'helpfaqcontentpage',
    'termsAndConditions',
    'accessiblityStatement',
  ],
  journeys: () => [import('./help-controller')],
  ahead: 'afterLogin',
}
