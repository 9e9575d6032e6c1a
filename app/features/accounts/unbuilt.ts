// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'interesthistory',
  'interestandtax',
  'isatransferin',
  'Accounts.InterestRateHistoryController',
  'Accounts.InterestTaxPaidController',
  'Accounts.IsaTransferInController',
]
