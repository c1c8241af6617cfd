import { fromEventPattern, merge } from 'rxjs';
import { ignoreElements, tap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { MessageThread, ThreadMessage } from '@/api/records';
import { getInitialGif } from '@/content/composer/attachments/stored';
import { ownerIn, placesBy, replaceDraft, type KeptDraft } from '@/content/composer/drafts';
import type { Begun } from '@/content/composer/useDraft';
import { readDate } from '@/lib/dates';
import { isSameId } from '@/lib/id';
import { getCurrentUserId } from '@/members/users/selectors';
import { onAppStateChange, type AppState } from '@/platform/appState';
import { isOfType } from '@/store/action';
import type { Epic } from '@/store/effects';
import { personChanges } from '@/store/slices/reset';
import type { RootState } from '@/store/state';
import { constructLiveMessage, findSaved, readLiveMessage } from '../realtime/liveMessage';
import { isUnsaved } from '../realtime/reducers';
import { getOwnCopy } from '../realtime/selectors';
import { getMessageById } from '../selectors';
import { isBetween } from '../threads';
import type { LiveMessage, SendParams } from '../types';
import { peopleOf, placesOf, type BegunMessage } from './places';

/** Whether what is sent like this comes into that thread. */
const isFor = ({ recipients, group_id, type, users, users_list = [] }: SendParams, thread: MessageThread) => {
  const isPrivate = type === 'private';
  if (group_id && users === 'all' && !isPrivate) return isSameId(thread.is_group || undefined, group_id);
  const people = group_id ? users_list.slice(0, isPrivate ? 1 : undefined) : (recipients ?? []);
  return isBetween(
    thread,
    people.map((id) => ({ id })),
  );
};

/** By how much the phone may misjudge the site's clock, in milliseconds. */
const TOLERANCE = 10_000;

/** The thread that holds a message which was sent before, where only the answer was lost. */
export function findSent(params: SendParams, hash: number, state: RootState, api: SiteApiClient) {
  const sent = (params.id && getOwnCopy(state, params.id, hash)) || {
    ...readLiveMessage(constructLiveMessage(hash, true, params, state)),
    after: params.after,
  };
  const isSince = ({ date_sent }: ThreadMessage) => readDate(date_sent ?? 0).getTime() > hash - TOLERANCE;
  const threads =
    params.id && !params.group_id
      ? api.fetchThread(params.id).then((thread) => [thread])
      : api.fetchMessagesFull({ per_page: 20 }).then(({ data }) => data.filter((thread) => isFor(params, thread)));
  /** More may have been written since than a page holds. */
  const isIn = async (thread: MessageThread, last = Infinity): Promise<boolean> => {
    const { id, messages, next_messages_timestamp: before } = thread;
    if (findSaved(messages?.filter(isSince), sent)) return true;
    const oldest = messages?.[0]?.id ?? 0;
    if (oldest <= (sent.after ?? Infinity) || oldest >= last || !before) return false;
    return isIn(await api.fetchThread(id, { before }), oldest);
  };
  return threads.then(async (answered) => {
    for (const thread of answered) if (await isIn(thread)) return thread;
    return undefined;
  });
}

/**
 * What the site doesn't have when a session ends stands in its conversation's editor after the next login, and when the
 * phone ends the app behind others, after the next start.
 */
export const keepUnsent: Epic = (action$, { getState }) => {
  let last = getState();
  /** While the app is behind others. In front, the conversations themselves show what isn't delivered. */
  let kept: KeptDraft[] = [];
  const keep = (threadId: string, { params, id: hash, after }: LiveMessage) => {
    if (!params) return;
    const { message, medias, videos, files, gif } = params;
    const thread = getMessageById(last)(threadId);
    const draft: Begun<BegunMessage> = {
      text: message,
      attached: {
        initialMediaState: medias,
        initialVideosState: videos,
        initialFilesState: files,
        initialGifValue: getInitialGif(gif && { preview_url: gif.url, video_url: gif.mp4 }),
      },
      tried: { hash, params: { ...params, after } },
    };
    const places = placesOf(threadId, thread && peopleOf(thread, getCurrentUserId(last)));
    kept.push({ draft, places: placesBy(ownerIn(last), places) });
    replaceDraft(undefined, kept.at(-1));
  };
  const forget = () => {
    for (const draft of kept) replaceDraft(draft, undefined);
    kept = [];
  };
  const keepAll = () => {
    forget();
    // The oldest last, as it is found first.
    last.liveMessages.messagesByThread.forEach((copies, threadId) =>
      copies
        .filter(isUnsaved)
        .reverse()
        .forEach((copy) => keep(threadId, copy)),
    );
  };
  const session$ = action$.pipe(
    tap((action) => {
      const { messagesByThread } = last.liveMessages;
      const isOver = isOfType(action, ...personChanges);
      if (isOver) {
        keepAll();
        // For good
        kept = [];
      }
      if (isOver || getState().auth.isLoggedIn) last = getState();
      // The site may still answer.
      if (kept.length > 0 && last.liveMessages.messagesByThread !== messagesByThread) keepAll();
    }),
  );
  const phone$ = fromEventPattern<AppState>(onAppStateChange, (_, stop: () => void) => stop()).pipe(
    tap((state) => (state === 'active' ? forget() : keepAll())),
  );
  return merge(session$, phone$).pipe(ignoreElements());
};
