import { Reports } from '#analytics/reports'
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { EmptyState } from '#ccl/component/content/empty-state'
import { Group } from '#ccl/component/layout/page'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { Navigation, navigationHistory } from '#framework/navigation'
import type { View } from '#framework/screen'
import type { ViewModel } from '#framework/view-model'
import { beginVisit } from '#framework/visit'
import type { Action } from '#screen/component'
import { flag } from '#screen/fields'

// Screens that stand before what they show has come.

/** How far a screen is with it: fields for its view model. */
export const arrival = { isOnItsWay: flag(false), hasFailed: flag(false) }

/** In the place of what nobody could fetch. */
export const notCome = (what: string, handler: Action = tryAgain) =>
  Group.create({
    binder: { hidden: '{!hasFailed}' },
    items: [
      EmptyState.create({ title: `We can't show ${what} right now` }),
      SecondaryButton.create({ titleText: 'Try again', handler }),
    ],
  })

/** What stands in the place of so many rows until they have come, and where they didn't. */
export const inTheirPlace = (groups: number[], what: string) => [
  WaitingRows.create({ groups, binder: { hidden: '{!isOnItsWay}' } }),
  notCome(what),
]

/** The way back stays as it was. */
function tryAgain(): void {
  Navigation.redirectTo(navigationHistory.current!.url, { again: true })
}

type Arriving = ViewModel & { $data: { isOnItsWay: boolean; hasFailed: boolean } }

/** As below, for a screen that analytics hear of when there is something on it. */
export async function fillAndReport<M extends Arriving, T>(...given: Parameters<typeof fillWith<M, T>>): Promise<void> {
  await fillWith(...given)
  Reports.trackState(given[0])
}

/** Fills the screen with what is made of the answer. */
export async function fillWith<M extends Arriving, T>(
  view: View<M>,
  call: Promise<T>,
  read: (answer: T) => Partial<M['$data']>,
): Promise<void> {
  const { viewModel } = view
  viewModel.applyData({ isOnItsWay: true, hasFailed: false })
  try {
    viewModel.applyData({ ...read(await beginVisit(view)(call)), isOnItsWay: false })
  } catch (error) {
    viewModel.applyData({ isOnItsWay: false, hasFailed: true })
    throw error
  }
}
