const twoDigits = (number: number) => String(number).padStart(2, '0');

/** 3605 seconds are "60:05". A live stream, which has no length, shows "00:00". */
export function formatTime(seconds = 0): string {
  const whole = Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0;
  return `${twoDigits(Math.floor(whole / 60))}:${twoDigits(whole % 60)}`;
}
