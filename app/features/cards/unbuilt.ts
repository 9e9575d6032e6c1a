// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'cardlist',
  'loststolencards',
  'requestBalanceTransfer',
  'balanceTransferPreConfirm',
  'balanceTransferConfirmation',
  'balanceTransferFailure',
  'Accounts.CardListController',
  'Accounts.LostStolenCardsController',
  'Accounts.CreditCardServicingController',
]
