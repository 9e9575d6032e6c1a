import { Html } from '#ccl/component/content/html'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { session } from '#framework/session'
import { greetingOfTheHour } from '#rules/journeys'
import { Container } from '#screen/container'
import { text } from '#screen/fields'
import { arrival, notCome } from '../shared/filled-later'
import './account-context.css'

/** What a screen needs to greet the member above their accounts. */
export const contextFields = {
  ...arrival,
  greeting: text(),
  /** How many accounts there are, in words; null while there are none. */
  accountsCounted: text(),
}

export const greeting = () => greetingOfTheHour() + (session.getGreeting() ?? '')

const INTRODUCTION = 'Here are your Quillmarsh accounts'

/** Greets the member and says what follows: in a line to the eye, in numbers to the ear. */
export const accountContext = () =>
  Container.create({
    cls: 'account-context',
    items: [
      Html.create({ tag: 'h2', binder: { html: '{greeting}' } }),
      Html.create({
        tag: 'p',
        role: 'text',
        html: INTRODUCTION,
        binder: { hidden: '{!accountsCounted}', screenReaderText: `${INTRODUCTION}. You have {accountsCounted}` },
      }),
    ],
  })

/** Stands in the place of the accounts until they have come, and where they didn't. */
export const inPlaceOfAccounts = () => [
  WaitingRows.create({ marks: true, binder: { hidden: '{!isOnItsWay}' } }),
  notCome('your accounts'),
]
