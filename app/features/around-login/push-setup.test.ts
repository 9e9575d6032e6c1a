/*
 * Walks through the notification screen with both answers the phone can give. The tap must note
 * the screen as seen at once, and the next stage must follow even when the phone refuses.
 */
import { expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { PhoneStorage } from '#phone/storage'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { PushSetupController } from './push-setup-controller'

test.each([
  ['may', true],
  ['may not', new Error('denied')],
])(
  'the phone %s send notifications: the member is never asked here again, and the journey goes on',
  async (_, answer) => {
    // The button takes its text from this entry, and the tap below looks for that text.
    CMS.BACT0868 = 'Continue'
    const keep = vi.spyOn(PhoneStorage, 'setPushSetupSeen').mockClear()
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    const happened = await playPhone({
      answers: { 'PushNotifications.requestRemoteNotificationAuthorization': answer },
    })
    enter(PushSetupController).showSetup()
    expect(keep).not.toHaveBeenCalled()
    tap('Continue')
    expect(keep).toHaveBeenCalledExactlyOnceWith(true)
    // The next stage comes after the phone's answer, later than the tap itself, so it is waited
    // for.
    await vi.waitFor(() => expect(steps(happened)).toEqual(['next stage']))
  },
)
