/*
 * Changes the platform the device reports between two reads of AppStore, which works only because
 * that address is chosen anew at every read.
 */
import { expect, test } from 'vitest'
import { Device } from '#framework/external'
import { Config } from './config'

test('each phone gets the page of its own store', () => {
  const store = (platform: string) => {
    Object.assign(Device, { information: () => ({ platform }) })
    return new URL(Config.App.Url.AppStore).hostname
  }
  expect(['iOS', 'Android'].map(store)).toEqual(['apps.apple.com', 'play.google.com'])
})
