import type { Db, Member } from '../data/index.ts';
import type { Notice } from '../data/notifications.ts';
import { now } from '../data/time.ts';
import { nextId } from '../server/route.ts';

type News = Pick<Notice, 'component' | 'action' | 'text' | 'link' | 'request'>;

/** Tells members what another one has done. The text follows that member's name. */
export function notify(db: Db, from: Member, receivers: number[], news: News) {
  const text = `<b>${from.first} ${from.last}</b> ${news.text}`;
  for (const to of new Set(receivers)) {
    if (to === from.id) continue;
    db.notices.push({ ...news, id: nextId(db.notices), to, from: from.id, text, created: now(), isNew: true });
  }
}

/** The notice of a request to connect shows its answer. Without one the request was withdrawn, and the notice goes. */
export function closeRequestNotice(db: Db, request: number, outcome?: Notice['outcome']) {
  const notice = db.notices.find((one) => one.request === request && !one.outcome);
  if (!notice) return;
  if (outcome) Object.assign(notice, { outcome, isNew: false });
  else db.notices = db.notices.filter((one) => one !== notice);
}
