import { noticeScreen } from '#ccl/component/content/notice-screen'
import { model } from '#framework/view-model'
import { list, value } from '#screen/fields'
import { trustedMarkup } from '#screen/markup'

/** A message that the society has for some phones only. */
export interface DeviceMessage {
  Title: string
  Message: string
  /** JSON, which the editors' tool may have wrapped in tags. */
  DeviceCriteria: string
}

export const importantMessage = {
  titleScreenReaderText: 'An important message from Quillmarsh. The Quillmarsh Logo.',
  rightBtn: 'logout',
}

/** Shows what concerns this phone. */
export const DeviceSpecificMessage = noticeScreen({
  name: 'Quillmarsh.view.Communication.DeviceSpecificMessage',
  model: model({ message: value<DeviceMessage>(), later: list<DeviceMessage>([]) }),
  titlebar: importantMessage,
  icon: 'large_icon_info',
  heading: (m) => trustedMarkup(m.message?.Title ?? ''),
  text: (m) => trustedMarkup(m.message?.Message ?? ''),
  buttons: [{ text: 'Continue', event: 'goOn' }],
})
