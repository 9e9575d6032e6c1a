import type { namedButtons } from '#ccl/component/navigation/titlebar'
import { navigationHistory } from '#framework/navigation'
import { session } from '#framework/session'
import { SessionState } from './session-state'

type Button = (typeof namedButtons)[string]

/** Whether the journey on view was started from another, to which it will return. */
const isChild = () => Boolean(navigationHistory.current?.controller.currentParentController)

const back = () =>
  navigationHistory.previous && {
    screenReaderText: 'Back to previous page',
    icon: 'arrow_back' as const,
    handler: 'stepBack',
  }

/** The buttons that screens ask for by name in their title bars. A rule decides when the bar is made. */
export const buttons = {
  back,
  backorcancel: () => (isChild() ? { titleText: 'Cancel', handler: 'backToParent' } : back()),
  closeifchild: () => (isChild() ? { titleText: 'Close', screenReaderText: 'Close', handler: 'backToParent' } : null),
  closebutgoback: { titleText: 'Close', handler: 'stepBack' },
  cancelbutgoback: { titleText: 'Cancel', handler: 'stepBack' },
  cashLens: () =>
    session.getEligibleToViewCashLens()
      ? {
          icon: 'cash_lens',
          cls: 'cash-lens',
          handler: 'openSpendingInsights',
          maskOnTap: false,
          screenReaderText: 'CashLens Insights',
        }
      : null,
  paymwithmenu: () =>
    navigationHistory.actions[0]?.url === 'payormovemoney'
      ? {
          screenReaderText: 'Main menu closed. Select to open.',
          icon: 'primary_menu',
          handler: 'openMenu',
          maskOnTap: false,
        }
      : null,
  logout: () => (SessionState.getAuthenticated() ? { titleText: 'Log out', handler: 'askToLogOut' } : null),
} satisfies Record<string, Button>
