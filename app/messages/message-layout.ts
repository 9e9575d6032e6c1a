import { StandardWidthPanel } from '#ccl/component/layout/panels'
import { MessagePartial } from './message-partial'

/** What a screen shows that is one message: "messageData" of its view model, in the middle. */
export const messageItems = () => [
  StandardWidthPanel.create({ items: () => [MessagePartial.create({ binder: { message: '{messageData}' } })] }),
]
