import type { Plain } from '#screen/record'
import type { AccountGroupModel } from './accounts/account'
import type { CashLensDetailsModel } from './accounts/account-list'
import type { PromptModel } from './campaigns/prompts'
import type { AuthorisationData } from './consent/token'
import type { EnrolOptionsResponseModel } from './security/enrolment'
import type { AuthFactorsResponseModel } from './security/login'

declare module '#framework/session' {
  interface SessionEntries {
    /** The newest account list, however old. Its groups are shared: who renames an account renames it for everybody. */
    accounts: { list: readonly AccountGroupModel[]; askedAt: number; loadedAt: number }
    /** The turn of the last change to them. */
    accountsOutdatedAt: number
    prompts: Plain<PromptModel>
    /** True once the service has said that there are no prompts. */
    promptNotAvailable: boolean
    /** What the service offered this phone to log in with. */
    LoginOrEnrolmentSignedData: Omit<Plain<AuthFactorsResponseModel>, 'ChannelLockDuration' | 'RCAStatus'>
    /** Terms that have changed since the member agreed to them. */
    TermsAndConditionsContent: string
    /** The consent that another provider has asked for. */
    AuthorisationData: AuthorisationData
    /**
     * The provider has got what it asked for, or may have: the answer to what the member has decided was lost. Or the society
     * has blocked it.
     */
    consentOutcome: 'given' | 'inDoubt' | 'blocked'
    /** The service hasn't answered yet what the member has decided. */
    awaitsOutcome: boolean
    /** The message that it may have been done, until the member reads it. */
    untoldDoubt: 'CM133' | 'CM093'
    /** Where the spending insights are, once the service has been asked. */
    CashlensDetails: Promise<CashLensDetailsModel | null | 'not eligible'>
    PaymOptIn: boolean
    /** For how long a feature counts as new, in milliseconds. */
    NewFeatureDuration: number
    /** What analytics are told of the phone's fraud check. */
    InAuthBroken: string
    /** What somebody has told about themselves on a phone that nobody knows. */
    personalDetails: PersonalDetails
    /** Only an account will do to say who they are: to register, also anew, or to find out whether they have. */
    needsAccount: 'toRegister' | 'toFindOut'
    /** Where the code goes that proves them: an `OTCCommunicationChannel`, and the number or address, mostly hidden. */
    otcDetails: { OTCChannel: number; ObfuscatedMobileNumber: string }
    /** A new member of the online bank, with the passnumber that they have just chosen. It is wiped when the phone is theirs. */
    registrationDetails: Home & { customerNumber: string; passnumber: string }
    /** How the member who was identified last can set up this phone. */
    enrolmentOptions: EnrolOptionsResponseModel
    /** They were sent a code for it. */
    enrolmentCodeSent: boolean
    /** Marketing content that waits for the page it has led to. */
    tappedPrompt: Record<string, unknown>
  }
}

interface Home {
  postcode: string | null
  addressIsOverseas: boolean
  /** A forces post address. */
  isBfpo: boolean
  dateOfBirth: Date | null
}

export interface PersonalDetails extends Home {
  firstName: string
  lastName: string
  emailAddress: string
}
