/*
 * Lets a member choose the audience of a post. The picker feeds the bottom sheet with options and
 * a way to request the activity details, while `usePrivacyChange` holds the chosen post and
 * dispatches the update. A screen hands `onChangePrivacy` to its rows, draws `picker`, and can
 * mark the row named by `changingId` while the sheet is open.
 */
import { useCallback, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AudienceBottomSheet } from '@/ui/filters';
import { activityActions } from '../../actions';
import { getPrivacyOptions } from '../../feed/selectors';
import { getPrivacyIcon } from '../../icons';

interface Props {
  visible: boolean;
  onRequestClose: () => unknown;
  onPrivacySelect: (option: { value: string; text?: string }) => unknown;
  selectedPrivacy?: string;
  /** Labels by value, in the place of those of the feed. */
  options?: Record<string, string>;
}

export function ActivityPrivacyPicker(props: Props) {
  const dispatch = useDispatch();
  const feedOptions = useAppSelector(getPrivacyOptions);
  const isAsking = useAppSelector(({ activities }) => activities.details.loading);
  // A request under way keeps a second from starting. `options` replaces the feed's options as a
  // whole and isn't merged with them.
  return (
    <AudienceBottomSheet
      {...props}
      privacyOptions={props.options ?? feedOptions}
      getPrivacyIcon={getPrivacyIcon}
      detailsRequest={() => isAsking || dispatch(activityActions.activitiesDetailsRequest())}
    />
  );
}

interface Post {
  id: Id;
  privacy?: string;
}

/** Changes who sees a post: `onChangePrivacy(post)` opens `picker`, which the screen draws once. */
export function usePrivacyChange() {
  const dispatch = useDispatch();
  // The post stays while the sheet slides away, so that its choice remains marked.
  const [{ post, isOpen }, setChoice] = useState<{ post?: Post; isOpen: boolean }>({ isOpen: false });
  // Stays the same function over renders, so memoized rows given it aren't redrawn on its account.
  const onChangePrivacy = useCallback((chosen: Post) => setChoice({ post: chosen, isOpen: true }), []);
  const close = () => setChoice({ post, isOpen: false });

  // Undefined until the first post is chosen; from then on it stays mounted, and `isOpen` shows or
  // hides it.
  const picker = post && (
    <ActivityPrivacyPicker
      visible={isOpen}
      selectedPrivacy={post.privacy}
      onRequestClose={close}
      onPrivacySelect={({ value }) => {
        // Picking the value the post already has sends nothing and just closes the sheet.
        if (value !== post.privacy) dispatch(activityActions.activityUpdateRequest(post, { privacy: value }));
        close();
      }}
    />
  );
  return { onChangePrivacy, picker, changingId: isOpen ? post?.id : undefined };
}
