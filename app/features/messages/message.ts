import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { MessageViewModel } from '#framework/message'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { messageItems } from '#messages/message-layout'

class MessageViewController extends ViewController<MessageViewModel> {
  titlebarLeftBtn(): void {
    this.viewModel.values.titlebarLeftButtonCallback?.()
  }

  titlebarRightBtn(): void {
    this.viewModel.values.titlebarRightButtonCallback?.()
  }
}

/** A message that takes the whole screen. There is one for all of them in a session: the next takes the place of the last. */
export const MessageScreen = screen({
  name: 'Quillmarsh.view.Communication.Message',
  base: DynamicDockingContainer,
  model: MessageViewModel,
  controller: MessageViewController,
  isGlobalView: true,
  titlebar: {
    binder: {
      hidden: '{titlebarData.hidden}',
      icon: '{titlebarData.icon}',
      title: '{titlebarData.title}',
      titleScreenReaderText: '{titlebarData.titleScreenReaderText}',
      subtitle: '{titlebarData.subtitle}',
      leftBtn: '{titlebarData.leftBtn}',
      rightBtn: '{titlebarData.rightBtn}',
    },
  },
  items: messageItems,
})
