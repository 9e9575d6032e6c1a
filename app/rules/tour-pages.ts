/*
 * Holds the content of the tour: a pool of pages, and two sets that pick from it by id for each
 * operating system. Asking for a tour yields a title and a list of ids, and the ids are then
 * looked up in the pool. The order of a set decides what the member sees, not the order of the
 * pool. The version goes along with the content, but is kept in a module of its own.
 */
import type { Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { TOUR_VERSION } from './tour-version'

/** File names below resources/images/tour/. A size that is missing takes the next smaller one. */
interface Picture {
  /**
   * The one size that must be there, since both others fall back on it in the end.
   */
  small: string
  medium?: string
  large?: string
}

export interface TourPage {
  /**
   * Has to be unique: the lookup takes the first page with the id. Id 1 is special, because its
   * title gives way to a greeting once the member's name is known.
   */
  id: number
  title: string
  /**
   * Plain text, or markup made with html where part of it is emphasised, as on page 17.
   */
  caption: Wording
  /** What the picture shows; analytics know the picture by it. */
  altText: string
  /**
   * An Android picture is given only where the two systems differ. Page 17 does so, and its
   * default is then the iOS one.
   */
  image: { defaultOS: Picture; android?: Picture }
}

/** Pages in the order they are shown, by operating system. */
export interface TourSet {
  title: string
  /**
   * Ids from the pool, in the order of showing. An id without a page is left out without an error,
   * so a typing mistake here just makes the tour shorter. The names of this field and the next are
   * also the keys by which the platform chooses its list.
   */
  android: readonly number[]
  ios: readonly number[]
}

/**
 * For pictures that come in all three sizes: 'tour_welcome' gives tour_welcome_small.png,
 * tour_welcome_medium.png and tour_welcome_large.png. A page whose picture has only the small size
 * must name that file itself, or it would point to files that aren't there.
 */
const sized = (name: string): Picture => ({
  small: `${name}_small.png`,
  medium: `${name}_medium.png`,
  large: `${name}_large.png`,
})

/**
 * Adding a page here doesn't show it yet: its id has to go into a set as well. Ids needn't follow
 * the order of the array, but changing one means changing it in the sets too.
 */
const pages: TourPage[] = [
  {
    id: 1,
    title: 'Welcome to our banking app',
    caption: 'Swipe through to see what you can do, wherever you are.',
    altText: 'Phone showing the list of accounts',
    image: { defaultOS: sized('tour_welcome') },
  },
  {
    id: 2,
    title: 'View account activity',
    caption: 'See what has gone in and out, and search for a transaction.',
    altText: 'Phone showing the transactions of a current account',
    image: { defaultOS: sized('tour_transactions') },
  },
  {
    id: 3,
    title: 'Pay or move money',
    caption: 'Pay people and bills, or move money between your accounts.',
    altText: 'Phone showing the payments screen',
    image: { defaultOS: sized('tour_payments') },
  },
  {
    id: 4,
    title: 'Open new accounts',
    caption: 'Compare our accounts and apply for the one that suits you.',
    altText: 'Phone showing the list of products',
    image: { defaultOS: sized('tour_products') },
  },
  {
    id: 5,
    title: 'Set up a Savings goal',
    caption: 'Choose what you are saving for, and follow how close you are.',
    altText: 'Phone showing the progress of a savings goal',
    image: { defaultOS: sized('tour_savingsgoals') },
  },
  {
    id: 6,
    title: 'Manage your cards',
    caption: 'See all your cards and change their settings in one place.',
    altText: 'Phone showing the list of cards',
    image: { defaultOS: { small: 'tour_managecards_small.png' } },
  },
  {
    id: 7,
    title: 'Freeze your card',
    caption: "Can't find your card? Freeze it while you look, and unfreeze it when it turns up.",
    altText: 'Phone showing a frozen card',
    image: { defaultOS: { small: 'tour_freezecard_small.png' } },
  },
  {
    id: 8,
    title: 'Replace lost or stolen cards',
    caption: 'Tell us that a card is lost or stolen, and we will send you a new one.',
    altText: 'Phone showing how to replace a card',
    image: { defaultOS: { small: 'tour_replacecard_small.png' } },
  },
  {
    id: 9,
    title: '3D Touch',
    caption: 'Press firmly on the app icon to go straight to what you need.',
    altText: 'Phone showing the shortcuts of the app icon',
    image: { defaultOS: { small: 'tour_3dtouch_small.png' } },
  },
  {
    id: 10,
    title: 'App shortcuts',
    caption: 'Hold the app icon to go straight to what you need.',
    altText: 'Phone showing the shortcuts of the app icon',
    image: { defaultOS: { small: 'tour_appshortcuts_small.png' } },
  },
  {
    id: 11,
    title: 'Do more with your credit card',
    caption: 'Transfer a balance, or ask to change your credit limit.',
    altText: 'Phone showing what can be done with a credit card',
    image: { defaultOS: sized('tour_ccservicing') },
  },
  {
    id: 12,
    title: "We've upgraded Tap Stash",
    caption: 'Move a little money into savings with a single tap.',
    altText: 'Phone showing the Tap Stash buttons of an account',
    image: { defaultOS: { small: 'tour_tapstash_quicktap_small.png' } },
  },
  {
    id: 13,
    title: 'Tap Stash now has Round-Ups',
    caption: 'Round up what you spend to the next pound, and save the difference.',
    altText: 'Phone showing the Round-Ups settings',
    image: { defaultOS: { small: 'tour_tapstash_roundups_small.png' } },
  },
  {
    id: 14,
    title: 'About the Tap Stash Upgrade',
    caption: 'Look in your settings to choose how you want to save.',
    altText: 'Phone showing the Tap Stash settings',
    image: { defaultOS: { small: 'tour_tapstash_comingsoon_small.png' } },
  },
  {
    id: 15,
    title: "See who you're paying",
    caption: 'Card payments show up in your account before they are taken.',
    altText: 'Phone showing the pending transactions of a current account',
    image: { defaultOS: sized('tour_ptdebitcard') },
  },
  {
    id: 16,
    title: 'Pending transactions for credit cards',
    caption: 'See what you have spent on your credit card before it reaches your statement.',
    altText: 'Phone showing the pending transactions of a credit card',
    image: { defaultOS: sized('tour_ptcreditcard') },
  },
  {
    id: 17,
    title: 'Easily share your account details',
    caption: html`Tap <b>Share account details</b> to send somebody what they need to pay you.`,
    altText: 'Phone showing account details ready to be shared',
    image: {
      defaultOS: { small: 'tour_sharedetails_small_ios.png' },
      android: { small: 'tour_sharedetails_small_android.png' },
    },
  },
  {
    id: 18,
    title: 'Change your payment references',
    caption: 'Change the reference of somebody you pay, without adding them again.',
    altText: 'Phone showing how to change a payment reference',
    image: { defaultOS: { small: 'tour_amendpaymentref_small.png' } },
  },
]

/**
 * The full tour has 13 pages on both systems, and they differ in one place: Android has page 10,
 * about holding the app icon, where iOS has page 9, about pressing it firmly. A change to one list
 * usually belongs in the other too.
 */
export const tour = {
  version: TOUR_VERSION,
  pages,
  whatsNewSet: { title: "What's New", android: [18], ios: [18] } as TourSet,
  fullTourSet: {
    title: 'Take a Tour',
    android: [1, 2, 3, 4, 5, 6, 7, 10, 11, 12, 13, 14, 17],
    ios: [1, 2, 3, 4, 5, 6, 7, 9, 11, 12, 13, 14, 17],
  } as TourSet,
}
