import { noticeScreen } from '#ccl/component/content/notice-screen'
import type { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Accessibility } from '#phone/accessibility'
import { list, number } from '#screen/fields'
import { trustedMarkup } from '#screen/markup'

/** A message that the society has for some phones only. */
export interface DeviceMessage {
  Title: string
  Message: string
  /** JSON, which the editors' tool may have wrapped in tags. */
  DeviceCriteria: string
}

class DeviceSpecificMessageViewModel extends model({ messages: list<DeviceMessage>([]), messageIndex: number(0) }) {}

class DeviceSpecificMessageViewController extends ViewController<DeviceSpecificMessageViewModel, { onContinue: [] }> {
  declare readonly view: AutoScrollContainer

  onContinue(): void {
    const { messages, messageIndex } = this.viewModel.values
    if (messageIndex + 1 >= messages.length) return this.fire('onContinue')
    this.viewModel.set('messageIndex', messageIndex + 1)
    this.view.scrollToTop()
    Accessibility.resetFocus()
  }
}

export const importantMessage = {
  titleScreenReaderText: 'An important message from Quillmarsh. The Quillmarsh Logo.',
  rightBtn: 'logout',
}

/** Shows what concerns this phone, one message after the other. */
export const DeviceSpecificMessage = noticeScreen({
  name: 'Quillmarsh.view.Communication.DeviceSpecificMessage',
  model: DeviceSpecificMessageViewModel,
  controller: DeviceSpecificMessageViewController,
  titlebar: importantMessage,
  icon: 'large_icon_info',
  heading: (m) => trustedMarkup(m.messages[m.messageIndex]?.Title ?? ''),
  text: (m) => trustedMarkup(m.messages[m.messageIndex]?.Message ?? ''),
  buttons: [{ text: 'Continue', handler: 'onContinue' }],
})
