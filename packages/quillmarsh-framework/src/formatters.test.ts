/*
 * Checks the formatters through the record that bindings look them up in, so that a row proves the
 * name as well as the result. Plain cases stand in tables of name, arguments and expected text,
 * and one loop turns each row into a test. A sweep then calls every registered formatter with
 * null. What a row can't express, such as a fixed clock, a content bundle, session state or values
 * inside markup, has a test of its own; the clock, the bundle and the session are put back
 * afterwards.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { Markup, trustedMarkup } from '#screen/markup'
import { CMS } from './cms'
import { formatters } from './formatters'
import { formatString } from './formatters/texts'
import { session } from './session'

/**
 * The arguments are spread into the call, so their positions matter; the result is compared as
 * text, even where the formatter returns markup.
 */
type Case = [formatter: string, args: unknown[], result: string]

/**
 * Months count from 0, so this is 5 March 2024 at 14:07 local time. Day, month and minutes below
 * 10 show which formats pad with a zero.
 */
const afternoon = new Date(2024, 2, 5, 14, 7)
/**
 * 11 November 2024 at 00:00, for the twelve-hour clock's 12am and for the ordinal 11th, which
 * doesn't follow 1st.
 */
const midnight = new Date(2024, 10, 11)

/**
 * Rounding works on the stored number: 0.125 is an exact tie and goes up to 0.13, while 1.005 is
 * held slightly below its written value and gives 1.00. A negative that rounds to zero loses its
 * sign. The second argument drops the pence of whole pounds only, so 1234 becomes £1,234 but
 * 1234.5 keeps .50. With the third set, a personal loan's 250 gets a minus and a mortgage's
 * doesn't. Empty text is zero to amount, but unavailable to amountIfAvailable.
 */
const amounts: Case[] = [
  ['amount', [1234567.891], '£1,234,567.89'],
  ['amount', [-1234.5], '- £1,234.50'],
  ['amount', [0.125], '£0.13'],
  ['amount', [1.005], '£1.00'],
  ['amount', [-0.004], '£0.00'],
  ['amount', [' 12.5 '], '£12.50'],
  ['amount', ['abc'], ''],
  ['amount', [''], '£0.00'],
  ['amount', [1234, true], '£1,234'],
  ['amount', [1234.5, true], '£1,234.50'],
  ['amount', [250, false, true, 'PersonalLoan'], '- £250.00'],
  ['amount', [250, false, true, 'Mortgage'], '£250.00'],
  ['amount', [1234.5, false, false, null, true], '£1234.50'],
  ['rawAmount', [1234.5], '1234.50'],
  ['rawAmount', [-3, true], '-3'],
  ['rawAmount', ['abc'], 'abc'],
  ['getPositiveAmount', [0], '£0.00'],
  ['getPositiveAmount', [-1], ''],
  ['getNegativeAmount', [0], '£0.00'],
  ['getNegativeAmount', [-1200], '£1,200.00'],
  ['getNegativeAmount', [1], ''],
  ['loanAmount', [1000], ' - £1,000.00'],
  ['loanAmount', [-1000], '£1,000.00'],
  ['loanAmount', [0], ' - £0.00'],
  ['amountIfAvailable', [null], 'Not Available'],
  ['amountIfAvailable', [''], 'Not Available'],
  ['amountIfAvailable', [0], '£0.00'],
  ['amountIfAvailable', [5, true, true, 'PersonalLoan'], '- £5'],
  ['amountIfAvailableElseNA', [null], 'N/A'],
  ['amountIfAvailableElseNA', [5, true], '£5'],
  ['amountRange', [0, 1000], '£0.00 - £1,000.00'],
  ['amountRange', [1000, null], '£1,000.00 + '],
  ['signAmount', [-12.5], '-12.50'],
]

/**
 * The type of a zero matters: accessibleAmount speaks the number 0 in words but gives £0.00 for
 * the text '0', whereas accessibleAvailableBalance uses words for the text too. Debt is told in
 * words instead of a minus, except in the available balance and the signed amount. A transaction
 * of 0 counts as paid out.
 */
const spokenAmounts: Case[] = [
  ['accessibleAmount', [12.5], '£12.50'],
  ['accessibleAmount', [-1234.5], '£1,234.50 in debit'],
  ['accessibleAmount', [0], 'zero pounds and zero pence'],
  ['accessibleAmount', ['0'], '£0.00'],
  ['accessibleAmount', [250, true, 'PersonalLoan'], '£250.00 in debit'],
  ['accessibleBalance', [-5], 'Current balance of £5.00 in debit'],
  ['accessibleBalanceIfAvailable', [null], 'Not Available'],
  ['accessibleBalanceIfAvailable', [0], 'Current balance of zero pounds and zero pence'],
  ['accessibleAvailableBalance', ['0'], 'Available balance of zero pounds and zero pence.'],
  ['accessibleAvailableBalance', [-12.5], 'Available balance of - £12.50.'],
  ['accessibleOverdraftLimit', [0], 'Overdraft limit of zero pounds and zero pence.'],
  ['accessibleOverdraftLimit', [100], 'Overdraft limit of £100.00'],
  ['accessibleCreditLimit', [2500], 'Credit limit of £2,500.00'],
  ['accessibleTransactionAmount', [-12], '£12 paid out'],
  ['accessibleTransactionAmount', [0], '£0 paid out'],
  ['accessibleTransactionAmount', [12.5], '£12.50 paid in'],
  ['accessibleRunningBalance', [-20], '£20 overdrawn'],
  ['accessibleRunningBalance', [20.5], '£20.50'],
  ['accessibleRunningBalance', [0], 'zero pounds and zero pence'],
  ['accessiblePaymentPrefix', [-1], ' to '],
  ['accessiblePaymentPrefix', [1], ' from '],
  ['accessiblePaymentAmount', [null], 'Please enter an amount'],
  ['accessiblePaymentAmount', [5], '£5.00'],
  ['accessibleSignAmount', [-12.5], '- 1 2 point 5 0'],
  ['accessibleAmountRange', [0, 1000], 'from 0 to 1000'],
  ['accessibleAmountRange', [1000, null], 'from 1000 + '],
]

/**
 * Years and months come from dividing by 12: 18 is 1y 6m, and 198 is 16 years 6 months. An even 24
 * gives a bare 2 without a unit. Only the number 1 gets the singular month; the text '1' gets the
 * plural. Decimals are spoken digit by digit, so 0.05 ends in "0 5", and the last zero of 1.50 is
 * dropped.
 */
const percentagesAndPeriods: Case[] = [
  ['rawPercentage', [19.9, 2], '19.9%'],
  ['rawPercentage', [10, 2], '10%'],
  ['rawPercentage', [10, 0], '10%'],
  ['rawPercentage', [2.125, 2], '2.13%'],
  ['percentage', [19.9], '19.90%'],
  ['productPercentage', ['3'], '3.00%'],
  ['interestRate', [1.5, 1.5], '1.50%'],
  ['interestRate', [1.5, 3], '1.50% to 3.00%'],
  ['interestRate', [1.5, null], '1.50%'],
  ['accessiblePercentage', ['1.50'], '1 point 5 percent'],
  ['accessiblePercentage', [0.05], '0 point 0 5 percent'],
  ['accessiblePercentage', [10], '10 percent'],
  ['monthsInYears', [18], '1y 6m'],
  ['monthsInYears', [5], '0y 5m'],
  ['monthsInYears', [24], '2'],
  ['accessibleMonthsInYears', [13], '1 years 1 month'],
  ['accessibleMonthsInYears', [198], '16 years 6 months'],
  ['accessibleMonthsInYears', [12], '1 years'],
  ['months', [1], '1 month'],
  ['months', ['1'], '1 months'],
  ['months', ['n/a'], 'n/a'],
]

/**
 * The language reads a date without a time as UTC and one with a time as local, yet both July
 * texts must give the 1st. The ordinals cover 5th, 11th, 22nd and 31st. Spoken times leave out the
 * zero of 14:07 and the minutes of a full hour, which leaves two spaces in "12  AM".
 */
const dates: Case[] = [
  ['date', [afternoon], '5 March 2024'],
  ['date', ['2024-07-01'], '1 July 2024'],
  ['date', ['2024-07-01T00:00:00', 'd/m/Y'], '01/07/2024'],
  ['date', ['soon'], ''],
  ['dateAtTime', [afternoon], '05/03/24 at 14:07'],
  ['timeTwelveHours', [afternoon], '2:07pm'],
  ['timeTwelveHours', [midnight], '12:00am'],
  ['timeAtDate', [afternoon], '14:07 05/03/2024'],
  ['shortDate', [afternoon], '05/03/24'],
  ['dateTextMonthFullYear', [afternoon], '5 March 2024'],
  ['shortDateWithFullYear', [afternoon], '05/03/2024'],
  ['shortDateAndMonth', [afternoon], '05 Mar'],
  ['shortMonthAndYear', [afternoon], '03/24'],
  ['timeOnFullDate', [afternoon], '2:07pm on 5 March 2024'],
  ['accessibleDate', [afternoon], '5th March 2024'],
  ['accessibleDate', [midnight], '11th November 2024'],
  ['accessibleDate', ['2024-01-22'], '22nd January 2024'],
  ['accessibleDate', ['2024-01-31', 'jS F'], '31st January'],
  ['accessibleDateAtTime', [afternoon], '5th March 2024 at 2 7 PM'],
  ['accessibleTime', [new Date(2024, 0, 1, 12, 5)], '12 5 PM'],
  ['accessibleTime', [midnight], '12  AM'],
  ['accessibleExpiryDate', ['2026-03-31'], 'Expires on March 2026'],
]

/**
 * A group that isn't listed keeps its own spelling as a heading but turns to lower case as a
 * colour. The account type joins the colour only for current accounts, so a tracker mortgage stays
 * plain credit. The row with an image tag shows that what follows the digits is escaped.
 */
const accounts: Case[] = [
  ['accountNumber', ['****1234'], '****<span>1234</span>'],
  ['accountNumber', ['AB12'], '<span></span>AB12'],
  ['accountNumber', ['12<img src=x>'], '<span>12</span>&lt;img src=x&gt;'],
  ['accountNumberWithoutOblique', ['123456/12345678/1'], '123456 12345678/1'],
  ['accountGroupType', ['CURRENTACCOUNT'], 'Current Accounts'],
  ['accountGroupType', ['Isa'], 'Isa'],
  ['accountAccentColor', ['CurrentAccount'], 'current'],
  ['accountAccentColor', ['CurrentAccount', 'FlexPlus'], 'current flexplus'],
  ['accountAccentColor', ['Mortgage', 'Tracker'], 'credit'],
  ['accountAccentColor', ['Isa'], 'isa'],
  ['payeeType', ['DirectDebit'], 'Direct Debit'],
  ['payeeType', ['Single'], 'Single'],
  ['paymentFrequency', [0], 'Month'],
  ['paymentFrequency', [6], '28 Days (4 weeks)'],
  ['paymentFrequency', [7], ''],
  ['ofEachMonth', ['1st'], '1st of each month'],
  ['paymentDatePrefix', ['Regular', true], 'Was due:'],
  ['paymentDatePrefix', ['Regular', false], 'Next:'],
  ['paymentDatePrefix', ['other'], ''],
]

/**
 * Four leading stars are read as "ending", and stars beyond those are spelled out: six of them
 * leave "* *" before the digits. Stars in the middle, as in 12**5678, bring no such wording. A
 * slash parts sort code from account number. In accessibleID only the whole word ID is spaced, so
 * IDs stays.
 */
const identifiers: Case[] = [
  ['removePrecedingZeros', ['0012030'], '12030'],
  ['whitespaceSeparator', [12], '1 2'],
  ['whitespaceSeparator', [0], ''],
  ['whitespaceNumberSeparator', ['AB12C3'], 'AB1 2 C3 '],
  ['accessibleSortCodeOnly', ['123456'], ' Sort code 1 2 3 4 5 6'],
  ['accessibleAccountNumberOnly', ['1234'], 'Account number 1 2 3 4'],
  ['accessibleAccountNumber', ['123456/12345678'], ' Sort code 1 2 3 4 5 6 Account number 1 2 3 4 5 6 7 8'],
  ['accessibleAccountNumber', ['12345678'], ' Account number 1 2 3 4 5 6 7 8'],
  ['accessibleAccountNumber', ['****5678'], ' Account ending 5 6 7 8'],
  ['accessibleAccountNumber', ['******5678'], ' Account ending * * 5 6 7 8'],
  ['accessibleAccountNumber', ['12**5678'], '1 2 * * 5 6 7 8'],
  ['accessibleCardNumberOnly', [' ****5678'], ' Card number ending 5 6 7 8'],
  ['accessibleReferenceNumber', ['A12'], 'Reference: A1 2 '],
  ['accessibleReferenceNumberField', ['A12'], 'A1 2 . '],
  ['accessiblePhoneNumber', ['03001234567'], '0 3 0 0 1 2 3 4 5 6 7'],
  ['accessiblePhoneNumber', ['Tel0800 11'], 'Tel 0 8 0 0 1 1'],
  ['accessibleNiNo', ['AB123456C'], 'A B 1 2 3 4 5 6 C'],
  ['accessibleID', ['Touch ID, IDs and ID'], 'Touch I D, IDs and I D'],
]

/**
 * Shared by the exitAndLaunch rows; the second argument decides what follows it, a browser window,
 * a call or nothing more.
 */
const exit = 'This will take you out of the Quillmarsh app'

/**
 * Address lines are escaped one by one before the breaks join them, and null or blank lines are
 * skipped. With true, noHtmlTags puts a space for each tag, hence the two spaces after Hi.
 * accessibleDynamicValue rewords a text only when the whole of it is one value, so a range of
 * rates stays as it is. accessibleString adds pence to £250 but leaves £1 million, £2m and £1.255
 * alone, and spells digits after "ending" for 1234 but not for "ending 5 April".
 */
const textsAndLinks: Case[] = [
  ['multilineAddress', ['1 High St, Town'], '1 High St<br> Town'],
  ['multilineAddress', [['<b>1</b>', 'Town']], '&lt;b&gt;1&lt;/b&gt;<br>Town'],
  ['multilineAddress', [['1 High St', null, ' ', 'Town']], '1 High St<br>Town'],
  ['multilineAddress', [[]], ''],
  ['noHtmlTags', ['<b class="x">Hi</b> there', true], ' Hi  there'],
  ['noHtmlTags', ['<b>Hi</b> there<br />'], 'Hi there'],
  ['noHtmlTags', ['5 < 6 > 4'], '5 < 6 > 4'],
  ['noHtmlTags', [trustedMarkup('Terms <i>&amp;</i> conditions')], 'Terms & conditions'],
  ['noStars', ['**12'], '*12'],
  ['noHtmlTagsOrStars', ['<b>*12</b>'], '12'],
  ['onOff', [true], 'On'],
  ['yesNo', [false], 'No'],
  ['numbersToWords', [0], 'zero'],
  ['numbersToWords', [10], ''],
  ['notEndingWithAccount', ['Basic Account'], 'Basic '],
  ['notEndingWithAccount', ['Accounts'], 'Accounts'],
  ['accessibleDynamicValue', ['12.5%'], '12 point 5 percent'],
  ['accessibleDynamicValue', ['1.50% to 3.00%'], '1.50% to 3.00%'],
  ['accessibleDynamicValue', ['£1,234.50'], '£1,234.50'],
  ['accessibleDynamicValue', ['- £12.00'], '£12.00 in debit'],
  ['accessibleDynamicValue', ['£5 for 3 months'], '£5 for 3 months'],
  ['accessibleDynamicValue', ['05/03/2024'], '5th March 2024'],
  ['accessibleDynamicValue', ['Saver 3'], 'Saver 3'],
  ['accessibleDynamicValue', [12], '12'],
  [
    'accessibleString',
    ['Payment of £1,250.00<br>to <b>card</b> ending 1234'],
    'Payment of £1,250.00. to  card  ending 1 2 3 4',
  ],
  [
    'accessibleString',
    ['We sent £250 3 days ago, £1,000, 2 of £5.5.'],
    'We sent £250.00 3 days ago, £1,000.00, 2 of £5.50.',
  ],
  ['accessibleString', ['Up to £1 million, £2m, £1.255 or $5'], 'Up to £1 million, £2m, £1.255 or $5'],
  ['accessibleString', ['pending 3, ending 5 April'], 'pending 3, ending 5 April'],
  ['accessibleString', ['with the card ending in 4821'], 'with the card ending in 4 8 2 1'],
  ['exitAndLaunch', ['Visit us', 'link'], `Visit us. ${exit} and launch a new browser window. `],
  ['exitAndLaunch', ['ISA', 'product'], `View our ISA products.  ${exit} and launch a new browser window. `],
  ['exitAndLaunch', ['0300', 'call', 'From abroad'], `From abroad, 0 3 0 0. ${exit} and make a call. `],
  ['exitAndLaunch', ['Leave'], `Leave. ${exit}. `],
]

/**
 * The names of the tables become the first part of the test titles.
 */
const tables = { amounts, spokenAmounts, percentagesAndPeriods, dates, accounts, identifiers, textsAndLinks }

for (const [subject, cases] of Object.entries(tables)) {
  test.each(cases)(`${subject}: %s of %j`, (formatter, args, result) => {
    // String makes plain texts and markup comparable.
    expect(String(formatters[formatter]!(...(args as [unknown])))).toBe(result)
  })
}

// The names come from the record itself, so a formatter added to one of its modules is covered
// without a row here. Arguments after the first are left out and must not show up as undefined
// either.
test.each(Object.keys(formatters))('%s of an absent value says nothing of null', (formatter) => {
  expect(String(formatters[formatter]!(null))).not.toMatch(/null|undefined|NaN|Invalid/)
})

// Runs after a failed test too, so neither the frozen clock nor the bundle on the shared CMS
// object reaches the next one.
afterEach(() => {
  vi.useRealTimers()
  delete CMS.SecureAuthBundles
})

test('names the days around midnight by the calendar', () => {
  // Ten minutes before midnight, local time. Only Date is faked, so timers go on running. Where
  // clocks follow UK time, the next day has just 23 hours, which would mislead a count of hours.
  vi.useFakeTimers({ now: new Date(2026, 2, 28, 23, 50), toFake: ['Date'] })
  // The first two lie a minute apart but on different days, and the last begins little more than a
  // day from now, yet is no longer Tomorrow.
  const names = ['2026-03-27T23:59:00', '2026-03-28T00:00:00', '2026-03-29T23:59:00', '2026-03-30']
  expect(names.map((day) => formatters.dateOrToday!(day, 'd/m'))).toEqual(['27/03', 'Today', 'Tomorrow', '30/03'])
  expect(names.map((day) => formatters.accessibleDateOrToday!(day)).slice(2)).toEqual(['Tomorrow', '30th March 2026'])
})

test('fills places in one pass and escapes values only in markup', () => {
  // A value that looks like a place, here {1}, isn't filled again, and a place without a value
  // stays as written.
  expect(formatString('Pay {0} to {1}{1}, {2}', ['{1}', '<Bob>'])).toBe('Pay {1} to <Bob><Bob>, {2}')
  expect(formatString('Pay {0}.', [null])).toBe('Pay .')
  // Among several sentences, the one whose value is null goes altogether; the single sentence
  // above merely loses the value.
  expect(formatString('The name is close. It is {0}. Is it {1}?', [null, 'Bob'])).toBe('The name is close. Is it Bob?')
  // A template that is markup escapes what is put in and gives markup back; the plain template
  // above left <Bob> as it was.
  const filled = formatString(trustedMarkup('Pay <b>{0}</b>'), ['<Bob>'])
  expect(filled).toBeInstanceOf(Markup)
  expect(filled.source).toBe('Pay <b>&lt;Bob&gt;</b>')
})

test('labels telephone links without running what else the markup holds', () => {
  const ran = vi.fn()
  // An inline handler looks its names up on the window, so the spy has to be there for the image's
  // onerror to find it.
  Object.assign(window, { ran })
  // The second address holds the letters "tel" inside its host name, so a search for them alone
  // would label the wrong link.
  const markup =
    '<img src="x:" onerror="ran()"><a href="tel:03001234567">us</a><a href="https://hotel.example/">them</a>'
  const labelled = String(formatters.accessibleTelLinks!(trustedMarkup(markup)))
  // The visible text is hidden from screen readers, and a second span carries the number digit by
  // digit for them.
  expect(labelled).toContain('<span class="ccl-shown" aria-hidden="true">us</span>')
  expect(labelled).toContain('<span class="ccl-spoken">0 3 0 0 1 2 3 4 5 6 7</span></a>')
  expect(labelled).toContain('<a href="https://hotel.example/">them</a>')
  expect(ran).not.toHaveBeenCalled()
})

test('takes the style of an expired message from the content bundle', () => {
  // No bundle has been set at this point; that gives an empty style, just as a type the bundle
  // lacks does below.
  expect(formatters.expiredMessageStyle!('Payment')).toBe('')
  CMS.SecureAuthBundles = { Payment: { ExpiredMessageStyle: 'warning' } }
  expect(['Payment', 'Other'].map((type) => formatters.expiredMessageStyle!(type))).toEqual(['warning', ''])
})

test('tells how far a savings goal is', () => {
  const say = formatters.accessibleSavingsGoalProgressBarText!
  const progress = 'Your savings goal of £500.00, has a current balance of £100.00'
  expect(say(false, 500, 120, 100, false)).toBe(`${progress}. Today's target is £120.00.`)
  // With the fifth argument true, the sentence on today's target is left out, along with the full
  // stop before it.
  expect(say(false, 500, 120, 100, true)).toBe(progress)
  expect(say(true, 500, 120, 500, false)).toBe('You have already hit your goal of £500.00.')
  // A false sixth argument, which the other calls leave out, keeps the sums out of the text.
  expect(say(true, 500, 120, 500, false, false)).toBe('You have a savings goal for this account')
  // The session is shared and afterEach doesn't reset it, so the flag is switched back below.
  session.setStandInProcessActivated(true)
  expect(say(true, 500, 120, 500, false)).toBe('')
  session.setStandInProcessActivated(false)
})
