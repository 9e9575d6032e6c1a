import url from '@fontsource-variable/figtree/files/figtree-latin-wght-normal.woff2?url'

/** The page's own rule would do without its letters when they come late. Here nothing is drawn before they are there. */
export async function loadLetters(): Promise<void> {
  document.fonts.add(await new FontFace('Figtree', `url(${url})`, { weight: '300 900' }).load())
}
