/*
 * Names the shared screen for members who can't use a card reader.
 */
import { forgottenPassnumberRcaNotEnabled } from '../shared/new-passnumber'

export const ForgottenPassnumberRcaNotEnabled = forgottenPassnumberRcaNotEnabled(
  'Quillmarsh.view.Security.Login.ForgottenPassnumberRcaNotEnabled',
)
