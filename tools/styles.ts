import type { Plugin } from 'vite'

/** The letters of every screen. */
const LETTERS = 'figtree-latin-wght-normal'

/**
 * Puts the styles of the packages into a layer below the screens' own, which hold whatever the order in which both load,
 * and has the browser fetch the letters before it knows that it needs them.
 */
export function styles(): Plugin {
  return {
    name: 'styles',
    enforce: 'pre',
    transform: (code, id) =>
      /\/packages\/.*\.css$/.test(id) ? `@layer base, library;\n@layer library {\n${code}}\n` : null,
    transformIndexHtml: {
      order: 'post',
      handler(_, { bundle }) {
        const built = Object.keys(bundle ?? {}).find((file) => file.includes(LETTERS))
        const href = built ? `./${built}` : `/node_modules/@fontsource-variable/figtree/files/${LETTERS}.woff2`
        return [{ tag: 'link', attrs: { rel: 'preload', as: 'font', crossorigin: true, href }, injectTo: 'head' }]
      },
    },
  }
}
