import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import type { Forum } from '@/api/records';
import type { Id } from '@/lib/id';
import type { ParamsOf } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isOutdated } from '@/store/records/byIdCache';
import { useWhen } from '@/ui/react/useWhen';
import { singleForumActions } from './actions';
import { getForumsMap } from './selectors';

export interface ForumInputs {
  route: { params?: ParamsOf<'ForumsSingleScreen'> };
  /** Passed by a screen that embeds a forum. */
  forum?: Forum;
  forumId?: Id;
}

/** The screen's forum, kept current in the cache. Dispatches an action on mount and on unmount. */
export const useShownForum = ({ route: { params = {} }, ...embedded }: ForumInputs): Forum | undefined => {
  const forum = embedded.forum ?? params.forum;
  const { subForum } = params;
  const forumId = embedded.forumId ?? (forum ?? subForum)?.id;
  if (forumId === undefined) {
    const given = JSON.stringify(params);
    throw new Error(`Wrong screen params. Pass forum or subForum in navigation params ${given}`);
  }

  const cached = useAppSelector((state) => getForumsMap(state).get(String(forumId)));
  const actions = useActions(singleForumActions);
  const argument = { forumId, ...(forum ? { forum } : { subForum }) };
  const mount = useEffectEvent(() => {
    actions.singleForumWillMount(argument);
    // One that came with a link is as old as its look-up.
    if (forum?._embedded && !cached) actions.singleForumRequest(forumId);
  });
  useWhen(
    useAppSelector(({ forumsCache }) => isOutdated(forumsCache, forumId)),
    () => actions.singleForumRequest(forumId),
  );
  const unmount = useEffectEvent(() => actions.singleForumUnmount(argument));
  useEffect(() => {
    mount();
    return () => void unmount();
  }, []);
  const isFocused = useIsFocused();
  useWhen(!isFocused, () => actions.singleForumStopped(argument));

  // A forum that came with a link isn't cached, and a refreshed directory drops all but its own. Subscribing changes
  // only the cached record.
  const [known, setKnown] = useState(forum);
  if (cached && cached !== known) setKnown(cached);
  useWhen(!cached && known?._embedded, () => known && actions.singleForumLoadingSuccess(known));
  return cached ?? known ?? (subForum as Forum | undefined);
};
