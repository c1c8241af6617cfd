/*
 * Draws one thread of the inbox as a swipeable row: pictures, title, date and a line of text that
 * gives way to the typing indicator. A press opens the thread or folds an opened row back, and the
 * swipe reveals the options sheet and the archive button. Screen readers get the same two actions
 * without the swipe. The row keeps no thread data of its own; the item and the functions that act
 * on it come in as props.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { readDate } from '@/lib/dates';
import type { Id } from '@/lib/id';
import { siteNow } from '@/lib/siteClock';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import {
  readerActions,
  SwipeActionFace,
  SwipeActions,
  swipeButtonStyle,
  SwipeRow,
  useSwipeRow,
  type CollapseRowMap,
  type SwipeProgress,
} from '@/ui/swipeRow';
import { linesOf, useRowOrStack } from '@/ui/react/useHasLargeText';
import { useMinuteOfReturn } from '@/ui/react/useMinuteOfReturn';
import { FontWeights, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { ThreadOptionsSheet } from '../../options/ThreadOptionsSheet';
import { TypingIndicator } from '../../realtime/TypingIndicator';
import { getMessageCountForMedia, getMessageTextForMedia, NOW_MINUTES, type ThreadViewModel } from '../../viewModels';
import { MessagesAvatars } from './MessagesAvatars';
import { dotGap } from './placeholders';

export interface MessageThreadItemProps {
  item: ThreadViewModel;
  collapseRowMap: CollapseRowMap;
  isScreenFocused?: boolean;
  toThread: (threadId: Id) => unknown;
  /**
   * `value` is 1 to hide the thread and 0 to bring it back.
   */
  archiveThread: (threadId: Id, value: number) => unknown;
  refreshThread: (threadId: Id) => unknown;
}

/** "Now" turns into the time by itself, and after a rest the time into the day. */
function RowDate({ date, format }: { date: string; format: ThreadViewModel['displayDateFormatter'] }) {
  const { global } = useLook();
  // The value is never read. Setting it only forces a render, in which `format` is called again
  // and gives a text that fits the present time.
  const [, setWritten] = useState(0);
  useMinuteOfReturn();
  useEffect(() => {
    // Whole minutes since the message by the site's clock, rounded down. A date slightly ahead of
    // that clock gives a negative number and so a longer wait.
    const minutes = Math.floor((siteNow() - readDate(date).getTime()) / 60_000);
    // Written as a negation so that NaN, from a date that can't be read, also ends here; `minutes
    // > NOW_MINUTES` would let it through to the timer.
    if (!(minutes <= NOW_MINUTES)) return undefined;
    // Waits out the remaining minutes plus ten seconds. With two minutes left that is 1000 * (60 *
    // 2 + 10) = 130,000 ms. The effect depends on the date alone, so the timer runs once per date.
    const timer = setTimeout(() => setWritten(Date.now()), 1000 * (60 * (NOW_MINUTES - minutes) + 10));
    // Without this, a reused or removed row would still be redrawn by the timer of its former
    // date.
    return () => clearTimeout(timer);
  }, [date]);
  return <Text style={global.itemMeta}>{format(date)}</Text>;
}

export function MessageThreadItem({
  item,
  collapseRowMap,
  isScreenFocused,
  toThread,
  archiveThread,
  refreshThread,
}: MessageThreadItemProps) {
  const { t, global, colors } = useLook();
  const swipe = useSwipeRow(item.id, collapseRowMap, isScreenFocused);
  // `||` rather than `??`, so an empty live excerpt also falls back to the stored one.
  const excerpt = item.liveMessageExcerpt || item.excerpt;
  const line = [global.messageExcerpt, { color: item.unread ? colors.textColor : colors.descTextColor }];

  // By id, since a list reuses the row for other threads.
  const [sheetFor, setSheetFor] = useState<Id>();
  // Runs once the sheet is up. Clearing the id matters: if it stayed, asking for the same thread
  // again would set an equal value and change nothing.
  const onActionSheetShow = () => {
    swipe.collapseExpandedItem();
    setSheetFor(undefined);
  };
  const archiveLabel = t(item.is_hidden ? 'messages:unArchive' : 'messages:archive');
  // The row is folded back first, so that it isn't left open while the request runs or if the
  // thread stays in the list.
  const archive = () => {
    swipe.collapseExpandedItem();
    archiveThread(item.id, item.is_hidden ? 0 : 1);
  };

  // Both children are keyed by thread id, so a row reused for another thread mounts them anew
  // instead of carrying over an open sheet or a running debounce.
  const renderActions = (progress: SwipeProgress) => (
    <SwipeActions progress={progress}>
      <ThreadOptionsSheet
        key={item.id}
        item={item}
        refreshThread={refreshThread}
        shouldOpen={sheetFor === item.id}
        onActionSheetShow={onActionSheetShow}
        actionButtonTouchableStyle={swipeButtonStyle}
        renderButton={() => <SwipeActionFace icon="ellipsis-h" label={t('common:more')} />}
      />
      <DebouncedTouchable key={`archive${item.id}`} style={swipeButtonStyle} onPress={archive}>
        <SwipeActionFace isMain icon={item.is_hidden ? 'upload' : 'download'} label={archiveLabel} />
      </DebouncedTouchable>
    </SwipeActions>
  );

  // The text line shows the sender and the excerpt; with no excerpt, a translated phrase about the
  // media takes its place. `linesOf(1) || 2` allows two lines where `linesOf` gives 0 or nothing.
  return (
    <View testID={`thread-${item.id}`}>
      <SwipeRow {...swipe} renderRightActions={renderActions}>
        <Pressable
          accessibilityRole="button"
          {...readerActions([
            { label: t('common:more'), onPress: () => setSheetFor(item.id) },
            { label: archiveLabel, onPress: archive },
          ])}
          onPress={() => swipe.pressOrCollapse(() => toThread(item.id))}
          style={[styles.row, { backgroundColor: colors.bodyFrontBg }]}
        >
          {item.unread && (
            <View
              role="img"
              aria-label={t('messages:unread')}
              style={[styles.dot, { backgroundColor: colors.linkColor }]}
            />
          )}
          <MessagesAvatars item={item} circleColor={colors.bodyFrontBg} />
          <View style={styles.texts}>
            <View style={[styles.heading, useRowOrStack()]}>
              <View style={styles.title}>
                <RichHtmlText
                  numberOfLines={linesOf(1)}
                  richText={item.title}
                  style={[global.itemTitle, { fontWeight: FontWeights.semiBold }]}
                />
              </View>
              {item.dateUTC ? <RowDate date={item.dateUTC} format={item.displayDateFormatter} /> : null}
            </View>
            <TypingIndicator threadId={item.id} labelStyle={[line, { color: colors.linkColor }]}>
              <Text numberOfLines={linesOf(1) || 2} style={line}>
                {excerpt
                  ? item.lastSenderNameDisplay + excerpt
                  : t(`messages:${getMessageTextForMedia(item)}`, {
                      name: item.lastSenderName,
                      count: getMessageCountForMedia(item),
                    })}
              </Text>
            </TypingIndicator>
          </View>
        </Pressable>
      </SwipeRow>
      <View style={[global.bottomBorder, styles.separator]} />
    </View>
  );
}

/**
 * The unread dot is positioned absolutely, from 8 to 17 points from the start, so it takes no room
 * in the row, and read and unread threads line up. The `dotGap` in the padding is the indent the
 * loading placeholder uses too, which keeps the content from jumping when real rows replace it.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 15,
    paddingVertical: 12,
    paddingStart: GUTTER + dotGap,
    paddingEnd: GUTTER,
  },
  dot: { position: 'absolute', start: 8, width: 9, height: 9, borderRadius: 5 },
  texts: { flex: 1, gap: 3 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexGrow: 1, flexShrink: 1 },
  separator: { marginStart: 90 },
});
