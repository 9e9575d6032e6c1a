import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import { formatString } from '#framework/formatters/texts'
import { session } from '#framework/session'
import type { AuthorisationsModel } from '#model/consent/authorisation'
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

/** The link and the consent tell of the same request: what one of them leaves out comes from the other, also afterwards. */
export function fillGaps(details: AuthorisationsModel): void {
  const link = announced()
  details.TppClientName ||= link.thirdPartyName
  details.FourthPartyName ||= link.fourthPartyName
  details.PayeeName ||= link.payeeName
  details.TransactionAmount ||= link.paymentAmount ?? 0
  session.set('AuthorisationData', {
    ...link,
    thirdPartyName: link.thirdPartyName || details.TppClientName,
    fourthPartyName: link.fourthPartyName || details.FourthPartyName,
    payeeName: link.payeeName || details.PayeeName,
    paymentAmount: link.paymentAmount || details.TransactionAmount || null,
  })
}

// Texts. What comes from the provider is put into them as text, never as markup.

/** A content text, or one that the society has none for, with its values. */
export const filled = (text: string | Markup, ...values: MarkupValue[]): Markup =>
  formatString(typeof text === 'string' ? content(text) : text, values)

/** The content text for this payment: those that recur with varying amounts have words of their own. */
export const either = (usual: string, recurring: string) => () => content(isVrpPayment() ? recurring : usual)

/** Who would take a payment: whoever the provider acts for, "through" the provider. */
export const via = (provider: string, fourthParty: string | null): MarkupValue =>
  fourthParty ? html`${fourthParty} (${content('CACT0202')} ${provider})` : provider

/** Who would see accounts. */
export const onBehalf = (provider: string, fourthParty: string | null): string =>
  fourthParty ? `${provider} (on behalf of ${fourthParty})` : provider

/** What a provider asks a member to pay, and what is told once they have agreed. */
type Sentences = Record<'asked' | 'told', string | Markup>

const payments: Record<PaymentWord, Sentences> = {
  dip: { asked: 'CACT0092', told: 'CACT0088' },
  dsp: { asked: 'CACT0094', told: 'CACT0090' },
  dso: { asked: 'CACT0093', told: 'CACT0089' },
  vrp: { asked: 'CACT0176', told: 'CACT0196' },
  ccbt: { asked: 'CACT0203', told: 'CACT0222' },
}

/** Of those that have a date: without it, their sentences would have a hole. */
const undated: Partial<Record<PaymentWord, Sentences>> = {
  dsp: {
    asked: html`{0} asks you to pay <b>{1}</b> to <b>{2}</b> at a later date.`,
    told: html`Your payment of {1} to {2}, through {0}, will be made at a later date.`,
  },
  dso: {
    asked: html`{0} asks you to set up a standing order of <b>{1}</b> to <b>{2}</b>.`,
    told: html`Your standing order of {1} to {2}, through {0}, has been set up.`,
  },
}

/** A payment of an unknown kind is taken for one that is made at once. */
export const paymentWord = (): PaymentWord => getPaymentType(announced().paymentType) ?? 'dip'

export function paymentText(tense: keyof Sentences, provider: MarkupValue): Markup {
  const word = paymentWord()
  const { paymentAmount, paymentDate, payeeName } = announced()
  const date = undated[word] && paymentDate ? [shortDateWithFullYear(paymentDate)] : []
  const sentence = ((!paymentDate && undated[word]) || payments[word])[tense]
  return filled(sentence, provider, amount(paymentAmount), ...date, payeeName)
}
