import drawings from '#resources/icons.json'
import { Markup } from '#screen/markup'
import './icons.css'

export type IconName = keyof typeof drawings

/** An icon with a state: "lock" stands for "lock_on" and "lock_off". */
export type IconPair = IconName extends infer Name ? (Name extends `${infer Stem}_on` ? Stem : never) : never

/** What the style sheet has a colour for. */
export type IconColour =
  'red-1' | 'orange-1' | 'green-1' | 'blue-2' | 'grey-4' | 'positive-positive' | 'black' | 'white'

/** Names also come from texts and records: one without a drawing counts as no icon. */
export function hasIcon(name: string | null | undefined): name is IconName {
  return Boolean(name) && Object.hasOwn(drawings, name!)
}

/** Adds drawings that come with the society's texts, under names of their own. */
export function addIcons(more: Readonly<Record<string, string>>): void {
  Object.assign(drawings, more)
}

/** The drawing of an icon, with classes of its own if asked for. Screen readers pass over it. */
export function getIconWithClass(name: IconName | null, classes: string | readonly string[] = ''): Markup {
  if (!hasIcon(name)) return new Markup('')
  const own = [classes].flat().join(' ')
  return new Markup(own ? drawings[name].replace('class="', `class="${own} `) : drawings[name])
}
