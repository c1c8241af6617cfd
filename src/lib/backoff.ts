const FIRST = 1000;
const LONGEST = 60_000;

/**
 * How long to wait before another try, in milliseconds: twice as long each time, up to a minute. Some chance is in it,
 * since what failed for one phone may have failed for all phones of a site at the same moment.
 */
export function createBackoff() {
  let next = FIRST;
  return {
    getPause: () => {
      const pause = next * (0.5 + Math.random() / 2);
      next = Math.min(2 * next, LONGEST);
      return pause;
    },
    reset: () => {
      next = FIRST;
    },
  };
}
