import { MessagePartial } from './message-partial'

/** What a screen shows that is one message: "messageData" of its view model. */
export const messageItems = () => [
  MessagePartial.create({ binder: { message: '{messageData}', headingLevel: '{headingLevel}' } }),
]
