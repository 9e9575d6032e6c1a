/*
 * Builds the screen on which a member agrees that a provider may ask about the money in an
 * account. The journey supplies names, account and end date; the model derives the finished texts
 * from them, and the screen is bound to those. Agreeing reports the decision and fires goOn, which
 * the journey answers with the update.
 */
import { Html } from '#ccl/component/content/html'
import { RowGroup } from '#ccl/component/list/row-group'
import { FundsConfirmationAccountsList } from '#ccl/markup/consent'
import { accessibleDate, shortDateWithFullYear } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { date, text } from '#screen/fields'
import { html } from '#screen/markup'
import { filled } from './authorisation'
import { reportDecision } from './consent-journey'
import { lead, ReviewViewController, review } from './review'

/**
 * Whether there is an end date decides three things together: the agreement's wording, the date in
 * the account's row and the spoken text. Without one, displayExpiryDate and spokenAgreement are
 * null and CACT0054 is used in place of CACT0055. The spoken text differs from the visible one
 * just in how the date is written. The single account is wrapped in an array because the row group
 * takes a list of items.
 */
class FundsConfirmationAuthPermissionViewModel extends model({
  /** Who asks, and whom for. */
  providerDetails: text(''),
  accountNumber: text(''),
  accountDescription: text(''),
  /** Null where the provider may ask until the member says stop. */
  expiryDate: date(),
})
  .computed('displayExpiryDate', (m) => shortDateWithFullYear(m.expiryDate) || null)
  .computed('question', (m) => filled('CACT0053', m.providerDetails))
  .computed('agreementText', (m) =>
    m.expiryDate ? filled('CACT0055', m.providerDetails, m.displayExpiryDate) : filled('CACT0054', m.providerDetails),
  )
  .computed('spokenAgreement', (m) =>
    m.expiryDate ? filled('CACT0055', m.providerDetails, accessibleDate(m.expiryDate)) : null,
  )
  .computed('confirmationText', (m) => html`<strong>${filled('CACT0056', m.providerDetails)}</strong>`)
  .computed('account', ({ accountDescription, accountNumber, expiryDate, displayExpiryDate }) => [
    { accountDescription, accountNumber, expiryDate, displayExpiryDate },
  ]) {}

class FundsConfirmationAuthPermissionViewController extends ReviewViewController<
  FundsConfirmationAuthPermissionViewModel,
  { goOn: [] }
> {
  goOn(): void {
    // Analytics hear of the decision before the event starts the update, so it is reported even if
    // the request fails.
    reportDecision()
    this.fire('goOn')
  }
}

/** Asks whether a provider may ask if there is enough money in an account. */
export const FundsConfirmationAuthPermission = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.FundsConfirmation.FundsConfirmationAuthPermission',
  model: FundsConfirmationAuthPermissionViewModel,
  controller: FundsConfirmationAuthPermissionViewController,
  ...review(
    () => [
      lead('{question}'),
      RowGroup.create({ itemTpl: FundsConfirmationAccountsList, binder: { rowItems: '{account}' } }),
      Component.create({ role: 'text', binder: { html: '{agreementText}', screenReaderText: '{spokenAgreement}' } }),
      Html.create({ tag: 'p', binder: { html: '{confirmationText}' } }),
    ],
    'Yes, I agree',
  ),
})
