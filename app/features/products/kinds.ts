interface Kind {
  title: string
  /** What stands above its products. */
  intro: string
}

interface SavingsKind extends Kind {
  /** The line below its name. */
  scope: string
}

/** The kinds of savings, by the names that routes and the service have for them. */
export const savingsKinds = {
  InstantAccess: { title: 'Instant access', scope: 'BACT0266', intro: 'BACT0270' },
  LimitedAccess: { title: 'Limited access', scope: 'BACT0267', intro: 'BACT0271' },
  CashIsa: { title: 'Cash ISAs', scope: 'BACT0268', intro: 'BACT0272' },
  FixedTerm: { title: 'Fixed term', scope: 'BACT0269', intro: 'BACT0273' },
} satisfies Record<string, SavingsKind>

export const otherKinds = {
  CurrentAccount: { title: 'Current Accounts', intro: 'BACT0309' },
  CreditCard: { title: 'Credit Cards', intro: 'BACT0310' },
  PersonalLoan: { title: 'Personal Loans', intro: 'BACT0311' },
} satisfies Record<string, Kind>

/** Their names come from routes, so they can be any text. */
export function kindIn(kinds: Record<string, Kind>, name: string): Kind {
  const kind = Object.hasOwn(kinds, name) && kinds[name]
  if (!kind) throw new Error(`Product type not found: ${name}`)
  return kind
}
