/*
 * Connects the directory to the store and to custom code. The shared list screen takes its data
 * from the forums slice and asks for pages through the load action. Each row then turns its raw
 * forum into a view model and buttons, and hands both to the default item or a custom one. The
 * exported component only adds the support button and decides about the search.
 */
import { memo, useMemo } from 'react';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { getPlatformSettings, Settings } from '@/store/config';
import type { Forum } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { listScreen, type ListScreenProps } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { IntercomButton } from '@/ui/widgets';
import { forumActionButtons } from '../actionButtons';
import { forumsActions } from '../actions';
import { getForums } from '../selectors';
import { useForumViewModel } from '../useForumViewModel';
import { ForumListItem } from './ForumListItem';

/**
 * The memo skips a row whose forum object is unchanged. A change in the settings or the user still
 * gets through, as those come from the store.
 */
const Row = memo(({ item: forum }: { item: Forum }) => {
  const look = useLook();
  const formatDateFunc = useFormatDate();
  const settings = useAppSelector(getPlatformSettings);
  const userObject = useAppSelector(({ user }) => user.userObject);
  // Neither a discussion nor a report callback is passed, so subscribing and unsubscribing are the
  // only actions a row can offer. The memo keeps the array's identity while its inputs stay the
  // same.
  const actionButtons = useMemo(
    () => forumActionButtons({ forum, settings, userObject }),
    [forum, settings, userObject],
  );
  return (
    <HookComponent
      {...look}
      Default={ForumListItem}
      Custom={getExternalCodeSetup().forumsHooksApi.ForumItemComponent}
      forum={useForumViewModel(forum)}
      actionButtons={actionButtons}
      formatDateFunc={formatDateFunc}
    />
  );
});

/**
 * Created once, outside any component. Making it during a render would give a new type each time
 * and remount the list.
 */
const List = listScreen<Forum>({
  slice: 'forums',
  data: getForums,
  request: forumsActions.forumsLoadRequest,
  Row,
  empty: { title: 'empty:forumsTitle', icon: { fontIconName: 'comments-slash', weight: 400 } },
});

/** The directory below its filters. The site and its custom code may leave out the search. */
export const ForumsList = ({ showSearch = true, ...props }: ListScreenProps<Forum>) => {
  const isAllowed = useAppSelector((state) => getPlatformSettings(state)[Settings.ENABLE_FORUM_SEARCH]);
  // A screen that passes false settles it without asking custom code. Otherwise the hook gets the
  // site's setting and its answer decides, whatever the setting says.
  const hasSearch = showSearch && Boolean(getExternalCodeSetup().forumsHooksApi.showSearch(isAllowed));
  return (
    <>
      <IntercomButton />
      <List {...props} showSearch={hasSearch} />
    </>
  );
};
