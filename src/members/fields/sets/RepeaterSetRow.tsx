/*
 * Draws one repeater set as a card that is opened with a press or, while the list is being edited,
 * dragged and removed. A removable card moves aside to uncover its delete button, and a dragged
 * card gets a deeper shadow. Both motions run on the same kind of timed progress value, as does
 * the turning of the button's bar into a cross. Deleting asks first, and only a yes calls the
 * handler.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { shortContent } from '@/lib/text';
import { alert } from '@/platform/alert';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { WHITE_COLOR } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { useRowMoves } from '@/ui/widgets/SortableList';
import type { RepeaterSet } from './repeaters';

/**
 * This is 12 more than the width of the circle, which leaves that much space between the circle
 * and the card.
 */
const UNCOVERED_WIDTH = 37;

/** Runs from 0 to 1 and back. */
const useProgress = (isOn: boolean) =>
  useDerivedValue(() => withTiming(isOn ? 1 : 0, { duration: 300, easing: Easing.linear }), [isOn]);

/** While it is `active`, its bar turns and gives way to a cross. */
export const RepeaterDeleteButton = ({ active }: { active: boolean }) => {
  // One value drives both shapes, so they stay in step. Halfway, at 0.5, the bar is turned by 45
  // degrees and both are at half opacity.
  const turned = useProgress(active);
  const bar = useAnimatedStyle(() => ({
    opacity: 1 - turned.value,
    transform: [{ rotate: `${90 * turned.value}deg` }],
  }));
  const cross = useAnimatedStyle(() => ({ opacity: turned.value }));
  return (
    <View style={styles.circle}>
      <Animated.View style={[styles.bar, bar]} />
      <Animated.View style={[styles.cross, cross]}>
        <Icon icon={{ fontIconName: 'times', weight: 400 }} size={18} tintColor={WHITE_COLOR} />
      </Animated.View>
    </View>
  );
};

interface Props extends Look {
  data: RepeaterSet;
  /** It is being dragged. */
  active: boolean;
  editing: boolean;
  onSelect: (set: RepeaterSet) => unknown;
  onDelete: (set: RepeaterSet) => unknown;
}

export const RepeaterSetRow = (props: Props) => {
  const { data, active, editing, onSelect, onDelete } = props;
  const { t, global, colors } = useLook(props);
  const [isAsking, setAsking] = useState(false);
  // These go onto the card as a whole. When there are any, the button inside it stops being an
  // accessible element of its own.
  const moves = useRowMoves();
  const title = data.title || t('profile:newField');
  // Outside the editing mode this is false even for a set that may be deleted, so the button goes
  // and the card slides back.
  const isRemovable = editing && data.canDelete;
  const uncovered = useProgress(isRemovable);
  const lifted = useProgress(active);
  // The empty spacer with this width pushes the card aside: 0 at rest, 18.5 halfway, 37 at the
  // end. It lies over the delete button, so it has to let presses through.
  const gap = useAnimatedStyle(() => ({ width: UNCOVERED_WIDTH * uncovered.value }));
  // The blur grows from 2 to 10 pixels; halfway it is 6.
  const shadow = useAnimatedStyle(() => ({
    boxShadow: `0px 1px ${Math.round(2 + 8 * lifted.value)}px rgba(0,0,0,0.14)`,
  }));

  const askToDelete = () => {
    // Either answer has to lower the flag, or the cross would stay in place of the bar.
    const close = () => setAsking(false);
    const confirm = () => {
      close();
      onDelete(data);
    };
    setAsking(true);
    alert(t('profile:delete_repeater_title'), t('profile:delete_repeater_message'), [
      { text: t('common:yes'), style: 'destructive', onPress: confirm },
      { text: t('common:no'), style: 'cancel', onPress: close },
    ]);
  };

  return (
    <View style={styles.row}>
      {isRemovable && (
        <Pressable
          role="button"
          aria-label={t('profile:deleteSet', { title: shortContent(title) })}
          onPress={askToDelete}
          style={styles.remove}
        >
          <RepeaterDeleteButton active={isAsking} />
        </Pressable>
      )}
      <Animated.View pointerEvents="none" style={gap} />
      <Animated.View {...moves} style={[styles.card, { backgroundColor: colors.bodyFrontBg }, shadow]}>
        <DebouncedTouchable
          accessible={!moves}
          disabled={editing}
          onPress={() => onSelect(data)}
          style={styles.content}
        >
          <HtmlRenderer source={{ html: title }} baseStyle={global.xProfileItemValue} containerStyle={styles.title} />
          <Icon
            icon={{ fontIconName: editing ? 'grip-v' : 'angle-right', weight: 400 }}
            size={20}
            tintColor={active ? colors.primaryColor : '#92949D'}
          />
        </DebouncedTouchable>
      </Animated.View>
    </View>
  );
};

/**
 * `remove` ends 12 above the row's bottom because the row has that much padding there. With 0 the
 * circle would sit below the middle of the card.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingBottom: 12 },
  card: { flex: 1, borderRadius: 12 },
  content: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  title: { flex: 1, paddingVertical: 12 },
  remove: { position: 'absolute', top: 0, bottom: 12, start: 0, width: 44, justifyContent: 'center' },
  circle: {
    width: 25,
    height: 25,
    borderRadius: 12.5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FF0C18',
  },
  bar: { width: 12, height: 2, borderRadius: 1, backgroundColor: WHITE_COLOR },
  cross: { position: 'absolute' },
});
