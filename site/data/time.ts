const hour = 3_600_000;

/** A moment before now as the site writes times: in UTC, without a zone. Negative values lie ahead. */
export const ago = ({ days = 0, hours = 0, minutes = 0 }: { days?: number; hours?: number; minutes?: number }) =>
  siteTime(Date.now() - days * 24 * hour - hours * hour - (minutes * hour) / 60);

const siteTime = (milliseconds: number) => new Date(milliseconds).toISOString().slice(0, 19);
export const now = () => siteTime(Date.now());
