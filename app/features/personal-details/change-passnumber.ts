/*
 * Defines the screen for entering a new passnumber and the notice that confirms the change. Entry,
 * repetition and checking come from the shared passnumber parts, to which this screen adds its
 * wording, a warning about the card reader and a way to cancel. The journey listens for `leave`
 * and `choose` on the first screen and for `showAccounts` on the second.
 */
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RcaWarning } from '#ccl/markup/figures'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { flag } from '#screen/fields'
import {
  ChoosePassnumberViewController,
  ChoosePassnumberViewModel,
  choosePassnumber,
} from '../shared/choose-passnumber'

/**
 * Shared by both screens, and spoken with an added hint about headphones on the one where digits
 * are entered.
 */
const TITLE = 'Change Passnumber'

/**
 * Adds only cancelling to the shared controller. The type argument declares `leave` as a further
 * event, so that it can be fired here and heard by the journey.
 */
class ChangePassnumberViewController extends ChoosePassnumberViewController<{ leave: [] }> {
  /**
   * Starts with the same prefix as the page names that the journey reports, which keeps the second
   * entry grouped with the first.
   */
  protected override readonly repeatPage = 'customer.changepassnumber.reenter passnumber'

  /**
   * The titlebar's "Cancel" button names this method as its handler, so renaming one means
   * renaming the other.
   */
  leave(): void {
    this.fire('leave')
  }
}

/**
 * A function, so that a component is created anew each time the items are built.
 */
const readerWarning = () =>
  Component.create({
    html: RcaWarning(
      'To ensure your security, you will need your Quillmarsh card and card reader to provide an additional level of verification.',
    ),
  })

/** A new passnumber, entered twice. */
export const ChangePassnumber = screen({
  name: 'Quillmarsh.view.Customer.ChangePassnumber',
  base: AutoScrollContainer,
  model: ChoosePassnumberViewModel,
  controller: ChangePassnumberViewController,
  titlebar: {
    title: TITLE,
    titleScreenReaderText: `${TITLE}. For added security use headphones.`,
    leftBtn: { titleText: 'Cancel', handler: 'leave' },
  },
  // The shared helper returns several items, hence the spread; the warning follows them on the
  // same page.
  items: () => [
    Page.create({
      items: [
        ...choosePassnumber({
          heading: 'Choose a new 6 digit passnumber',
          headingToConfirm: 'Confirm your new passnumber',
          text: 'You can use your passnumber to log into the Internet Bank as well as the Banking app.',
        }),
        readerWarning(),
      ],
    }),
  ],
})

/**
 * The two buttons test `showButton` in opposite ways, so exactly one of them has a text: "Go to my
 * accounts" fires an event for the journey, while "Done" is handled by `backToParent`. The flag
 * starts as false, which makes "Done" the default until the journey says otherwise.
 */
export const ChangePassnumberConfirmation = noticeScreen({
  name: 'Quillmarsh.view.Customer.ChangePassnumberConfirmation',
  model: class extends model({ showButton: flag(false) }) {},
  titlebar: { title: TITLE, leftBtn: 'closeifchild' },
  icon: 'icon_information_success',
  iconColour: 'positive-positive',
  heading: 'Your passnumber has been successfully changed',
  text: 'Use this new passnumber to log into the Banking app and Internet Bank from now on.',
  buttons: [
    { text: (m) => m.showButton && 'Go to my accounts', event: 'showAccounts' },
    { text: (m) => !m.showButton && 'Done', kind: 'primary', handler: 'backToParent' },
  ],
})
