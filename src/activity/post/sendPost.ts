import { isRefused, type SiteApiClient } from '@/api';
import type { Activity } from '@/api/records';
import { readDate } from '@/lib/dates';
import type { Id } from '@/lib/id';
import { siteNow } from '@/lib/siteClock';
import { decodeHtmlEntities, stripHTMLTags } from '@/lib/text';

type Body = Parameters<SiteApiClient['newActivity']>[0];

/** By how much the site's clock may be misjudged, in milliseconds. */
const TOLERANCE = 10_000;

/** The last post that had no answer, and when it was first sent. */
let unanswered: { sent: string; since: number } | undefined;

const wordsOf = (html: unknown) =>
  typeof html === 'string' ? decodeHtmlEntities(stripHTMLTags(html)).replaceAll(/\s/g, '') : '';

/**
 * Sends a new post. Where only the answer to an earlier try was lost, the site has the post since then: it is looked for
 * first, as the site would take it a second time.
 */
export function sendPost(api: SiteApiClient, body: Body, author: Id | undefined) {
  const sent = JSON.stringify([author, body]);
  const words = wordsOf(body.content);
  const earlier = unanswered?.sent === sent ? unanswered : undefined;
  const isSent = ({ user_id, date, content }: Activity) =>
    Number(user_id) === Number(author) &&
    readDate(date ?? 0).getTime() > earlier!.since - TOLERANCE &&
    wordsOf(content?.rendered) === words;
  const send = () => {
    unanswered = { sent, since: earlier?.since ?? siteNow() };
    return api
      .newActivity(body)
      .then((post) => {
        unanswered = undefined;
        return post;
      })
      .catch((error: unknown) => {
        if (isRefused(error)) unanswered = undefined;
        throw error;
      });
  };
  if (!earlier || !words) return send();
  return api.fetchActivitiesFull({ _embed: true, context: 'edit', user_id: author }).then(({ data }) => {
    const found = data.find(isSent);
    if (!found) return send().promise;
    unanswered = undefined;
    return found;
  });
}
