/*
 * Checks the tour against its files and on a played phone: that each picture named in its data
 * exists, that the platform decides which one is drawn, and that the member's name is on the page
 * but not in the reports.
 */
import '#resources/styles/base.css'
import { expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { display } from '#framework/display'
import { session } from '#framework/session'
import { tour } from '#rules/tour-pages'
import { enter, playPhone } from '#shell/fixture'
import { Tour } from './tour'
import { TourController } from './tour-controller'

/**
 * Used for its keys alone, which are the paths of the files found; the pictures themselves are not
 * loaded.
 */
const pictures = import.meta.glob('#resources/images/tour/*.png')

test('every picture of the tour is there', () => {
  // Flattens two levels, platform and then size, into one list of file names. Those without a
  // matching path are listed in the failure.
  const files = tour.pages.flatMap(({ image }) => Object.values(image).flatMap((sizes) => Object.values(sizes)))
  expect(files.filter((file) => !Object.keys(pictures).some((path) => path.endsWith(`/${file}`)))).toEqual([])
})

test.each<['iOS' | 'Android', string]>([
  ['iOS', 'tour_3dtouch_small.png'],
  ['Android', 'tour_sharedetails_small_android.png'],
])('on %s the tour shows %s, and greets nobody by name in the reports', async (platform, picture) => {
  await playPhone({ state: 'AccountsSeen', platform })
  // Set before the tour is entered, so that the first title can greet by name.
  session.setGreeting('Ann')
  const journey = enter(TourController, 'tour/fullTour')
  await vi.waitFor(() => expect(display.currentView!.element.textContent).toContain('Hi Ann, welcome'))
  expect(display.currentView!.element.innerHTML).toContain(picture)
  const report = vi.spyOn(Reports, 'trackActionWithCarousel')
  // Called directly with position 0, so no swipe is needed; the carousel argument is not used by
  // the method.
  journey.getView(Tour).viewController.reportPage({} as never, 0)
  expect(report.mock.lastCall![0].text).toBe('welcome to our new banking app')
})
