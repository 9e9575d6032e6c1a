/** Shops the sample member pays by card. `statement` is how the card network writes them. */
interface Merchant {
  name: string
  statement: string
  place: string
  website: string | null
  address: string
  phone: string
  position: [latitude: number, longitude: number] | null
}

export const merchants: Record<string, Merchant> = {
  grocer: {
    name: 'Marsh & Moor Grocers',
    statement: 'MARSH&MOOR 0417',
    place: 'Harling',
    website: 'https://marshandmoor.example',
    address: '4 Quay Street, Harling HL1 4QS',
    phone: '01632 960417',
    position: [52.4412, 0.9308],
  },
  coffee: {
    name: 'Copperleaf Coffee',
    statement: 'COPPERLEAF COFFEE',
    place: 'Harling',
    website: 'https://copperleaf.example',
    address: '17 Fennel Street, Harling HL1 2FN',
    phone: '01632 960233',
    position: [52.4425, 0.9331],
  },
  bakery: {
    name: 'Fennel Street Bakery',
    statement: 'FENNEL ST BAKERY',
    place: 'Harling',
    website: null,
    address: '21 Fennel Street, Harling HL1 2FN',
    phone: '01632 960118',
    position: [52.4427, 0.9335],
  },
  trains: {
    name: 'Eastbrook Trains',
    statement: 'EASTBROOK TRAINS TVM',
    place: 'Harling Station',
    website: 'https://eastbrooktrains.example',
    address: 'Station Approach, Harling HL2 1AA',
    phone: '01632 960800',
    position: [52.4368, 0.9264],
  },
  fuel: {
    name: 'Longacre Service Station',
    statement: 'LONGACRE SVC STN',
    place: 'Longacre',
    website: null,
    address: 'Longacre Road, Harling HL3 7LR',
    phone: '01632 960745',
    position: [52.4509, 0.9012],
  },
  books: {
    name: 'The Paper Heron',
    statement: 'PAPER HERON BOOKS',
    place: 'Online',
    website: 'https://paperheron.example',
    address: '2 Mill Yard, Harling HL1 3MY',
    phone: '01632 960562',
    position: null,
  },
  garden: {
    name: 'Tansy & Thyme Garden Centre',
    statement: 'TANSY&THYME GDN',
    place: 'Longacre',
    website: 'https://tansyandthyme.example',
    address: 'Longacre Road, Harling HL3 7LT',
    phone: '01632 960391',
    position: [52.4516, 0.8998],
  },
  cinema: {
    name: 'The Lantern Cinema',
    statement: 'LANTERN CINEMA',
    place: 'Harling',
    website: 'https://lanterncinema.example',
    address: '1 Market Place, Harling HL1 1MP',
    phone: '01632 960909',
    position: [52.4419, 0.9322],
  },
}
