import { Reports } from '#analytics/reports'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'

/** What stands in the place of a page while the accounts that it is about can't be used. */
export interface Restriction {
  code: 'M466' | 'M468' | 'M469' | 'M471'
  title: string
  pageName: string
}

export function tellRestricted({ code, title, pageName }: Restriction): void {
  Reports.trackState(pageName)
  const message = getMessage(code)
  message.titlebarConfig = { ...message.titlebarConfig, title }
  showMessage(message)
}
