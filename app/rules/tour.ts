import { isIPhone } from '#framework/platform'
import { session } from '#framework/session'
import { type TourPage, type TourSet, tour } from './tour-pages'

const sets: Record<string, TourSet> = { fullTour: tour.fullTourSet, newTour: tour.whatsNewSet }

/** The title of a tour and its pages on this phone, or null where the route names no tour. (BABR1532) */
export function tourNamed(kind: string): { title: string; pageList: readonly number[] } | null {
  const set = sets[kind]
  if (!set) return null
  const system = isIPhone() ? 'ios' : 'android'
  return { title: set.title, pageList: set[system] }
}

/** The pages themselves. The first greets the member by name, once there is one. (BABR1533) */
export function pagesOfTour(pageList: readonly number[]): TourPage[] {
  const greeting = session.getGreeting()
  return pageList.flatMap((id) => {
    const page = tour.pages.find((one) => one.id === id)
    if (!page) return []
    const title = id === 1 && greeting ? `Hi ${greeting}, welcome to our new banking app` : page.title
    return [{ ...page, title }]
  })
}
