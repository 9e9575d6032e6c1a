import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { Page } from '#ccl/component/layout/page'
import { type Said, say } from '#framework/cms'
import type { Component } from '#screen/component'
import type { Wording } from '#screen/fields'

/** What a screen's own texts say, by their names. Its model keeps them as `texts`, so that they follow what they read. */
export const sayAll = <V, Name extends string>(texts: Readonly<Record<Name, Said<V>>>, values: V) =>
  Object.fromEntries(Object.entries<Said<V>>(texts).map(([name, text]) => [name, say(text, values)])) as Record<
    Name,
    Wording | null
  >

/** One of them on the screen, while it says something. */
export const line = (name: string, tag: 'h1' | 'h2' | 'div' = 'div') =>
  Html.create({
    tag,
    ...(tag === 'div' && { cls: 'ccl-text-body-small ccl-cms' }),
    binder: { html: `{texts.${name}}`, hidden: `{!texts.${name}}` },
  })

/** What the journeys' pages have in common: a heading, an introduction, and at the foot the buttons that lead on. */
export const page = (items: readonly Component[], ...actions: Component[]): Component[] => [
  Page.create({ items: [line('heading', 'h1'), line('intro'), ...items, Actions.create({ items: actions })] }),
]
