import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import type { Forum } from '@/api/records';
import type { Id } from '@/lib/id';
import type { ParamsOf } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useWhen } from '@/ui/react/useWhen';
import { singleForumActions } from './actions';
import { getForumsMap } from './selectors';

export interface ForumInputs {
  route: { params?: ParamsOf<'ForumsSingleScreen'> };
  /** Passed by a screen that embeds a forum. */
  forum?: Forum;
  forumId?: Id;
}

/** The screen's forum, kept current from the cache. Dispatches an action on mount and on unmount. */
export const useShownForum = ({ route: { params = {} }, ...embedded }: ForumInputs): Forum | undefined => {
  const forum = embedded.forum ?? params.forum;
  const { subForum } = params;
  const forumId = embedded.forumId ?? (forum ?? subForum)?.id;
  if (forumId === undefined) {
    const given = JSON.stringify(params);
    throw new Error(`Wrong screen params. Pass forum or subForum in navigation params ${given}`);
  }

  const actions = useActions(singleForumActions);
  const argument = { forumId, ...(forum ? { forum } : { subForum }) };
  const mount = useEffectEvent(() => actions.singleForumWillMount(argument));
  const unmount = useEffectEvent(() => actions.singleForumUnmount(argument));
  useEffect(() => {
    mount();
    return () => void unmount();
  }, []);
  const isFocused = useIsFocused();
  useWhen(!isFocused, () => actions.singleForumStopped(argument));

  const cached = useAppSelector((state) => getForumsMap(state).get(String(forumId)));
  return cached ?? forum ?? (subForum as Forum | undefined);
};
