import { expect, test } from 'vitest'
import { Device } from '#framework/external'
import { session } from '#framework/session'
import { BABR1532, BABR1533 } from './tour'

test.each([
  ['iOS', 9],
  ['Android', 10],
])('the tour on %s has its own page', (platform, own) => {
  Object.assign(Device, { information: () => ({ platform }) })
  const full = BABR1532('fullTour')!
  expect(full.pageList).toHaveLength(13)
  expect(full.pageList.filter((page) => page === 9 || page === 10)).toEqual([own])
  expect(BABR1533(full.pageList).map((page) => page.id)).toEqual(full.pageList)
  expect(BABR1532('newTour')).toEqual({ title: "What's New", pageList: [18] })
  expect(BABR1532('other')).toBeNull()
})

test('the first page greets a member by name', () => {
  const titles = () => BABR1533([1, 2]).map((page) => page.title)
  expect(titles()[0]).toBe('Welcome to our banking app')
  session.setGreeting('Ann')
  expect(titles()).toEqual(['Hi Ann, welcome to our new banking app', 'View account activity'])
})
