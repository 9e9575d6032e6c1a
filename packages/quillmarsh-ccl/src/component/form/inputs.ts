import { amount } from '#framework/formatters/amounts'
import { date as writeDate } from '#framework/formatters/dates'
import type { Component, Config } from '#screen/component'
import { date, type Field, flag, number, text, value, type Wording } from '#screen/fields'
import { shownAndSpoken } from '../../spoken'
import { DateField, EditableRowDate } from '../input/date-field'
import { Dropdown, EditableRowDropDown } from '../input/dropdown'
import { EditableRow, EditableRowCurrency, EditableRowEmail } from '../input/editable-row'
import { SelectorBar } from '../input/selector-bar'
import { CurrencyField, EmailField, TextField } from '../input/text-field'

/** What a question is answered with. */
export interface Input<T> {
  /** How the view model keeps the answer. */
  readonly field: Field<T | null>
  /**
   * Makes the component for the answer of that name: open all the time, or a line that a member is done with at some
   * moment and can open again.
   */
  create(name: string, isLine: boolean): Component
  /** The answer as a summary shows it. */
  written(answer: T): Wording | null
}

interface Kind {
  readonly settings: object
  create(config: object): Component
}

/** Ties a component to the answer by one of its settings. */
function tie(kind: Kind, setting: string, name: string, config: object): Component {
  const editing = 'editing' in kind.settings && { editing: `{editing.${name}}` }
  const binder = { ...(config as Config<Component>).binder, [setting]: `{${name}}`, ...editing }
  return kind.create({ ...config, errorRef: { field: name }, binder })
}

/** An amount of money. */
export const pounds = (config: Config<CurrencyField> & Config<EditableRowCurrency> = {}): Input<number> => ({
  field: number(),
  create: (name, isLine) => tie(isLine ? EditableRowCurrency : CurrencyField, 'value', name, config),
  written: (answer) => amount(answer),
})

export const words = (config: Config<TextField> & Config<EditableRow> = {}): Input<string> => ({
  field: text(),
  create: (name, isLine) => tie(isLine ? EditableRow : TextField, 'value', name, config),
  written(answer) {
    const { screenReaderFormatter: spoken } = config
    return spoken ? shownAndSpoken(answer, spoken(answer as never)) : answer
  },
})

export const email = (config: Config<EmailField> & Config<EditableRowEmail> = {}): Input<string> => ({
  ...words(config),
  create: (name, isLine) => tie(isLine ? EditableRowEmail : EmailField, 'value', name, config),
})

export const day = (config: Config<DateField> & Config<EditableRowDate> = {}): Input<Date> => ({
  field: date(),
  create: (name, isLine) => tie(isLine ? EditableRowDate : DateField, 'date', name, config),
  written: (answer) => writeDate(answer),
})

/** What a screen reader says for each option, in its place: before and after it is chosen. */
type Spoken = readonly (readonly [offered: string, chosen: string])[]

const spokenAs = (options: readonly object[], spoken?: Spoken) =>
  options.map((option, place) => {
    const [screenReaderText, screenReaderTextSelected] = spoken?.[place] ?? []
    return { ...option, screenReaderText, screenReaderTextSelected }
  })

/** Two to four options, all in sight. The answer is the position of the chosen one. */
export const choice = (
  options: readonly string[],
  config: Config<SelectorBar> = {},
  spoken?: Spoken,
): Input<number> => ({
  field: number(),
  create: (name) => {
    const said = options.map((says) => ({ says }))
    return tie(SelectorBar, 'selected', name, { ...config, options: spokenAs(said, spoken), displayKey: 'says' })
  },
  written: (answer) => options[answer] ?? null,
})

/** More options than that. The answer is a position, too. */
export const dropdown = (options: readonly string[], config: Config<Dropdown> = {}): Input<number> => ({
  field: number(),
  create: (name, isLine) => tie(isLine ? EditableRowDropDown : Dropdown, 'selected', name, { ...config, options }),
  written: (answer) => options[answer] ?? null,
})

const yesOrNo = [
  { says: 'Yes', means: true },
  { says: 'No', means: false },
]

export const yesNo = (config: Config<SelectorBar> = {}, spoken?: Spoken): Input<boolean> => ({
  field: flag(),
  create: (name) =>
    tie(SelectorBar, 'selected', name, {
      cls: 'ccl-yesno',
      ...config,
      options: spokenAs(yesOrNo, spoken),
      displayKey: 'says',
      valueKey: 'means',
    }),
  written: (answer) => (answer ? 'Yes' : 'No'),
})

/** A component of the screen's own, such as a list of accounts, whose handlers set the answer. */
export const own = <T>(create: () => Component, written: (answer: T) => Wording | null = () => null): Input<T> => ({
  field: value<T>(),
  create,
  written,
})
