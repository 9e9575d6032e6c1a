import { Accounts } from '#api/accounts/accounts'
import { whileHere } from '#framework/visit'
import { openUrlInNewWindow } from '#shell/links'

/** Opens the website where members look after their mortgage. The address signs them on, so it is never told to anybody. */
export async function openMortgagePages(): Promise<void> {
  const { data: address } = await whileHere(Accounts.getMortgageServicingHubUrl())
  if (!/^https?:\/\//i.test(address ?? '')) throw new Error('Invalid url specified')
  openUrlInNewWindow(address)
}
