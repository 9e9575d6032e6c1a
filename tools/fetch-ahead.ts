import type { HtmlTagDescriptor, Plugin } from 'vite'

/**
 * Has the browser fetch, while a member logs in, what the application needs only after that. It runs when the application
 * imports it.
 */
export function fetchAhead(): Plugin {
  return {
    name: 'fetch-ahead',
    transformIndexHtml: {
      order: 'post',
      handler: (_, { bundle = {} }) =>
        Object.values(bundle).flatMap((file) => {
          if (file.type !== 'chunk' || !file.isDynamicEntry) return []
          const styles = [...(file.viteMetadata?.importedCss ?? [])]
          return [
            hint('modulepreload', 'script', file.fileName),
            ...styles.map((name) => hint('preload', 'style', name)),
          ]
        }),
    },
  }
}

function hint(rel: string, as: string, file: string): HtmlTagDescriptor {
  return {
    tag: 'link',
    attrs: { rel, as, crossorigin: true, fetchpriority: 'low', href: `./${file}` },
    injectTo: 'head',
  }
}
