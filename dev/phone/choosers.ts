/*
 * Asks the member for a date or for one item of a list in a drawer, and turns what show answers
 * into the value for the application, or "cancel". Dates are held as ISO text while the member
 * chooses, so that the browser's field and the limits share one format, and take slashes only on
 * the way out.
 */
import { html } from '#screen/markup'
import { show } from './screen'

interface DateSettings {
  mode: string
  /** Month first, and the limits day first. */
  date: string
  minDate: string | 0
  maxDate: string | 0
  doneButtonLabel: string
  cancelButtonLabel: string
  minDateValidationTitle: string
  minDateValidationMessage: string
  maxDateValidationTitle: string
  maxDateValidationMessage: string
}

/** Asks until the day lies within the limits. Answers it as year/month/day, or "cancel". */
export async function pickDate(settings: DateSettings): Promise<string> {
  const byMonth = settings.mode === 'monthYear'
  // In month mode every date is cut to seven characters. A limit of "2024-03-05" is compared as
  // "2024-03", so the whole of March is allowed.
  const length = byMonth ? 'YYYY-MM'.length : 'YYYY-MM-DD'.length
  const earliest = isoDay(settings.minDate).slice(0, length)
  const latest = isoDay(settings.maxDate).slice(0, length)
  // Swaps the first two numbers, because isoDay expects the day first: "3/5/2024" becomes
  // "5/3/2024" and then "2024-03-05".
  let value = isoDay(settings.date.replace(/^(\d+)\/(\d+)/, '$2/$1')).slice(0, length)

  for (;;) {
    const title = byMonth ? 'Choose a month' : 'Choose a date'
    const choice = await show({
      owner: 'DatePickerPlugin',
      look: 'drawer',
      title,
      body: html`<input type="${byMonth ? 'month' : 'date'}" name="day" value="${value}" aria-label="${title}">`,
      buttons: [settings.doneButtonLabel, settings.cancelButtonLabel],
    })
    value = String(choice?.fields.get('day') ?? '')
    // The second button, a dismissed drawer and an emptied field all end here.
    if (choice?.button !== 0 || !value) return 'cancel'
    // Padded texts with the year first sort as their dates do. A limit of 0 has become an empty
    // text, which switches its check off.
    const isEarly = earliest && value < earliest
    const isLate = latest && value > latest
    if (!isEarly && !isLate) return (byMonth ? `${value}-01` : value).replaceAll('-', '/')
    const understood = isEarly
      ? await object(settings.minDateValidationTitle, settings.minDateValidationMessage)
      : await object(settings.maxDateValidationTitle, settings.maxDateValidationMessage)
    // After OK the drawer opens again with the rejected day still in it. An alert that was
    // dismissed or taken away ends the asking.
    if (!understood) return 'cancel'
  }
}

function object(title: string, body: string) {
  const owner = 'DatePickerPlugin'
  return show({ owner, look: 'alert', title: title || 'Please choose another date', body, buttons: ['OK'] })
}

/** "5/3/2024" as "2024-03-05", which the browser's date fields read and texts compare. */
function isoDay(dayFirst: string | 0): string {
  if (!dayFirst) return ''
  const [day = '', month = '', year = ''] = dayFirst.split('/')
  return [year.padStart(4, '0'), month.padStart(2, '0'), day.padStart(2, '0')].join('-')
}

interface ItemSettings {
  items: string[]
  accessibilityItems: string[]
  doneButtonLabel: string
  cancelButtonLabel: string
  titleLabel: string
}

/** Answers the item's position, or "cancel". */
export async function pickItem(settings: ItemSettings): Promise<number | 'cancel'> {
  const { items, accessibilityItems, titleLabel, doneButtonLabel, cancelButtonLabel } = settings
  const radio = (index: number) =>
    html`<input type="radio" name="item" value="${index}" aria-label="${accessibilityItems[index] || items[index]}">`
  const choice = await show({
    owner: 'Picker',
    look: 'drawer',
    title: titleLabel,
    body: items.map((item, index) => html`<label class="item">${radio(index)}${item}</label>`),
    buttons: [doneButtonLabel, cancelButtonLabel],
  })
  // Confirming with no item checked gives null too, and so counts as "cancel". The first item
  // answers 0, which is a real choice.
  const chosen = choice?.button === 0 ? choice.fields.get('item') : null
  return chosen === null ? 'cancel' : Number(chosen)
}
