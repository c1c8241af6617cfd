/**
 * Counts the calls that clear cookies; the count lasts until it is reset.
 */
let timesCleared = 0;

export const clearCookies = async () => {
  timesCleared += 1;
};

export const countCookiesCleared = () => timesCleared;
export const resetCookies = () => {
  timesCleared = 0;
};
