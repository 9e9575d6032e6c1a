import { CardStatus } from '#model/enums/cards'

/** One of the component library's pictures, and what a screen reader says for it. */
export interface CardImage {
  imageName: string
  alt: string
}

const card = (imageName: string, look: string): CardImage => ({
  imageName,
  alt: `${look}, Quillmarsh logo and Visa logo`,
})

/** By the name of the product or of its kind. (BABR0007b) */
export const cardImages = {
  dulmere: card('dulmere', 'Dark blue dulmere bank card with light blue stripe'),
  sarnhold: card('sarnhold', 'Dark blue sarnhold bank card with light beige stripe'),
  ambrith: card('ambrith', 'Dark blue ambrith bank card with light green stripe'),
  corvane: card('corvane', 'Dark blue corvane bank card with red stripe'),
  tovrane: card('tovrane', 'Dark blue tovrane bank card with yellow stripe'),
  quenbry: card('quenbry', 'Dark blue quenbry bank card with orange stripe'),
  pellisk: card('pellisk', 'Dark blue pellisk bank card with light brown stripe'),
  creditcard: card('creditcard', 'Light beige credit card with red stripe'),
  membercreditcard: card('membercreditcard', 'Light beige member credit card with red stripe'),
  genericcard: { imageName: 'genericcard', alt: 'Dark blue bank card with Quillmarsh logo' },
  goldcreditcard: card('goldcreditcard', 'Light beige coloured gold credit card with gold stripe'),
  savingscard: card('savingscard', 'Dark blue savings bank card with light pink stripe'),
  account_savings: { imageName: 'savings_isas', alt: 'Shape of piggy bank in white colour and blue borders' },
  account_loan: {
    imageName: 'personal_loan',
    alt: 'Shape of a hand holding cash, both in white colour and with blue borders',
  },
  account_mortgage: { imageName: 'account_mortgage', alt: 'Shape of a house in white colour and blue borders' },
} satisfies Record<string, CardImage>

const imageOfGroup: Record<string, CardImage> = {
  CreditCard: cardImages.creditcard,
  CardSavings: cardImages.savingscard,
  TaxFreeSavings: cardImages.account_savings,
  Keepwell: cardImages.account_savings,
  NonCardSavings: cardImages.account_savings,
  PersonalLoan: cardImages.account_loan,
  Mortgage: cardImages.account_mortgage,
}

const images: Record<string, CardImage> = cardImages

/** The picture of an account: its product's own, else that of its kind. (BABR0007b) */
export function cardImageOf(productName: string | null, accountGroupType: string | null): CardImage {
  return images[(productName ?? '').toLowerCase()] ?? imageOfGroup[accountGroupType ?? ''] ?? images.genericcard!
}

/** The picture of that name. (BABR0007b) */
export function cardImageNamed(key: string): CardImage {
  return images[key] ?? images.genericcard!
}

/** Blocks of four, counted from the end. The first may hold up to seven. Blanks that are there already don't count. */
const grouped = (digits: string) => digits.replaceAll(' ', '').replace(/.{4,7}?(?=(?:.{4})+$)/g, '$& ')

const byLastDigits = (a: string, b: string) => a.slice(-5).localeCompare(b.slice(-5))

/**
 * Card numbers as they are shown, sorted by their last digits. For cards, the number under the key is changed in place;
 * a chosen card's position counts in the list that this returns. (BABR0558)
 */
export function groupAndSortCards(numbers: readonly string[]): string[]
export function groupAndSortCards<K extends string, C extends Record<K, string>>(cards: readonly C[], key: K): C[]
export function groupAndSortCards(cards: readonly (string | Record<string, string>)[], key?: string) {
  if (key === undefined) return (cards as string[]).map(grouped).sort(byLastDigits)
  const records = cards as Record<string, string>[]
  for (const record of records) record[key] = grouped(record[key]!)
  return [...records].sort((a, b) => byLastDigits(a[key]!, b[key]!))
}

/** The account number at the end of a longer one. (BABR1045) */
export function accountNumberIn(text: string | null): string {
  return (text ?? '').slice(-8)
}

/** What a card is called beside its number. (BABR2168) */
export function cardTitle(cardName: string | null, accountGroupType: string): string {
  return [cardName, accountGroupType === 'CurrentAccount' && 'Debit Card'].filter(Boolean).join(' ')
}

/** Whether a card can go into a wallet or have its gambling block changed. (BABR2169) */
export function isCardInUse(cardStatus: number): boolean {
  return cardStatus === CardStatus.Normal
}
