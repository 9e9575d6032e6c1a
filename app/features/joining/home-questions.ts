import { choice, day, words } from '#ccl/component/form/inputs'
import type { DateField } from '#ccl/component/input/date-field'
import { content } from '#framework/cms'
import { entryPatterns } from '#rules/input'
import type { Config } from '#screen/component'

/** The kinds of address, by their positions. */
export const AddressKind = { UK: 0, Overseas: 1, BFPO: 2 } as const

interface Home {
  addressSelectorValue: number | null
}

/** Where somebody lives and when they were born: the society knows its members by that. */
export const homeQuestions = (born: Config<DateField> = {}) => ({
  addressSelectorValue: {
    input: choice(Object.keys(AddressKind), { vcListeners: { change: 'chooseAddress' } }),
    label: 'Your address',
    starts: AddressKind.UK as number,
  },
  postcode: {
    input: words({ maxLength: 10, autocomplete: 'postal-code' }),
    label: (m: Home) => (m.addressSelectorValue === AddressKind.BFPO ? 'BFPO postcode' : 'Postcode'),
    when: (m: Home) => m.addressSelectorValue !== AddressKind.Overseas,
    optional: null,
    checks: [
      {
        type: 'format' as const,
        matcher: entryPatterns.postcode,
        message: () => content('BAMSG0137'),
        onlyIf: (m: Home) => m.addressSelectorValue === AddressKind.UK,
      },
      {
        type: 'format' as const,
        matcher: entryPatterns.bfpoPostcode,
        message: () => content('BAMSG0616'),
        onlyIf: (m: Home) => m.addressSelectorValue === AddressKind.BFPO,
      },
    ],
  },
  dateOfBirth: {
    input: day({ placeholderText: '', ...born }),
    label: 'Date of birth',
    optional: null,
    checks: [
      { type: 'presence' as const, message: 'Please enter your date of birth', order: 1 },
      { type: 'validateDateOfBirth' as const, message: () => content('BAMSG0138'), order: 2 },
    ],
  },
})
