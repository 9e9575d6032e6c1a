import { form, noFields } from '../operation'

/** The end of the server's session, and what keeps it open. The consent service has the same three. */
export const Logout = {
  logout: form('Security/Logout/Logout', noFields, { indicator: false }),
  logoutViaTimeout: form('Security/Logout/LogoutViaTimeout', noFields, { indicator: false }),
  extendSession: form('Security/Logout/ExtendSession', noFields, { indicator: false }),
}
