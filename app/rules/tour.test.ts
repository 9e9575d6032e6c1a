/*
 * Checks which pages each platform gets, and how the first page greets a member.
 */
import { expect, test } from 'vitest'
import { Device } from '#framework/external'
import { session } from '#framework/session'
import { pagesOfTour, tourNamed } from './tour'

test.each([
  ['iOS', 9],
  ['Android', 10],
])('the tour on %s has its own page', (platform, own) => {
  // Has to come before tourNamed, which asks for the platform at each call.
  Object.assign(Device, { information: () => ({ platform }) })
  const full = tourNamed('fullTour')!
  expect(full.pageList).toHaveLength(13)
  expect(full.pageList.filter((page) => page === 9 || page === 10)).toEqual([own])
  // Ids without a page would be dropped, so equal lists prove that each id has one.
  expect(pagesOfTour(full.pageList).map((page) => page.id)).toEqual(full.pageList)
  expect(tourNamed('newTour')).toEqual({ title: "What's New", pageList: [18] })
  expect(tourNamed('other')).toBeNull()
})

test('the first page greets a member by name', () => {
  const titles = () => pagesOfTour([1, 2]).map((page) => page.title)
  // Must run before the greeting is set, since the session is shared.
  expect(titles()[0]).toBe('Welcome to our banking app')
  session.setGreeting('Ann')
  expect(titles()).toEqual(['Hi Ann, welcome to our new banking app', 'View account activity'])
})
