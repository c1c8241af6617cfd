/*
 * Lists a topic's replies below its header. `useReplies` supplies the list props and
 * `hasPendingPage`, `useListScroll` links the list to the shared `scrollY`, and `usePendingReply`
 * works on the same list ref with the reply given by `replyId`.
 */
import { useCallback, type ReactElement } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SharedValue } from 'react-native-reanimated';
import type { ForumReply } from '@/api/records';
import { useTranslation } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { AnimatedVirtualizedList, AppList } from '@/ui/lists';
import { useListScroll } from '@/ui/lists/useListScroll';
import { correctBottomSafeArea, NAV_HEIGHT } from '@/ui/theme';
import { ReplyRow } from '../../reply/components/ReplyItem';
import type { ReplyContext } from '../../reply/viewModel';
import { usePendingReply } from '../usePendingReply';
import type { useReplies } from '../useReplies';

interface Props extends ReturnType<typeof useReplies> {
  header: ReactElement;
  context: ReplyContext;
  scrollY: SharedValue<number>;
  replyId?: Id;
  endHighlight: () => void;
}

/**
 * The flag is part of the key, so reply 12 changes from `12false` to `12true` when reported, and
 * its row is mounted anew.
 */
const keyOf = ({ id, reported }: ForumReply) => `${id}${reported}`;

export function ReplyList({ list, hasPendingPage, header, context, scrollY, replyId, endHighlight }: Props) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const { listRef, onScroll } = useListScroll({ scrollY });
  usePendingReply({ replyId, hasPendingPage, replies: list.data, listRef, endHighlight });

  // Keeps its identity until `context` or `replyId` changes, so callers should keep `context`
  // stable too.
  const renderItem = useCallback(
    ({ item, index }: { item: ForumReply; index: number }) => (
      <ReplyRow record={item} context={context} firstItem={index === 0} isPending={isSameId(item.id, replyId)} />
    ),
    [context, replyId],
  );
  // `list` is spread first, so the props below win over its own. The top padding and the refresh
  // spinner's offset both use `NAV_HEIGHT` and need to change together.
  return (
    <AppList<ForumReply>
      {...list}
      testID="replies"
      ListComponent={AnimatedVirtualizedList}
      innerRef={listRef}
      onScroll={onScroll}
      scrollEventThrottle={16}
      ListHeaderComponent={header}
      renderItem={renderItem}
      keyExtractor={keyOf}
      onEndReachedThreshold={0.7}
      progressViewOffset={NAV_HEIGHT}
      emptyText={{ title: t('empty:repliesTitle'), icon: { fontIconName: 'comment-slash', weight: 400 } }}
      contentContainerStyle={{ paddingTop: NAV_HEIGHT, paddingBottom: correctBottomSafeArea(bottom) }}
    />
  );
}
