/** Sent at login. The service answers whether the member has seen this version. */
export const TOUR_VERSION = 15
