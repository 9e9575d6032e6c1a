/** The texts of the screens on which a member gives another provider a consent. */
export const consentScreens: Record<string, string> = {
  CACT0032: '{0} may not get this payment until tomorrow, because it is past the time for sending it today.',
  CACT0035: 'It may arrive tomorrow',
  CACT0059: "Some of your accounts aren't shown, because we couldn't load them.",
  CACT0060: "Your current account's balance may be out of date.",
  CACT0061: "Your credit card's balance may be out of date.",
  CACT0062: "We couldn't load your current account's balance.",
  CACT0063: "We couldn't load some of your balances.",
  CACT0112: 'This is more than you have available.',
  CACT0171: 'month',
  CACT0198: '{0} can see your accounts until {1}.',
  CACT0199: '{0} can see your accounts for the next hour.',
  CACT0200: '{0} can see your accounts for the next {1} hours.',
  CACT0201: '{0} can see your accounts until you tell us to stop.',
  CACT0217: 'No fee',
  CACT0221: 'months',
}
