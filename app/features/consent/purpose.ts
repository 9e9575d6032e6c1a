import type { IconName } from '#ccl/icons'
import { contentText } from '#framework/cms'
import type { Choice } from '../shared/question'

type Choices = Record<string, Omit<Choice, 'key'>>

/** What a payment can be for. Each may be a scam of its own kind. */
const purposes = {
  yourownaccountorcard: { text: 'CACT0068', icon: 'your_own_account' },
  friendorfamily: { text: 'CACT0227', icon: 'friend_family' },
  iteamoractivity: { text: 'CACT0072', icon: 'item_activity' },
  buildingwork: { text: 'CACT0229', icon: 'building_work' },
  houseflatpurchase: { text: 'CACT0230', icon: 'house_flat_purchase' },
  billinvoice: { text: 'CACT0231', icon: 'bill_invoice' },
  cryptocurrency: { text: 'CACT0232', icon: 'crypto_currency' },
  investment: { text: 'CACT0076', icon: 'investment' },
} satisfies Choices

export type Purpose = keyof typeof purposes

/** How a member can have come by the details to pay. */
const contacts = {
  email: { text: 'CACT0235', icon: 'email', warns: 'scam_warning_mail' },
  telephone: { text: 'CACT0236', icon: 'telephone_small', warns: 'scam_warning_phone' },
  whatsapp: { text: 'CACT0237', icon: 'text_whatsapp', warns: 'scam_text_whatsapp' },
  socialmedia: { text: 'CACT0238', icon: 'social_media', warns: 'scam_social_media' },
  post: { text: 'CACT0239', icon: 'post', warns: 'scam_post' },
  website: { text: 'CACT0240', icon: 'website', warns: 'scam_website' },
  person: { text: 'CACT0241', icon: 'in_person', warns: 'scam_member_warning' },
  alreadyhadthem: { text: 'CACT0242', icon: 'i_already_had_them', warns: 'scam_i_already_had_them' },
} satisfies Record<string, Omit<Choice, 'key'> & { warns: IconName }>

export type Contact = keyof typeof contacts

/** The warning for each pair of answers, in the order of the contacts. Only friends have details that one already had. */
const warnings: Record<Exclude<Purpose, 'yourownaccountorcard'>, readonly string[]> = {
  friendorfamily: ['CACT0245', 'CACT0246', 'CACT0247', 'CACT0248', 'CACT0249', 'CACT0250', 'CACT0251', 'CACT0252'],
  iteamoractivity: ['CACT0253', 'CACT0279', 'CACT0280', 'CACT0254', 'CACT0281', 'CACT0282', 'CACT0283'],
  buildingwork: ['CACT0255', 'CACT0256', 'CACT0257', 'CACT0258', 'CACT0259', 'CACT0260', 'CACT0261'],
  houseflatpurchase: ['CACT0262', 'CACT0263', 'CACT0264', 'CACT0265', 'CACT0266', 'CACT0267', 'CACT0268'],
  billinvoice: ['CACT0269', 'CACT0270', 'CACT0271', 'CACT0272', 'CACT0273', 'CACT0274', 'CACT0275'],
  cryptocurrency: ['CACT0284', 'CACT0285', 'CACT0286', 'CACT0287', 'CACT0288', 'CACT0289', 'CACT0290'],
  investment: ['CACT0291', 'CACT0292', 'CACT0293', 'CACT0294', 'CACT0295', 'CACT0296', 'CACT0297'],
}

/** For a payment between the member's own accounts, and for one that recurs, nobody is asked how they were contacted. */
const ownAccount = { icon: 'scam_member_warning', text: 'CACT0244' } as const
const recurring = { icon: 'scam_member_warning', text: 'CACT0278' } as const

const choicesOf = (choices: Choices): readonly Choice[] =>
  Object.entries(choices).map(([key, choice]) => ({ key, ...choice }))

export const purposeChoices = () => choicesOf(purposes)

export const contactChoices = (purpose: Purpose) =>
  choicesOf(contacts).slice(0, purpose === 'yourownaccountorcard' ? 0 : warnings[purpose].length)

// The society hears the answers in the words that the member has read.

export const purposeWords = (purpose: Purpose | null) => (purpose && contentText(purposes[purpose].text)) || null

export const contactWords = (how: Contact | 'vrp' | null) =>
  how === 'vrp' ? 'VRP Sweeping Your own account' : (how && contentText(contacts[how].text)) || null

/** What a member should read before they go on. */
export function warningFor(purpose: Purpose | null, how: Contact | 'vrp' | null): { icon: IconName; text: string } {
  if (how === 'vrp') return recurring
  if (!purpose || !how || purpose === 'yourownaccountorcard') return ownAccount
  const place = Object.keys(contacts).indexOf(how)
  return { icon: contacts[how].warns, text: warnings[purpose][place] ?? '' }
}
