import '#resources/styles/base.css'
import './look.css'
import { followTextZoom } from '#ccl/text-zoom'
import { html } from '#screen/markup'
import { loadLetters } from './letters'
import { sections } from './sections'
import { standIns } from './stand-ins'

standIns()
followTextZoom()
await loadLetters()

/** `?only=buttons` shows one family. */
const only = new URLSearchParams(location.search).get('only')?.toLowerCase()

for (const { title, examples } of sections) {
  if (only && !title.toLowerCase().includes(only)) continue
  const section = document.createElement('section')
  section.innerHTML = html`<h1>${title}</h1>`.source
  document.body.append(section)
  for (const [caption, create] of Object.entries(examples)) {
    const example = document.createElement('div')
    example.className = 'look-example'
    example.innerHTML = html`<p class="look-caption">${caption}</p>`.source
    section.append(example)
    // Mounted only after its box is in the document, so it has a size.
    create().mount(example)
  }
}
