/*
 * Checks how products are found by code, what is sent to ask for them, and how long a preloaded
 * list of applications lasts. The played service answers from a table of paths; a path left out of
 * it is answered by hand through `sent`.
 */
import { beforeEach, expect, test } from 'vitest'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { DeviceInfo } from '../external'
import { Applications } from './applications'
import { Products } from './products'

const answers = {
  'Products/SavingsProductSca/GetProducts': { Success: true, Data: [{ Id: 11 }, { Id: 12, SubTypeCode: 'FT2' }] },
  'Products/Product/GetProductsAndPrompt': { Success: true, Data: { Products: [{ OfferCode: 'A' }] } },
}

let sent: SentRequest[]
beforeEach(() => {
  session.set('apiInstanceMap', null)
  sent = playService(answers)
  Object.assign(DeviceInfo, { deviceOrientationType: () => 1, viewPortType: () => 2 })
})

test.each([
  ['fails', { Success: false }],
  ['says nothing', { Success: true, Data: null }],
])('a savings product is found by either of its codes, also where the membership call %s', async (_, membership) => {
  // The service is played anew with a membership answer added, and `sent` must be reassigned so
  // that the last request is read from this one.
  sent = playService({ ...answers, 'Customer/MySettingsSca/GetMembershipDetails': membership })
  for (const code of ['12', 'FT2']) {
    expect(await Products.getSavingsProductByIdOrSubTypeCode('FixedTerm', code)).toMatchObject({ Id: 12 })
  }
  expect(await Products.getSavingsProductByIdOrSubTypeCode('FixedTerm', 99)).toBeNull()
  // Without membership details the products are still asked for, as for someone who is no member:
  // the flag is false and the years are empty.
  expect(sent.at(-1)?.body).toBe('paramCount=3&productType=FixedTerm&isAMember=false&yearsOfMembership=')
})

test('other products are asked for with the phone and its screen', async () => {
  expect(await Products.getNonSavingsProductByOfferCode('CurrentAccount', 'A')).toMatchObject({ OfferCode: 'A' })
  expect(Object.fromEntries(new URLSearchParams(sent[0]?.body))).toMatchObject({
    ApplicationType: '3',
    DeviceDetails: 'One,iOS,17.2',
    DeviceOrientationType: '1',
    PageContext: 'ProductList.CurrentAccount',
    ViewPortType: '2',
  })
})

test('a product type that nobody knows never reaches the service', async () => {
  // `constructor` is inherited by every plain object, so a bare lookup would find a function
  // there. `CashIsa` is a real type, but of the savings table, so the other table refuses it.
  // Nothing is sent, not even the membership call.
  await expect(Products.getSavingsProducts('constructor')).rejects.toThrow('Product type not found:constructor')
  await expect(Products.getNonSavingsProducts('CashIsa')).rejects.toThrow('Product type not found:CashIsa')
  expect(sent).toEqual([])
})

test('a preloaded list of applications serves one reader', async () => {
  Applications.preloadAll()
  // This joins the request that the preload began, so one request is counted. Once it settles the
  // list is cleared, and the next `getAll` sends a second.
  const first = Applications.getAll()
  expect(sent).toHaveLength(1)
  sent[0]?.answer({ Success: true, Data: [{ ApplicationId: 'a1' }] })
  expect(await first).toMatchObject([{ ApplicationId: 'a1' }])
  Applications.getAll()
  expect(sent).toHaveLength(2)
})
