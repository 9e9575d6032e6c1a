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
    'receptionpage',
    'switchmortgagedealfromprompt',
  ],
  journeys: () => [import('./help-controller'), import('./campaign-controller')],
  ahead: 'afterLogin',
}
