/** How far the phone's clock is ahead of the site's, in milliseconds. */
let lead = 0;

/** Servers of one site may differ by as much, and two messages must keep their order. */
const TOLERANCE = 5000;

/** The time by the site's clock, for whatever is compared with its dates. The phone's own clock may be wrong. */
export const siteNow = () => Date.now() - lead;

/**
 * Takes the `Date` header of an answer that has just come, which the site wrote at some time since `sentAt`, in whole
 * seconds. Of what may be right it takes the latest time: else what has just happened would lie in the future.
 */
export function setSiteTime(date: unknown, sentAt: number) {
  const time = Date.parse(String(date));
  const least = sentAt - time - TOLERANCE;
  const most = Date.now() - time + TOLERANCE;
  if (lead < least || lead > most) lead = least <= 0 && most >= 0 ? 0 : sentAt - time - 1000;
}
