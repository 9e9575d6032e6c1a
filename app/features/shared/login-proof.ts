import type { LoginOption } from '#api/security/security'
import { Mask } from '#framework/external'
import type { View } from '#framework/screen'
import { session } from '#framework/session'
import type { EncryptedBlocks } from '#phone/plugins'
import { encrypted, loginAnswers } from './answers'
import type { BiometricProof } from './biometrics'
import { type CardReaderViewModel, offerCards, readerAnswer } from './card-reader'
import { type PassnumberEntryViewModel, takeDigits, wipeDigits } from './passnumber-entry'

/** What the service offered this phone to log in with. */
export const loginData = () => session.get('LoginOrEnrolmentSignedData')!

export const offeredCards = () => offerCards(loginData().RcaFactorDetails!.Cards)

/** How a member has proved who they are. The card reader is one way, whatever brings them to it. */
export type LoginType = 'Passnumber' | 'RCA' | 'TouchID'

const otherWays = { passnumber: 'Quillmarsh passnumber', cardReader: 'Quillmarsh card reader' }

interface Purpose<Answer> {
  biometrics: BiometricProof
  /** What the proof is for, where it is for more than a login. */
  subject?: () => object
  send: (blocks: EncryptedBlocks, option: LoginOption) => Promise<Answer>
  accepted: (answer: Answer, type: LoginType) => unknown
}

/**
 * Proves a member to the service with what they enter on a screen, or with their finger or face. The phone encrypts it, and
 * nothing of it stays. What the service refuses, the caller is told.
 *
 *     private readonly proof = new LoginProof({
 *       biometrics: this.biometrics,
 *       send: ({ rsa, aes }, option) => Security.login(rsa, aes, option),
 *       accepted: (login, type) => this.startSession(login, type),
 *     })
 *
 *     this.hears(Passnumber, { login: (view) => this.proof.byPassnumber(view) })
 */
export class LoginProof<Answer> {
  private readonly purpose: Purpose<Answer>
  private isOnItsWay = false
  /** Some proof has been right since the phone was last to ask for a finger or a face. */
  private isAccepted = false

  constructor(purpose: Purpose<Answer>) {
    this.purpose = purpose
  }

  async byPassnumber({ viewModel }: View<PassnumberEntryViewModel>): Promise<void> {
    let isAccepted = false
    try {
      isAccepted = await this.prove(loginAnswers.passnumber(takeDigits(viewModel)), 'Passnumber')
    } finally {
      if (!isAccepted) wipeDigits(viewModel)
    }
  }

  async byCardReader(
    { viewModel }: View<CardReaderViewModel>,
    option: 'RCA' | 'RCAForgottenPassnumber' = 'RCA',
  ): Promise<void> {
    const answer = loginAnswers.cardReader(readerAnswer(viewModel.values))
    await this.prove(answer, option).finally(() => viewModel.set('passcode', null))
  }

  /** Asks for a finger or a face over a screen. Whom the phone doesn't recognise is sent on to what that screen asks for. */
  offerBiometrics(view: View, otherWay: keyof typeof otherWays): Promise<void> {
    const { biometrics } = this.purpose
    this.isAccepted = false
    return biometrics.offer(view, async () => {
      const { signature } = await biometrics.sign(['{clid}'], otherWays[otherWay])
      // The digits may have done, and the next screen is on its way.
      if (signature && !this.isAccepted) await this.prove(loginAnswers.biometrics(signature), 'TouchID')
    })
  }

  /** One at a time, since a finger may be quicker than the digits. Says whether it was this one, and right. */
  private async prove(answer: object, option: LoginOption): Promise<boolean> {
    if (this.isOnItsWay) return false
    const { subject, send, accepted } = this.purpose
    this.isOnItsWay = true
    Mask.showMask()
    try {
      const proof = await send(await encrypted({ ...answer, ...subject?.() }), option)
      this.isAccepted = true
      await accepted(proof, option === 'RCAForgottenPassnumber' ? 'RCA' : option)
      return true
    } finally {
      this.isOnItsWay = false
    }
  }
}
