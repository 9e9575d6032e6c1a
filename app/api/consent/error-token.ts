import type { RedirectionResponseModel } from '#model/consent/token'
import type { Plain } from '#screen/record'
import { form, raw } from '../operation'

/** Hands the member back without a consent: 0 it has failed, 1 the member has turned away. */
export const generateErrorToken = form(
  'CustomerAuthorisation/ErrorToken/GenerateErrorToken',
  (errorCode: number) => ({ errorCode }),
  { answer: raw<Plain<RedirectionResponseModel>>(), indicator: 'Redirecting...' },
)
