import './scam-screens.css'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { type Said, say } from '#framework/cms'
import { forwards } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { rows } from '#rows/row-group'
import { Component } from '#screen/component'
import type { Wording } from '#screen/fields'

// Where a payment may be a scam: a warning, and the screen of a member who has stopped in time.

/** What doesn't follow from the screen's model. */
type Text = Said<unknown>
type Notice<M extends ViewModel> = Parameters<typeof noticeScreen<readonly [], M>>[0]

interface Scam<M extends ViewModel> extends Omit<Notice<M>, 'icon' | 'controller' | 'buttons'> {
  icon?: Notice<M>['icon']
  /** What to look out for or to do, on a sheet that may have headings. */
  sheet?: Text
  /** What is at stake. */
  caution?: Text
}

const said = (text: Text) => say(text, null)

/** It is said as one phrase, unless it has a link, which must be within reach. */
const cautionBox = (message: Wording | null) =>
  BasicMessage.create({ variant: 'orange', message, role: String(message).includes('<a ') ? null : 'text' })

/** What stands between the text and the buttons. */
const facts = <M extends ViewModel>({ items = () => [], sheet, caution }: Scam<M>) => [
  ...items(),
  ...(sheet
    ? [
        WhiteBackgroundPanel.create({
          roundCorners: true,
          items: [Component.create({ cls: 'ccl-cms', html: said(sheet) })],
        }),
      ]
    : []),
  ...(caution ? [cautionBox(said(caution))] : []),
]

interface Warning<M extends ViewModel> extends Scam<M> {
  /** The offer to look at the payment together: a heading and a line below it. */
  talk?: readonly [Text, Text]
  goOn: Text
  stop: Text
  /** Going on is what most members will do. Elsewhere we advise against it, and stopping is the first button. */
  isUsual?: boolean
}

/** Asks whether to go on with a payment that may be a scam. */
export const warningScreen = <M extends ViewModel = ViewModel>(warning: Warning<M>) => {
  const { sheet, caution, talk, goOn, stop, isUsual, ...notice } = warning
  const [goesOn, stops] = [{ text: goOn, event: 'goOn' } as const, { text: stop, event: 'stop' } as const]
  return noticeScreen({
    icon: isUsual ? 'scam_member_warning' : 'warning_triangle',
    iconColour: 'red-1',
    cls: 'scam-notice',
    scrollTop: true,
    ...notice,
    controller: forwards(['talk']),
    items: () => [
      ...facts(warning),
      ...(talk
        ? [
            RowGroup.create({
              itemTpl: rows.IconWithTextArrowAndHeader,
              btnHandler: 'talk',
              rowItems: [
                {
                  data: {
                    icon: getIconWithClass('scam_check_telephone', 'ccl-icon-blue-2'),
                    header: said(talk[0]),
                    text: said(talk[1]),
                  },
                },
              ],
            }),
          ]
        : []),
    ],
    buttons: isUsual ? [goesOn, { ...stops, kind: 'red' }] : [stops, { ...goesOn, kind: 'link' }],
  })
}

interface Stopped<M extends ViewModel> extends Scam<M> {
  /** What else the member can do, each with its sign. */
  advice?: readonly (readonly [icon: IconName, text: Text])[]
  /** Has them call the society, as the first thing to do. */
  call?: { text: Text; handler: () => void }
  leave: Text
  leaveScreenReaderText?: string
}

/** Says that a payment has been stopped, and what to do next. */
export const stoppedScreen = <M extends ViewModel = ViewModel>(stopped: Stopped<M>) => {
  const { sheet, caution, advice = [], call, leave, leaveScreenReaderText: screenReaderText, ...notice } = stopped
  const leaves = { text: leave, event: 'leave', screenReaderText } as const
  return noticeScreen({
    icon: 'cross',
    iconColour: 'red-1',
    cls: 'scam-notice',
    scrollTop: true,
    ...notice,
    // A title bar's button may lead the same way.
    controller: forwards(['leave']),
    items: () => [
      ...facts(stopped),
      ...advice.map(([icon, text]) =>
        BasicMessage.create({ variant: 'white', icon, iconColour: 'blue-2', message: said(text) }),
      ),
    ],
    buttons: call ? [call, leaves] : [leaves],
  })
}
