import { buttons } from './buttons'
import { choices, rows } from './choices'
import { content } from './content'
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
