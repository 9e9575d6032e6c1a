// No journey opens this screen.

import { forgottenPassnumberRcaNotEnabled } from '../shared/new-passnumber'

/**
 * Only the name is given here; everything else comes from the shared builder.
 */
export const ForgottenPassnumberRcaNotEnabled = forgottenPassnumberRcaNotEnabled(
  'Quillmarsh.view.CustomerAuthorisation.Security.Login.ForgottenPassnumberRcaNotEnabled',
)
