/** Shops the sample member pays by card. */
interface Merchant {
  /**
   * The name written out for people. A transaction's heading doesn't use it: `shop` takes
   * `statement` for that.
   */
  name: string
  /** How the card network writes them. */
  statement: string
  /**
   * Copied onto each transaction made for this shop. The two shops without a position say "Online"
   * here.
   */
  place: string
  /**
   * Null for the bakery, the pharmacy and the service station, which have no logo either, so
   * whatever shows a shop must cope with both missing at once.
   */
  website: string | null
  /**
   * One line with the postcode at its end. Online shops have one too, so an address doesn't mean
   * that there is a position to show on a map.
   */
  address: string
  /**
   * Text, not a number: the leading zero and the space would be lost otherwise.
   */
  phone: string
  /**
   * Latitude comes first. Some map formats, GeoJSON among them, want the longitude first, so swap
   * the two when handing them on. Null means there is no spot to show.
   */
  position: [latitude: number, longitude: number] | null
  /** A picture's address; some have none. */
  logo: string | null
}

/**
 * The keys are what `shop` in the history takes and what `Transaction.merchant` holds. Renaming or
 * removing one that a habit uses makes the history module throw as it loads, and the compiler
 * won't notice, because the type allows any string as a key. The entries call `logo` before it is
 * declared, which works only because it is a function declaration; as a `const` it would throw
 * here.
 */
export const merchants: Record<string, Merchant> = {
  grocer: {
    name: 'Marsh & Moor Grocers',
    statement: 'MARSH&MOOR 0417',
    place: 'Harling',
    website: 'https://marshandmoor.example',
    address: '4 Quay Street, Harling HL1 4QS',
    phone: '01632 960417',
    position: [52.4412, 0.9308],
    logo: logo('#3d6b35', 'M12 22c0-7 3-11 8-12-1 6-4 9-8 9m0 3c0-9-3-13-8-14 0 7 3 11 8 11'),
  },
  coffee: {
    name: 'Copperleaf Coffee',
    statement: 'COPPERLEAF COFFEE',
    place: 'Harling',
    website: 'https://copperleaf.example',
    address: '17 Fennel Street, Harling HL1 2FN',
    phone: '01632 960233',
    position: [52.4425, 0.9331],
    logo: logo('#a4522a', 'M6 9h10v6a4 4 0 0 1-4 4h-2a4 4 0 0 1-4-4zm10 1h2a2 2 0 0 1 0 5h-2M9 4v2m4-2v2'),
  },
  bakery: {
    name: 'Fennel Street Bakery',
    statement: 'FENNEL ST BAKERY',
    place: 'Harling',
    website: null,
    address: '21 Fennel Street, Harling HL1 2FN',
    phone: '01632 960118',
    position: [52.4427, 0.9335],
    logo: null,
  },
  lunch: {
    name: 'The Soup Kettle',
    statement: 'SOUP KETTLE HARLING',
    place: 'Harling',
    website: 'https://soupkettle.example',
    address: '3 Market Place, Harling HL1 1MP',
    phone: '01632 960254',
    position: [52.442, 0.9319],
    logo: logo('#c2412d', 'M4 11h16a8 8 0 0 1-16 0zm5-6v3m6-3v3'),
  },
  bus: {
    name: 'Norshire Buses',
    statement: 'NORSHIRE BUSES TAP',
    place: 'Harling',
    website: 'https://norshirebuses.example',
    address: 'Station Approach, Harling HL2 1AB',
    phone: '01632 960802',
    position: [52.4366, 0.926],
    logo: logo('#1f5fa6', 'M5 6h14v11H5zm0 5h14M8 17v2m8-2v2'),
  },
  trains: {
    name: 'Eastbrook Trains',
    statement: 'EASTBROOK TRAINS TVM',
    place: 'Harling Station',
    website: 'https://eastbrooktrains.example',
    address: 'Station Approach, Harling HL2 1AA',
    phone: '01632 960800',
    position: [52.4368, 0.9264],
    logo: logo('#5b3a86', 'M8 4h8a2 2 0 0 1 2 2v9H6V6a2 2 0 0 1 2-2zm-2 6h12M8 19l-2 2m10-2 2 2'),
  },
  pharmacy: {
    name: 'Quay Street Pharmacy',
    statement: 'QUAY ST PHARMACY',
    place: 'Harling',
    website: null,
    address: '11 Quay Street, Harling HL1 4QS',
    phone: '01632 960376',
    position: [52.4409, 0.9301],
    logo: null,
  },
  films: {
    name: 'Nightjar',
    statement: 'NIGHTJAR.EXAMPLE',
    place: 'Online',
    website: 'https://nightjar.example',
    address: '8 Mill Yard, Harling HL1 3MY',
    phone: '01632 960620',
    position: null,
    logo: logo('#23283b', 'm9 6 9 6-9 6z'),
  },
  swimming: {
    name: 'Harling Baths',
    statement: 'HARLING BATHS',
    place: 'Harling',
    website: 'https://harlingbaths.example',
    address: 'Weir Lane, Harling HL1 6WL',
    phone: '01632 960488',
    position: [52.4439, 0.9279],
    logo: logo('#12808a', 'M3 12q3-3 6 0t6 0 6 0M3 17q3-3 6 0t6 0 6 0M14 6h3'),
  },
  supper: {
    name: 'Juniper & Salt',
    statement: 'JUNIPER AND SALT',
    place: 'Harling',
    website: 'https://juniperandsalt.example',
    address: '6 Weir Lane, Harling HL1 6WL',
    phone: '01632 960571',
    position: [52.4436, 0.9283],
    logo: logo('#46603f', 'M8 4v6a2 2 0 0 0 4 0V4m-2 8v8m6-16v16m0-8h2V8q0-4-2-4'),
  },
  fuel: {
    name: 'Longacre Service Station',
    statement: 'LONGACRE SVC STN',
    place: 'Longacre',
    website: null,
    address: 'Longacre Road, Harling HL3 7LR',
    phone: '01632 960745',
    position: [52.4509, 0.9012],
    logo: null,
  },
  books: {
    name: 'The Paper Heron',
    statement: 'PAPER HERON BOOKS',
    place: 'Online',
    website: 'https://paperheron.example',
    address: '2 Mill Yard, Harling HL1 3MY',
    phone: '01632 960562',
    position: null,
    logo: logo('#8a3b5c', 'M12 7q-4-3-8-1v12q4-2 8 1 4-3 8-1V6q-4-2-8 1zm0 0v12'),
  },
  garden: {
    name: 'Tansy & Thyme Garden Centre',
    statement: 'TANSY&THYME GDN',
    place: 'Longacre',
    website: 'https://tansyandthyme.example',
    address: 'Longacre Road, Harling HL3 7LT',
    phone: '01632 960391',
    position: [52.4516, 0.8998],
    logo: logo('#b07f1a', 'M12 9a3 3 0 1 1 0 .1zM12 12v8m0-3q-5 0-5-4 5 0 5 4t5-4q0 4-5 4'),
  },
  cinema: {
    name: 'The Lantern Cinema',
    statement: 'LANTERN CINEMA',
    place: 'Harling',
    website: 'https://lanterncinema.example',
    address: '1 Market Place, Harling HL1 1MP',
    phone: '01632 960909',
    position: [52.4419, 0.9322],
    logo: logo('#7a2436', 'M8 8h8l1 10H7zm2-4h4v4h-4zm2 7v4'),
  },
}

/** White lines on a coloured ground, as a picture that brings itself. */
function logo(colour: string, lines: string): string {
  // Covers the whole 24 by 24 grid that the paths are drawn on. The colour goes into the attribute
  // as it is, so it must hold no quotation mark.
  const ground = `<rect width="24" height="24" fill="${colour}"/>`
  // `fill="none"` keeps closed shapes as outlines; without it they would be filled with black, the
  // default in SVG. The stroke is measured on the same grid: 1.6 units come to 6.4 pixels at the
  // picture's own size.
  const drawing = `<path d="${lines}" fill="none" stroke="#fff" stroke-width="1.6" stroke-linejoin="round" stroke-linecap="round"/>`
  // The ground comes before the drawing because SVG paints in order, and the later covers the
  // earlier. The `xmlns` is needed since the picture stands alone as an image and not inside a
  // page. The 24 units are shown at 96 pixels, four for each unit.
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" width="96" height="96">${ground}${drawing}</svg>`
  // The encoding is needed above all for the `#` of the colours: in an address it would begin the
  // fragment and cut the picture off there. `#3d6b35` becomes `%233d6b35`. The result can be used
  // as an image source without another request.
  return `data:image/svg+xml,${encodeURIComponent(picture)}`
}
