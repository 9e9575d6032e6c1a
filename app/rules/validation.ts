import { BABR2014Regex } from './input'

export const Validation = {
  validateEmail: (text: string | null): boolean => BABR2014Regex.email.test(text ?? ''),
  validateNiNumber: (text: string | null): boolean => BABR2014Regex.nationalInsurance.test(text ?? ''),
}
