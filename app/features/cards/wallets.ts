/*
 * Gives Apple's and Google's wallets one shape, so that callers can ask about a card and add it
 * without knowing which phone they are on. Both wrap the callbacks of a phone plugin in promises.
 * read fetches the wallet's cards once and returns a function that looks up single cards in that
 * result without asking again. After an add, read has to be called anew to see the change.
 */
import { isIPhone } from '#framework/platform'
import { codedFailure } from '#framework/requests/failure'
import { type AppleWallet, qmPlugins } from '#phone/plugins'

/** How far a card is in the phone's wallet. */
interface InWallet {
  /**
   * Only the Google wallet sets this one; the three below come from Apple's. A missing field means
   * that nothing was said, not that the answer is no.
   */
  isAlreadyAddedToGooglePay?: boolean
  phoneProvisioningAvailable?: boolean
  watchProvisioningAvailable?: boolean
  watchIsPaired?: boolean
}

interface WalletCard {
  CardIndex: number | null
  MaskedPAN: string
  CustomDescription: string
}

interface Wallet {
  added: string
  subState: string
  /** What the wallet says of a card; nothing of one that it doesn't know. */
  read(): Promise<(card: Pick<WalletCard, 'MaskedPAN'>) => InWallet>
  add(card: WalletCard, holder: string): Promise<void>
}

/**
 * Every string ends with an empty one, so without the first check an entry without digits would
 * match every card.
 */
const isOf = (digits: string, { MaskedPAN }: Pick<WalletCard, 'MaskedPAN'>) =>
  digits !== '' && MaskedPAN.endsWith(digits)

const apple: Wallet = {
  added: 'Your card has been added to the Apple Wallet!',
  subState: 'add card to apple wallet',
  async read() {
    const { cards, watchIsPaired } = await new Promise<AppleWallet>((resolve, reject) =>
      qmPlugins.cardProvisioner.getProvisionedCards(resolve, reject),
    )
    return (card) => {
      // If several entries match, the last one counts. With no match the empty array leaves entry
      // undefined, and the card gets an empty answer.
      const [, entry] =
        Object.entries(cards)
          .filter(([digits]) => isOf(digits, card))
          .at(-1) ?? []
      if (!entry) return {}
      return {
        phoneProvisioningAvailable: !entry.inPhoneWallet,
        watchProvisioningAvailable: watchIsPaired && !entry.inWatchWallet,
        watchIsPaired,
      }
    }
  },
  // The plugin is given characters five to eight of MaskedPAN: "1234567890" would give "5678".
  add: ({ CardIndex, MaskedPAN, CustomDescription }, holder) =>
    new Promise((resolve, reject) =>
      qmPlugins.cardProvisioner.start(
        CardIndex!,
        holder,
        MaskedPAN.slice(4, 8),
        CustomDescription,
        () => resolve(),
        reject,
      ),
    ),
}

const google: Wallet = {
  added: 'Your card has been added to your Google Wallet!',
  subState: 'add card to google wallet',
  async read() {
    const known = await new Promise<string[]>((resolve, reject) =>
      qmPlugins.googleWallet.getProvisionedCards(resolve, reject),
    )
    return (card) => (known.some((digits) => isOf(digits, card)) ? { isAlreadyAddedToGooglePay: true } : {})
  },
  add: ({ CardIndex }) =>
    new Promise((resolve, reject) =>
      qmPlugins.googleWallet.addToWallet(
        CardIndex!,
        () => resolve(),
        // Of all else the member knows already, from the wallet itself.
        (reason) => reject(reason === 'gatewayCallFailed' ? codedFailure('M001', null) : reason),
      ),
    ),
}

/** The wallet of this phone. */
export const wallet = (): Wallet => (isIPhone() ? apple : google)
