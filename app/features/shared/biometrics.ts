import { display } from '#framework/display'
import { done } from '#framework/done'
import { isAndroid } from '#framework/platform'
import type { View } from '#framework/screen'
import { fetchMessage, showMessage } from '#messages/show'
import { type BiometryFailure, qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { startUp } from '#shell/start-up'

/** Gives a member the time to see the screen before the phone asks for a finger or a face. In milliseconds. */
const FIRST_LOOK = 300

/** The three kinds that members know by different names. */
export type BiometryKind = 'face' | 'touch' | 'android'

export function biometryKind(): BiometryKind {
  if (isAndroid()) return 'android'
  return qmPlugins.biometry.type === 'face' ? 'face' : 'touch'
}

/** In the two blocks that the phone has encrypted. */
export type BiometricKey = [rsa: string, aes: string]

/** The phone makes a new pair of keys, if it can, and this is the half that the service gets. */
export const newBiometricKey = () =>
  new Promise<BiometricKey | null>((answer) =>
    qmPlugins.biometry.generateKeyPair(
      (...blocks) => answer(blocks),
      () => answer(null),
    ),
  )

type Messages = Record<BiometryKind, string>

/** What members are told when the phone refuses: in their own session, and in a provider's consent. */
const messages = {
  member: {
    changed: { face: 'M404', touch: 'M318', android: 'M372' } satisfies Messages,
    locked: { face: 'M400', touch: 'M327', android: 'M376' } satisfies Messages,
    failed: 'M001',
  },
  consent: {
    changed: { face: 'CM124', touch: 'CM119', android: 'CM121' } satisfies Messages,
    locked: { face: 'CM123', touch: 'CM120', android: 'CM122' } satisfies Messages,
    failed: 'CM042',
  },
}

interface Reports {
  session: keyof typeof messages
  /** Tells the service of new fingers or faces. */
  changed: () => Promise<unknown>
  /** Tells the service that the phone has locked itself against more tries, and the member with `tell`. */
  locked: (tell: () => void) => void
  /** The member has waved it away. */
  dismissed?: () => void
}

/** The member's finger or face as a proof, in one journey. After a serious refusal the phone asks for it no more. */
export class BiometricProof {
  /** Other fingers or faces are enrolled than those the service knows. */
  hasChanged = false
  private isLocked = false
  private callOff = () => {}
  private readonly reports: Reports

  constructor(reports: Reports) {
    this.reports = reports
  }

  /**
   * Runs `ask` in a moment, if the member logs in this way and still looks at the screen by then. The caller hears what it is
   * refused with. Who was never asked about it will be after this login.
   */
  async offer(view: View, ask: () => Promise<unknown>): Promise<void> {
    if (!qmPlugins.biometry.capable) return
    const enabled = await new Promise<boolean>((answer) => qmPlugins.biometry.enabled(answer))
    if (!enabled) return
    const activated = await PhoneStorage.getTouchIDActivated().catch(() => false)
    if (activated === null) startUp.offersBiometrics = true
    if (!activated || this.isLocked || this.hasChanged) return
    // A screen may be opened twice in a row.
    this.callOff()
    await new Promise<void>((looked) => {
      this.callOff = view.after(FIRST_LOOK, looked)
    })
    if (display.currentView === view) await ask()
  }

  /**
   * The phone's signature under a list of texts, or why there is none: the member knows by then. Neither where they have gone on
   * meanwhile, by their digits for example.
   */
  async sign(list: string[], otherLogin: string): Promise<{ signature?: string; refusal?: BiometryFailure }> {
    const { currentView } = display
    try {
      const signature = await qmPlugins.biometry.sign(list, otherLogin)
      return display.currentView === currentView ? { signature } : {}
    } catch (reason) {
      const refusal = reason as BiometryFailure
      this.explain(refusal, otherLogin)
      return { refusal }
    }
  }

  private explain({ Action, NativeCode, Message }: BiometryFailure, otherLogin: string): void {
    const { changed, locked, failed } = messages[this.reports.session]
    const tell = (code: string, pageName: string) =>
      void done(fetchMessage(code, otherLogin).then((message) => showMessage(message, { pageName })))
    switch (Action) {
      case 'None':
        return this.reports.dismissed?.()
      case 'BiometricsChanged':
        this.hasChanged = true
        this.reports.changed().catch(() => {})
        return tell(changed[biometryKind()], 'TouchIDFingerprintsChanged')
      case 'Locked':
        this.isLocked = true
        return this.reports.locked(() => tell(locked[biometryKind()], 'TouchIDTooManyTries'))
      default:
        return tell(failed, `Biometric:${Action}:${NativeCode}:${Message}`)
    }
  }
}
