import { Html } from '#ccl/component/content/html'
import { type Said, say } from '#framework/cms'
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
    ...(tag === 'div' && { cls: 'ccl-text-body-small' }),
    binder: { html: `{texts.${name}}`, hidden: `{!texts.${name}}` },
  })
