import { http } from '@/kit';

export type TrackProgress = (percentage: number, completed: boolean) => void;

interface WatchedReport {
  video_id?: number;
  percentage: number;
  completed: boolean;
  collection_id?: number;
  user_id: number;
}

/** Nothing waits for a report, and one that fails is dropped. */
export function sendWatchedReport(website: string, report: WatchedReport) {
  const headers = { Accept: 'application/json', 'Content-Type': 'application/json' };
  http.post(`${website}/wp-json/verdino/v1/streamer/watched`, report, { headers }).catch(() => {});
}

/** In whole percent; unknown while the length is. */
export const shareOf = (currentTime: number, duration: number) =>
  duration > 0 ? Math.floor((currentTime / duration) * 100) : undefined;

/** Says of each share whether to report it: every tenth once, and the next only after a multiple of 3 has passed. */
export function makeWatchedRule() {
  let isLatched = false;
  let lastReported = 0;
  return (share: number) => {
    const isDue = share > 0 && share % 10 === 0 && !isLatched && share !== lastReported;
    if (isDue) [isLatched, lastReported] = [true, share];
    else if (share % 3 === 0) isLatched = false;
    return isDue;
  };
}
