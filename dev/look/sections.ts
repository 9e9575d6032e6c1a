import { buttons } from './buttons'
import { choices, rows } from './choices'
import { content } from './content'
import { forms } from './forms'
import { icons } from './icons'
import { inputs, passnumbers } from './inputs'
import { layout } from './layout'
import { figures, lists } from './lists'
import { longWords } from './long-words'
import { navigation } from './navigation'
import { overlays } from './overlays'
import { prompts } from './prompts'
import { accountScreens } from './screens/accounts'
import { consentScreens } from './screens/consent'
import { formScreens } from './screens/forms'
import { paymentScreens } from './screens/payments'
import { productScreens } from './screens/products'
import { settingsScreens } from './screens/settings'
import type { Section } from './section'

/** Every family in the book. */
export const sections: readonly Section[] = [
  buttons,
  inputs,
  choices,
  rows,
  forms,
  passnumbers,
  content,
  lists,
  figures,
  navigation,
  layout,
  overlays,
  prompts,
  longWords,
  icons,
  accountScreens,
  paymentScreens,
  formScreens,
  productScreens,
  consentScreens,
  settingsScreens,
]
