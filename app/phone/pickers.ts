/*
 * Turns the application's picker options into the settings record that the phone's two pickers
 * take, and its answer into what the callback expects. Each function first takes the plugin's
 * `send` and returns the operation, the shape that a row of the plugin table needs. Options left
 * out get default texts or empty values, so the phone receives every setting.
 */
import type * as Library from '#ccl/external'
import type { Send } from './plugin-table'

interface Buttons {
  doneButtonLabel?: string
  cancelButtonLabel?: string
}

/**
 * The mode stays required because it also becomes the name of the action.
 */
type DatePickerOptions = Partial<Library.DatePickerOptions> & Pick<Library.DatePickerOptions, 'mode'> & Buttons
type PickerOptions = Partial<Library.PickerOptions> & Buttons

/** The phone reads the date month first, but its limits day first. */
export const showDatePicker =
  (send: Send) =>
  (options: DatePickerOptions, callback: (date: Date | null) => void): void => {
    const { date, minDate, maxDate } = options
    // 5 March 2024 becomes "3/5/2024" as the date but "5/3/2024" as a limit. A missing date is
    // sent as empty text, a missing limit as 0.
    const settings = {
      mode: options.mode,
      date: date ? `${date.getMonth() + 1}/${date.getDate()}/${date.getFullYear()}` : '',
      minDate: minDate ? dayFirst(minDate) : 0,
      maxDate: maxDate ? dayFirst(maxDate) : 0,
      doneButtonLabel: options.doneButtonLabel ?? 'Done',
      cancelButtonLabel: options.cancelButtonLabel ?? 'Cancel',
      minDateValidationMessage: options.minDateValidationMessage ?? '',
      maxDateValidationMessage: options.maxDateValidationMessage ?? '',
      minDateValidationTitle: options.minDateValidationTitle ?? '',
      maxDateValidationTitle: options.maxDateValidationTitle ?? '',
    }
    // Text that is no date gives the callback an invalid Date, not null.
    send(options.mode, [settings], (answer: string) => callback(answer === 'cancel' ? null : new Date(answer)))
  }

function dayFirst(date: Date): string {
  return `${date.getDate()}/${date.getMonth() + 1}/${date.getFullYear()}`
}

export const showPicker =
  (send: Send) =>
  (options: PickerOptions, callback: (chosen: number | 'cancel') => void): void => {
    // Options not named here, such as `selectedIndex`, do not reach the phone.
    const settings = {
      items: options.items ?? [],
      accessibilityItems: options.accessibilityItems ?? [],
      doneButtonLabel: options.doneButtonLabel ?? 'Done',
      cancelButtonLabel: options.cancelButtonLabel ?? 'Cancel',
      titleLabel: options.titleLabel ?? 'Select one:',
    }
    // The answer passes through unchanged, so 0 is the first item and not a refusal.
    send('show', [settings], callback)
  }
