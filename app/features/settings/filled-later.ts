import { SecondaryButton } from '#ccl/component/button/basic-button'
import { EmptyState } from '#ccl/component/content/empty-state'
import { Group } from '#ccl/component/layout/page'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { Navigation, navigationHistory } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import type { View } from '#framework/screen'
import type { ViewModel } from '#framework/view-model'
import { beginVisit } from '#framework/visit'
import { showMessage } from '#messages/show'
import { flag } from '#screen/fields'

// Settings that the service keeps: their screen stands before they come.

/** How far a screen is with them: fields for its view model. */
export const arrival = { isOnItsWay: flag(false), hasFailed: flag(false) }

/** What stands in the place of so many rows until they have come, and where they didn't. */
export const inTheirPlace = (groups: number[]) => [
  WaitingRows.create({ groups, binder: { hidden: '{!isOnItsWay}' } }),
  Group.create({
    binder: { hidden: '{!hasFailed}' },
    items: [
      EmptyState.create({ title: "We can't show your settings right now" }),
      SecondaryButton.create({ titleText: 'Try again', handler: tryAgain }),
    ],
  }),
]

function tryAgain(): void {
  Navigation.redirectTo(navigationHistory.current!.url, null, { refreshController: true })
}

type Arriving = ViewModel & { $data: { isOnItsWay: boolean; hasFailed: boolean } }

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

/** Tells what these codes say within the journey, so that the way back stays. Other failures are told as everywhere. */
export function tellHere(
  error: unknown,
  ...codes: ('M242' | 'M243' | 'M244' | 'M245' | 'M251' | 'M252' | 'M255' | 'M414')[]
): void {
  const code = codes.find((one) => one === codeOf(error))
  if (!code) throw error
  showMessage(code)
}
