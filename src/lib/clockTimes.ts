export const twoDigits = (number: number) => String(number).padStart(2, '0');
const whole = (seconds: number) => (Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0);

/** 3725 seconds are "01:02:05". The hours go on past 24. */
export function formatHhMmSs(seconds: number): string {
  const all = whole(seconds);
  return [Math.floor(all / 3600), Math.floor(all / 60) % 60, all % 60].map(twoDigits).join(':');
}

/** 3725 seconds are "62:05", as players show them. */
export const formatMinutesSeconds = (seconds: number): string =>
  `${Math.floor(whole(seconds) / 60)}:${twoDigits(whole(seconds) % 60)}`;
