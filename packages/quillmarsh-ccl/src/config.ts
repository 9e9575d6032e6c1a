import { isIPhone } from '#framework/platform'

const website = 'https://www.quillmarsh.example'
const onlineBank = 'https://onlinebanking.quillmarsh.example'

/** The application's name, and the society's pages that open in the phone's browser. */
export const Config = {
  App: {
    /** Travels with every request. */
    name: 'Tallyport',
    /** How the numbers of the society's own credit cards begin. */
    CreditCardPrefixes: ['400010', '400011', '400012', '510010', '510011', '510012'],
    Url: {
      ServiceAvailability: `${website}/service-status`,
      InternetBanking: `${onlineBank}/login`,
      InternetBankingRegistration: `${onlineBank}/register`,
      InternetBankingSelfRegistration: `${onlineBank}/register/account-type`,
      OrderCardReader: `${onlineBank}/AccountAdministration/OrderCardReaderUnauthenticated`,
      /** How much can be sent, and how long it takes. */
      PaymentLimits: `${website}/help/payments/transfer-limits-and-timescales`,
      ScamProtection: `${website}/help/fraud/scam-protection/`,
      Branches: `${website}/branches/`,
      Accessibility: `${website}/help/accessibility/`,
      ChangeNameTitleOrGender: `${website}/help/change-name-title-or-gender`,
      IsaTransferIn: `${website}/savings/help/transfer-isa/#if-you-already-have-a-cash-isa`,
      StoppedCards: `${website}/help/lost-stolen-damaged-cards`,
      /** Where ISAs are opened with the money of others. */
      OneYearFixedIsa: `${website}/savings/isas/1-year-fixed/transfer`,
      MonthlyIncomeIsa: `${website}/savings/isas/monthly-income/transfer`,
      FixedIsa: `${website}/savings/isas/fixed/transfer`,
      InstantAccessIsa: `${website}/savings/isas/instant-access/transfer`,
      SavingsRates: `${website}/savings/rates`,
      QuillmarshHomepage: `${website}/`,
      /** Where a provider's consent link has to lead. Without the slash at its end, a look-alike host would do. */
      AuthUiWebroot: 'https://authorise.quillmarsh.example/' satisfies `${string}/`,
      /** The application's own page in the phone's store. */
      get AppStore() {
        return isIPhone()
          ? 'https://apps.apple.com/gb/app/tallyport'
          : 'https://play.google.com/store/apps/details?id=example.quillmarsh.tallyport'
      },
    },
  },
}
