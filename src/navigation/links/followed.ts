/**
 * The links from outside that were followed. For as long as the app's window is open, the phone goes on naming the one
 * that opened it, Android also one that came later.
 */
export const followed = new Set<string>();
