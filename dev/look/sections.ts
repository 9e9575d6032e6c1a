import { buttons } from './buttons'
import { choices, rows } from './choices'
import { content } from './content'
import { forms } from './forms'
import { icons } from './icons'
import { inputs, passnumbers } from './inputs'
import { layout } from './layout'
import { figures, lists } from './lists'
import { navigation } from './navigation'
import { overlays } from './overlays'
import { prompts } from './prompts'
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
  icons,
]
