import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import { formatString } from '#framework/formatters/texts'
import { session } from '#framework/session'
import type { AuthorisationData, Jwt2ContentModel } from '#model/consent/token'
import { getPaymentType, isVrpPayment, type PaymentWord } from '#rules/consent-words'
import { html, type Markup, type MarkupValue } from '#screen/markup'

export const PROCESS = 'customer authorisation'
export const processKey = (name: string) => `tpx.qmx_customerauthorisation.${name}`

/** In milliseconds. */
const USUAL_DELAY = 3000

/** What the provider's link has announced. */
export const announced = (): AuthorisationData => session.get('AuthorisationData')!

export function readAuthorisation(token: Jwt2ContentModel): AuthorisationData {
  return {
    authorisationType: token.AuthorisationType ?? 0,
    thirdPartyName: token.ThirdPartyName ?? '',
    fourthPartyName: token.FourthPartyName ?? '',
    payeeName: token.PayeeName ?? '',
    paymentAmount: token.PaymentAmount || null,
    paymentDate: token.PaymentDate,
    paymentType: token.PaymentType,
    authSuccessDelay: token.AuthSuccessDelay || USUAL_DELAY,
  }
}

// Texts. What comes from the provider is put into them as text, never as markup.

export const filled = (key: string, ...values: MarkupValue[]): Markup => formatString(content(key), values)

/** The content text for this payment: those that recur with varying amounts have words of their own. */
export const either = (usual: string, recurring: string) => () => content(isVrpPayment() ? recurring : usual)

/** Who would take a payment: whoever the provider acts for, "through" the provider. */
export const via = (provider: string, fourthParty: string | null): MarkupValue =>
  fourthParty ? html`${fourthParty} (${content('CACT0202')} ${provider})` : provider

/** Who would see accounts. */
export const onBehalf = (provider: string, fourthParty: string | null): string =>
  fourthParty ? `${provider} (on behalf of ${fourthParty})` : provider

/** What a provider asks a member to pay, and what is told once they have agreed. */
const payments: Record<PaymentWord, { asked: string; told: string; isDated?: boolean }> = {
  dip: { asked: 'CACT0092', told: 'CACT0088' },
  dsp: { asked: 'CACT0094', told: 'CACT0090', isDated: true },
  dso: { asked: 'CACT0093', told: 'CACT0089', isDated: true },
  vrp: { asked: 'CACT0176', told: 'CACT0196' },
  ccbt: { asked: 'CACT0203', told: 'CACT0222' },
}

/** A payment of an unknown kind is taken for one that is made at once. */
export const paymentWord = (): PaymentWord => getPaymentType(announced().paymentType) ?? 'dip'

export function paymentText(tense: 'asked' | 'told', provider: MarkupValue): Markup {
  const word = paymentWord()
  const { paymentAmount, paymentDate, payeeName } = announced()
  // Without its date, a sentence with one would have a hole.
  const kind = payments[word].isDated && !paymentDate ? payments.dip : payments[word]
  const date = kind.isDated ? [shortDateWithFullYear(paymentDate)] : []
  return filled(kind[tense], provider, amount(paymentAmount), ...date, payeeName)
}
