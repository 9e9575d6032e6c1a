/*
 * Ties the help routes to their controllers: words lists how the routes begin, and journeys is a
 * function, so the controllers are imported only when it is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'help',
    'helpandcontact',
    'lostandstolencards',
    'showliveperson',
    'abouttheappcontentpage',
    'helpfaqcontentpage',
    'termsAndConditions',
    'accessiblityStatement',
    'receptionpage',
    'tour',
    'switchmortgagedealfromprompt',
  ],
  journeys: () => [
    import('./help-controller'),
    import('./availability-controller'),
    import('./campaign-controller'),
    import('./tour-controller'),
  ],
  ahead: 'afterLogin',
}
