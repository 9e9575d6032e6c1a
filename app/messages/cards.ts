/*
 * Supplies the card messages as a function that the catalogue calls whenever it is put together.
 * Entries that need the caller's callback are functions themselves.
 */
import { button, cancel, ok, retracking } from './buttons'
import { type Callback, route } from './effects'
import { Business, err01, pop01, pop02, System } from './entry'
import { orangeInfo, titlebar } from './looks'

export const cardMessages = () => ({
  M418: err01(
    Business,
    'BAMSG0722',
    'BAMSG0723',
    button('Go to Manage cards', route('cardlist')),
    orangeInfo,
    titlebar(
      'Report lost or stolen',
      { titleText: 'Close', screenReaderText: 'Close', callback: route('cardlist') },
      'Report lost or stolen',
    ),
  ),
  M453: (closed: Callback) =>
    pop02(
      System,
      'BAMSG0602',
      'BAMSG0603',
      retracking(button('Close', closed)),
      button('Contact us', route('lostandstolencards')),
    ),
  // Cancel has no callback, so build sets dismissedAs to the secondary button: dismissing the
  // dialog doesn't count as confirming the freeze.
  M461: (confirmed: Callback) =>
    pop02(System, 'BAMSG0605', 'BAMSG0606', button('Confirm', confirmed, 'Confirm to freeze the card.'), cancel),
  M462: pop01(System, 'BAMSG0607', 'BAMSG0608', ok),
  M465: pop01(System, 'BAMSG0612', 'BAMSG0613', ok),
})
