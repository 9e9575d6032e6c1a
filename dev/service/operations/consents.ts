import type { CustomerAuthorisationModel } from '#model/consent/authorisation'
import type { LoginResponseModel, LoginWithGuidResponseModel } from '#model/consent/login'
import type { Jwt2ContentModel, RedirectionResponseModel } from '#model/consent/token'
import { inDays } from '../member/days'
import { accountsIn, availableOn, balanceOf, nameOf } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import { checkCardReader, type Failures } from '../proof'
import { CARD_READER_BLOCKS, forget, proceed } from './challenge'
import { loginFactors, logOut, memberLogin, openBlocks, proveWith, recognise } from './login'
import { start } from './start'

const PROVIDER = 'Pennywise Budgets'
const PROVIDER_HOME = 'https://pennywise.example/back'
/** Where the society takes a provider's link. */
const AUTHORISATION_PAGES = 'https://authorise.quillmarsh.example/'

const PASSNUMBER: Failures = { wrong: 'CM115', last: 'CM116', locked: 'CM098' }
const CARD_READER: Failures = { wrong: 'CM040', last: 'CM138', locked: 'CM166' }
const CHALLENGE: Failures = { wrong: 'CM040', last: 'CM138', locked: 'CM136' }
const ACCOUNT_ACCESS = 1

export const consentStart: Operations = {
  ...pick(start, 'Utility/FeatureConfiguration/GetConfiguration', 'Utility/Cms/BundleContent'),

  'Security/LoginWithGuid/LoginWithGuid': (fields, member, session): Answer<LoginWithGuidResponseModel> => {
    recognise(openBlocks(fields), member, session)
    return {
      ...loginFactors(member, session),
      CustomerNumber: member.customerNumber,
      IsCookiePreferenceAudited: true,
    }
  },

  'CustomerAuthorisation/PreAuthorisation/ValidateTokenV2': (fields): Answer<Jwt2ContentModel> => {
    if (!fields.text('authUrl').startsWith(AUTHORISATION_PAGES)) throw new Refusal('CM102')
    return { AuthorisationType: ACCOUNT_ACCESS, AuthSuccessDelay: 0, FourthPartyName: '', ThirdPartyName: PROVIDER }
  },

  'CustomerAuthorisation/ErrorToken/GenerateErrorToken': (fields) => handBack(`error=${fields.number('errorCode')}`),
}

export const consentLogin: Operations = {
  'Security/Login/SCALogin': (fields, member, session): Answer<LoginResponseModel> => {
    proveWith(fields, member, session, { passnumber: PASSNUMBER, cardReader: CARD_READER, biometrics: 'CM042' })
    session.step = 'member'
    return { LastLoginDateTime: member.security.lastLogin }
  },
  ...pick(
    memberLogin,
    'Security/Login/DeviceBiometricsFailure',
    'Security/TouchFailure/FingerprintStatusChanged',
    'Security/Logout/ExtendSession',
  ),
}

export const consentEnd: Operations = logOut

export const accountAccess: Operations = {
  'CustomerAuthorisation/AccountAuthorisationSca/GetAccountAuthorisations': (
    _fields,
    member,
  ): Answer<CustomerAuthorisationModel>[] => [
    {
      AccountList: accountsIn(member, 'CurrentAccount', 'CreditCard').map((account) => ({
        AccountDescription: nameOf(account),
        AccountGroupType: account.group,
        AccountIndex: account.index,
        AccountNumber: account.number,
        AvailableBalance: availableOn(account),
        Balance: balanceOf(account),
      })),
      AuthorisationDetails: {
        TppClientName: PROVIDER,
        NoOfDaysToExpirePermissions: 90,
        Permissions: [{ ClusterName: 'Your accounts', Descriptions: ['Your account name and number', 'Your balance'] }],
      },
      IsAccountListComplete: true,
    },
  ],

  'CustomerAuthorisation/AccountAuthorisationSca/UpdateAccountAuthorisations': (fields, member) => {
    for (const account of fields.numbers('selectedAccountIndexList')) {
      const id = `a${member.authorisations.length + 1}`
      member.authorisations.push({
        id,
        provider: PROVIDER,
        account,
        given: new Date(),
        expires: inDays(90),
        stopped: null,
      })
    }
    return handBack('code=given')
  },
}

/** Card-reader answers, at the address that the main service keeps for its newer challenge. */
export const consentChallenges: Operations = {
  'Security/AuthenticateUsingSca/AuthenticateChallenge': (fields, member, session) => {
    const sealed = openBlocks(fields, CARD_READER_BLOCKS)
    checkCardReader(member, sealed.text('encryptedCardNumber'), sealed.text('rcaToken'), CHALLENGE)
    return proceed(session, sealed.text('transactionId'), 'CM032')
  },
  'Security/AuthenticateUsingSca/Cancel': (_fields, _member, session) => forget(session),
}

/** Where an address leads in one step: a provider's link to the society's pages, and the way back to the provider. */
export function redirectOf(url: string): string {
  const isThere = url.startsWith(AUTHORISATION_PAGES) || url.startsWith(PROVIDER_HOME)
  return isThere ? url : `${AUTHORISATION_PAGES}?request=${encodeURIComponent(url)}`
}

function handBack(outcome: string): Answer<RedirectionResponseModel> {
  return { RedirectionUrl: `${PROVIDER_HOME}?${outcome}` }
}

function pick(operations: Operations, ...paths: string[]): Operations {
  return Object.fromEntries(paths.map((path) => [path, operations[path]!]))
}
