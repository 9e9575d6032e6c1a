/*
 * Tests a text against the shared entry patterns, taking null as empty.
 */
import { entryPatterns } from './input'

export const isEmail = (text: string | null): boolean => entryPatterns.email.test(text ?? '')
export const isNationalInsuranceNumber = (text: string | null): boolean =>
  entryPatterns.nationalInsurance.test(text ?? '')
