/*
 * Defines the list of companies with access to a member's accounts and the detail screen for one
 * of them. The controller of the journey fills both view models; computed values then derive the
 * texts, and bindings decide what is hidden. In the list, a button fires `open` with its row. In
 * the detail screen each entry has a view model of its own, and its `stop` event climbs from the
 * entry to the screen's controller and on to the journey, which does the actual stopping.
 */
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { SmallButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { InfoLabel } from '#ccl/component/content/info-label'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { ConcertinaItemWithButton } from '#ccl/component/list/concertina'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { content, contentText } from '#framework/cms'
import { accessibleAccountNumber, whitespaceSeparator } from '#framework/formatters/identifiers'
import { screen, TabIndex } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import type { Authorisation } from '#model/customer/authorisations'
import { PeriodType } from '#model/enums/payments'
import {
  AuthorisationPermissionsDetails,
  AuthorisationsListItem,
  VrpAuthorisationPermissionsDetails,
} from '#rows/authorisations'
import { lines } from '#rows/table'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, list, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import './authorisations.css'
import { arrival } from '../shared/filled-later'
import { informationOf, onBehalfOf, type ProviderRow, row, shortDate } from './authorisation-rows'

/**
 * Both helpers take a binder so that a heading or text can be hidden along with the list that it
 * introduces; without one it is bound to nothing.
 */
const heading = (key: string, binder = {}) => Html.create({ tag: 'h2', html: content(key), binder })
const smallText = (key: string, binder = {}) => Html.create({ cls: 'ccl-text-body-small', html: content(key), binder })

/**
 * Separates "still loading", "has rows" and "certainly nobody". While the answer is on its way the
 * heading already shows, with waiting rows until active providers are there. If it came back
 * without active rows because a service failed, `mayHaveAccess` and `nobodyHasAccess` are both
 * false, so the heading goes and the warning stands without a claim that nobody has access.
 */
class AccountAuthorisationsListViewModel extends model({
  /** Null where there are none, or not yet. */
  activeThirdPartyProviders: list<ProviderRow>(),
  inactiveThirdPartyProviders: list<ProviderRow>(),
  anyServiceFailed: flag(false),
  /** Said only once it is certain. */
  nobodyHasAccess: flag(false),
  ...arrival,
})
  .computed('isWaiting', (m) => m.isOnItsWay && !m.activeThirdPartyProviders)
  .computed('mayHaveAccess', (m) => m.isOnItsWay || m.activeThirdPartyProviders !== null)
  .computed('isSomethingSaid', (m) => m.mayHaveAccess || m.nobodyHasAccess) {}

class AccountAuthorisationsListViewController extends ViewController<
  AccountAuthorisationsListViewModel,
  { open: [provider: ProviderRow] }
> {
  open(button: TemplateButton): void {
    // The cast relies on this handler being used by the groups from `providers`, whose items are
    // `ProviderRow` objects.
    this.fire('open', button.getData() as ProviderRow)
  }
}

/**
 * The same field supplies the rows and hides the group. It has to be null when there is nothing to
 * show, which is why the journey turns an empty list into null.
 */
const providers = (field: string) =>
  RowGroup.create({
    itemTpl: AuthorisationsListItem,
    btnHandler: 'open',
    binder: { rowItems: `{${field}}`, hidden: `{!${field}}` },
  })

/** The companies that a member has given access to their accounts, now and in the past. */
export const AccountAuthorisationsList = screen({
  name: 'Quillmarsh.view.Customer.AccountAuthorisations.AccountAuthorisationsList',
  base: AutoScrollContainer,
  model: AccountAuthorisationsListViewModel,
  controller: AccountAuthorisationsListViewController,
  titlebar: () => ({ title: content('BACT1161'), leftBtn: 'closeifchild' }),
  tabNavigation: { index: TabIndex.Accounts, hideIfChild: true },
  // The three elements for past access hang on `inactiveThirdPartyProviders` alone, so they appear
  // or vanish together. The part for present access depends on the loading state as well.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'p', html: content('BACT1162') }),
        Html.create({ tag: 'p', cls: 'ccl-lone-link', html: content('BACT0566') }),
        BasicMessage.create({
          variant: 'yellow',
          showIcon: false,
          message: content('BAMSG0779'),
          binder: { hidden: '{!anyServiceFailed}' },
        }),
        heading('BACT1165', { hidden: '{!isSomethingSaid}' }),
        smallText('BACT1163', { hidden: '{!mayHaveAccess}' }),
        WaitingRows.create({ groups: [2], binder: { hidden: '{!isWaiting}' } }),
        Html.create({ tag: 'p', html: content('BACT1164'), binder: { hidden: '{!nobodyHasAccess}' } }),
        providers('activeThirdPartyProviders'),
        heading('BACT1166', { hidden: '{!inactiveThirdPartyProviders}' }),
        smallText('BACT1173', { hidden: '{!inactiveThirdPartyProviders}' }),
        providers('inactiveThirdPartyProviders'),
      ],
    }),
  ],
})

/** One authorisation, with what the list around it knows. */
interface AuthorisationEntry {
  authorisation: Authorisation
  /**
   * The names come from the row that was opened, since the texts for funds confirmation need them
   * and take them from here, not from the authorisation.
   */
  provider: Pick<ProviderRow, 'TppName' | 'FourthPartyName'>
  /** Those of an account stand together, below its name. */
  isFirstOfAccount: boolean
}

/**
 * Text keys for the periods of payment limits, looked up by `PeriodType` when the payment rules
 * are listed.
 */
const periods: Record<number, string> = {
  [PeriodType.Day]: 'BACT1208',
  [PeriodType.Week]: 'BACT1209',
  [PeriodType.Fortnight]: 'BACT1210',
  [PeriodType.Month]: 'BACT1211',
  [PeriodType.Halfyear]: 'BACT1212',
  [PeriodType.Year]: 'BACT1213',
}

/**
 * Credit cards go by their masked number, other accounts by the validated one. The journey also
 * groups authorisations by this result, so those without a number share the empty string and stand
 * together as one account.
 */
export const accountNumberOf = ({ AccountType, MaskedPAN, ValidatedAccountNumber }: Authorisation): string =>
  (AccountType === 'CreditCard' ? MaskedPAN : ValidatedAccountNumber) ?? ''

/** What the provider may see or do, as it unfolds. */
function whatIsShared({ authorisation, provider }: AuthorisationEntry) {
  // Each type has its own layout: a sentence for funds confirmation, numbers and limits for
  // payments, and permissions with a date range for the rest. The active state chooses between
  // present and past wording in the first two.
  const { AuthorisationType, AuthorisationStatus, PeriodicLimits: limits } = authorisation
  const isActive = AuthorisationStatus === 'Authorised'
  if (AuthorisationType === 'FundsConfirmationAuthorisation') {
    const { TppName, FourthPartyName } = provider
    // Trimmed first, so a fourth party made up of spaces adds no "on behalf of" part.
    const name = TppName + onBehalfOf(FourthPartyName.trim())
    // The first place has the full name, the second a short one.
    const [before = '', between = '', ...after] = contentText(isActive ? 'BACT1182' : 'BACT1201').split('{0}')
    // Splitting "Let {0} know. {0} asks." gives "Let ", " know. " and " asks.", so the full name
    // fills the first gap and `TppName` the second. With one placeholder `after` is empty and the
    // short name is left out; any placeholder beyond the second is put back as it stood.
    return html`<p>${before}${name}${between}${after.length > 0 && TppName}${after.join('{0}')}</p>`
  }
  if (AuthorisationType === 'DomesticVrpConsentsAuthorisation') {
    const { PayeeAccountNumber, SortCode, Reference } = authorisation
    // Keyed by the label's text key, and listed in this order. A number that is missing gets no
    // row, and `whitespaceSeparator` supplies the version that is read out.
    const numbers = { BACT1200: PayeeAccountNumber, BACT1204: SortCode, BACT1205: Reference }
    return VrpAuthorisationPermissionsDetails({
      vrpInformation: {
        header: content(isActive ? 'BACT1199' : 'BACT1216'),
        details: Object.entries(numbers).flatMap(([key, written]) =>
          written ? [row(key, written, whitespaceSeparator(written))] : [],
        ),
      },
      paymentRules: limits && {
        header: content('BACT1206'),
        details: limits.map(({ PeriodType: period, Amount }) => ({
          desc: `${contentText('BACT1207')} ${contentText(periods[period!] ?? '')}`,
          amount: Amount ?? 0,
        })),
      },
    })
  }
  // Either end of the range may be missing; each gets its row independently of the other.
  const { TransactionFromDateTime: from, TransactionToDateTime: to } = authorisation
  return AuthorisationPermissionsDetails({
    Permissions: authorisation.Permissions ?? [],
    transactionInformation: [
      ...(from ? [row('BACT1202', shortDate(from))] : []),
      ...(to ? [row('BACT1203', shortDate(to))] : []),
    ],
  })
}

/**
 * Types without an entry, account authorisations among them, are headed "Account Information" by
 * the fallback in `head`.
 */
const kinds: Partial<Record<string, string>> = {
  FundsConfirmationAuthorisation: 'Funds Confirmation',
  DomesticVrpConsentsAuthorisation: 'VRP - Payment Permission',
}

/**
 * Holds one `AuthorisationEntry` field by field, plus whether its concertina is open. The
 * authorisation may still be unset when the values are computed, so each of them copes without
 * one: `account`, `shared` and `information` become null and the others fall back to their wording
 * for an ended authorisation. The cast to `AuthorisationEntry` in `shared` comes after that check.
 */
class AccountAuthorisationsAccountViewModel extends model({
  authorisation: value<Authorisation>(),
  provider: value<AuthorisationEntry['provider']>(),
  isFirstOfAccount: flag(false),
  expanded: flag(false),
})
  .computed('isActiveAuthorisation', (m) => m.authorisation?.AuthorisationStatus === 'Authorised')
  .computed('account', ({ authorisation, isFirstOfAccount }) => {
    // Only the first entry of an account carries its name and number. Null hides the element, so
    // the entries that follow stand below the same heading.
    if (!authorisation || !isFirstOfAccount) return null
    const number = accountNumberOf(authorisation)
    // A card's number is masked, so it is read out as written; other account numbers go through
    // the formatter for screen readers.
    const spoken = authorisation.AccountType === 'CreditCard' ? number : accessibleAccountNumber(number)
    // Without a description the number itself becomes the heading, so the account still has one.
    if (!authorisation.AccountDescription) return html`<h2 aria-label="${spoken}">${number}</h2>`
    return html`<h2>${authorisation.AccountDescription}</h2>
<p class="ccl-text-body-small" role="text" aria-label="${spoken}">${number}</p>`
  })
  .computed('head', ({ authorisation, isActiveAuthorisation }) => {
    // The defaults let this run before an authorisation is set.
    const { AuthorisationType: type = '', AuthorisationStatus: status } = authorisation ?? {}
    // Whatever is neither active nor revoked is worded as BACT1193, so an expired authorisation
    // and one with any other status look the same here.
    const state = isActiveAuthorisation ? 'Active' : content(status === 'Revoked' ? 'BACT1192' : 'BACT1193')
    return html`<h3>${kinds[type] ?? 'Account Information'}</h3><span>${state}</span>`
  })
  .computed('permissionLabel', ({ authorisation, isActiveAuthorisation }) => {
    // Payments have a pair of labels of their own, since they permit an action where the others
    // share information.
    const isForPayments = authorisation?.AuthorisationType === 'DomesticVrpConsentsAuthorisation'
    if (isForPayments) return content(isActiveAuthorisation ? 'BACT1174' : 'BACT1171')
    return content(isActiveAuthorisation ? 'BACT1198' : 'BACT1185')
  })
  .computed('expandBtnText', (m) => content(m.isActiveAuthorisation ? 'BACT1180' : 'BACT1197'))
  .computed(
    'expandBtnScreenReaderText',
    (m) => `Select for information on the data you ${m.isActiveAuthorisation ? 'are' : 'were'} sharing`,
  )
  .computed('shared', (m) => (m.authorisation ? whatIsShared(m as AuthorisationEntry) : null))
  .computed('information', ({ authorisation }) =>
    authorisation ? lines.AuthorisationInformation({ authorisationInformation: informationOf(authorisation) }) : null,
  )
  .computed('showCancelButton', (m) => Boolean(m.expanded && m.isActiveAuthorisation)) {}

class AccountAuthorisationsAccountViewController extends ViewController<
  AccountAuthorisationsAccountViewModel,
  { stop: [authorisation: Authorisation] }
> {
  stop(): void {
    // The assertion holds for presses on the cancel button: it shows only when the entry is
    // expanded and active, and an entry can't be active without an authorisation.
    this.fire('stop', this.viewModel.values.authorisation!)
  }
}

const AccountAuthorisationsAccount = screen({
  name: 'Quillmarsh.view.Customer.AccountAuthorisations.AccountAuthorisationsAccount',
  base: Container,
  model: AccountAuthorisationsAccountViewModel,
  controller: AccountAuthorisationsAccountViewController,
  cls: 'authorisation',
  // The account's heading sits outside the sheet, so several sheets can follow it. `expanded` is
  // bound to the concertina and also feeds `showCancelButton`, which keeps the button hidden while
  // the details are folded away.
  items: () => [
    Component.create({ cls: 'authorisation-account', binder: { html: '{account}', hidden: '{!account}' } }),
    Container.create({
      cls: 'ccl-sheet',
      items: [
        Component.create({ cls: 'authorisation-head', binder: { html: '{head}' } }),
        ConcertinaItemWithButton.create({
          btnCollapseText: content('BACT1181'),
          content: () => [Component.create({ binder: { html: '{shared}' } })],
          binder: {
            titleText: '{permissionLabel}',
            btnExpandText: '{expandBtnText}',
            expandBtnScreenReaderText: '{expandBtnScreenReaderText}',
            expanded: '{expanded}',
          },
        }),
        InfoLabel.create({ binder: { html: '{information}' } }),
        SmallButton.create({
          titleText: contentText('BACT1184'),
          maskOnTap: false,
          handler: 'stop',
          binder: { hidden: '{!showCancelButton}' },
        }),
      ],
    }),
  ],
})

/**
 * Filled by the journey from the row that was opened. `note` takes the info markers out of its
 * text, so "Read {info}more{/info}" becomes "Read more" and can be shown as plain wording.
 */
class AccountAuthorisationsDetailViewModel extends model({
  tppFppText: text(),
  authorisationsDetail: list<AuthorisationEntry>(),
  isAuthorisationActive: flag(false),
  hasNote: flag(false),
})
  .computed('authorisationDetailsDescription', (m) => fill('BACT1172', { 0: m.tppFppText }))
  .computed('note', () => contentText('BACT1217').replace(/\{\/?info\}/g, '')) {}

class AccountAuthorisationsDetailViewController extends ViewController<
  AccountAuthorisationsDetailViewModel,
  { stop: [authorisation: Authorisation] }
> {
  stop(authorisation: Authorisation): void {
    // Counts the press on the button, not a completed stop: the journey still asks the member to
    // confirm after the event below.
    Reports.trackAction('button', userAction({ name: 'button', action: 'stop_authorisation' }))
    this.fire('stop', authorisation)
  }
}

/** All that one company may do, or could. */
export const AccountAuthorisationsDetail = screen({
  name: 'Quillmarsh.view.Customer.AccountAuthorisations.AccountAuthorisationsDetail',
  base: AutoScrollContainer,
  model: AccountAuthorisationsDetailViewModel,
  controller: AccountAuthorisationsDetailViewController,
  titlebar: { binder: { title: '{tppFppText}' }, leftBtn: 'back' },
  // The note and the description depend on separate flags: `hasNote` is set when an active account
  // authorisation is in the list, while the description shows for a company whose access has
  // ended. The `stop` of an item is passed to the handler of the same name in this screen's
  // controller.
  items: () => [
    Page.create({
      items: [
        Html.create({
          cls: 'ccl-text-body-small',
          binder: { html: '{note}', hidden: '{!hasNote}' },
        }),
        Html.create({
          tag: 'p',
          binder: { html: '{authorisationDetailsDescription}', hidden: '{isAuthorisationActive}' },
        }),
        ComplexList.create({
          itemViewType: AccountAuthorisationsAccount,
          itemListeners: { stop: 'stop' },
          binder: { data: '{authorisationsDetail}' },
        }),
      ],
    }),
  ],
})
