/*
 * Shows a member's forum activity as one list with switchable filters. The filters on offer depend
 * on the site's settings and on whose profile it is; each one is drawn by the topic list or the
 * reply list, which load and select their own data by userId.
 */
import { useMemo } from 'react';
import type { ForumReply } from '@/api/records';
import type { Id } from '@/lib/id';
import { isFavoriteEnabled } from '@/members/tabs/tabs';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import type { ScreenInputs } from '@/navigation';
import { FilteredListContainer } from '@/ui/filters';
import { listScreen } from '@/ui/lists';
import { TopicListConnected } from '../../topic/components/TopicList';
import { profileRepliesRequested, profileTopicsRequested } from '../actions';
import { ProfileReplyItem } from '../components/ProfileReplyItem';
import { defaultProfileTopicFilter } from '../reducers';
import { getProfileReplies, getProfileTopics } from '../selectors';

type Owner = { userId: Id };
/**
 * Both lists are stored per member, so this tells them which member's part to read.
 */
const parentId = ({ userId }: Owner) => userId;

const ProfileTopics = TopicListConnected<Owner>({
  slice: 'profileTopics',
  parentId,
  data: getProfileTopics,
  request: profileTopicsRequested,
});

const ProfileReplies = listScreen<ForumReply, Owner>({
  slice: 'profileReplies',
  parentId,
  data: getProfileReplies,
  request: profileRepliesRequested,
  Row: ProfileReplyItem,
  empty: { title: 'empty:repliesTitle', icon: { fontIconName: 'comments', weight: 400 } },
});

/**
 * Replies are the exception here. Filters without an entry are drawn by defaultRenderer, the topic
 * list.
 */
const rendererMap = { allProfileReplies: ProfileReplies };

/** What a member has started, answered, liked and followed in the forums. */
export default function ProfileForums(props: ScreenInputs<'ProfileForums'>) {
  const { params } = props.route;
  const tab = useProfileTab(props, 'profile:filterForums');
  const { isOwnAccount, user } = tab;
  const hasFavorites = isFavoriteEnabled(params?.filters);
  // An own account with favorites enabled gets myTopics, allProfileReplies, favoriteTopics and
  // subscribedTopics. Another member without favorites gets just the first two.
  const filters = useMemo(
    () => [
      defaultProfileTopicFilter,
      'allProfileReplies',
      ...(hasFavorites ? ['favoriteTopics'] : []),
      ...(isOwnAccount ? ['subscribedTopics'] : []),
    ],
    [hasFavorites, isOwnAccount],
  );
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!user) return null;
  // A tab from the params counts only if it is among the filters; otherwise initialTab is
  // undefined.
  return (
    <FilteredListContainer
      {...tab}
      userId={user.id}
      filters={filters}
      filterType="topics"
      initialTab={filters.find((filter) => filter === params?.tab)}
      defaultRenderer={ProfileTopics}
      rendererMap={rendererMap}
    />
  );
}
