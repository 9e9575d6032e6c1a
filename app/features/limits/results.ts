import { noticeScreen } from '#ccl/component/content/notice-screen'
import { type Said, wordingOf } from '#framework/cms'
import { model } from '#framework/view-model'
import { cleanMarkup } from '#screen/clean-markup'
import { number, text } from '#screen/fields'
import { cancelButton, closeButton } from './titlebars'

const change = model({
  limit: number(),
  /** What can be spent from now on, where the service tells. */
  balance: number(),
})

type Text = Said<InstanceType<typeof change>['$values']>

interface ChangedTexts {
  name: string
  title: string
  heading: Text
  text: Text | readonly Text[]
}

/** Says that a limit has changed. */
export const changed = ({ name, title, heading, text }: ChangedTexts) =>
  noticeScreen({
    name,
    model: change,
    titlebar: () => ({ title: wordingOf(title), leftBtn: closeButton }),
    icon: 'icon_information_success',
    iconColour: 'positive-positive',
    heading,
    text,
    buttons: [{ text: 'Done', handler: closeButton.handler }],
  })

interface DeclinedTexts {
  name: string
  title: string
  /** Where the service gives no reasons. */
  heading: string
  text: string | null
  /** What holds from now on. */
  meanwhile?: string
  button: string
}

/** Says that the society doesn't lend more, and why. */
export const declined = ({ name, title, heading, text: why, meanwhile = '', button }: DeclinedTexts) =>
  noticeScreen({
    name,
    model: model({ reasonsHeader: text(), reasons: text() }),
    titlebar: () => ({ title: wordingOf(title), leftBtn: cancelButton }),
    icon: 'info_lrg',
    heading: ({ reasonsHeader }) => (reasonsHeader ? cleanMarkup(reasonsHeader) : heading),
    text: [({ reasons }) => (reasons ? cleanMarkup(reasons) : why), meanwhile],
    buttons: [{ text: button, handler: closeButton.handler }],
  })
