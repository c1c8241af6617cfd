/*
 * Draws one entry of the course tree and decides whether a press opens it or tells why it is
 * locked. The entry's own access fields settle the lock, and the result is handed to the row
 * together with two ready-made elements: the caret or type icon in front, and the count of
 * completed steps. Both the row and the step count can be replaced by custom code, independently
 * of each other. The fold button, the step count and the title helper are exported for other rows
 * to use.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type ViewProps } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import type { Rendered, TreeNode } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { titleTrim } from '@/lib/text';
import { alert } from '@/platform/alert';
import { Icon } from '@/ui/icons';
import type { GlobalStyles } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { isUnlockedInTree, whyLocked, type Access } from '../access';
import { LOCKED_OPACITY, StepListItem } from './StepListItem';

export const stepIcons = {
  lesson: { fontIconName: 'book', weight: 400 },
  topic: { fontIconName: 'text', weight: 500 },
  quiz: { fontIconName: 'question', weight: 100 },
} as const;

/** A node of the tree, or the step's own record. */
type Entry = Access & Pick<TreeNode, 'id' | 'completed' | 'progression'> & { title?: string | Rendered };

/**
 * Takes a title in either shape, a plain string or an object with the text in `rendered`.
 */
export const titleOfEntry = ({ title }: Entry) => titleTrim(typeof title === 'object' ? title?.rendered : title);

export interface ItemProps extends Omit<Look, 'global'> {
  item: Entry;
  /** Anything but these two is a quiz. */
  blockType?: 'lesson' | 'topic' | (string & {});
  /**
   * The default row calls this only for an unlocked entry.
   */
  onClick: () => unknown;
  /** Of its topics and quizzes together. */
  count?: number;
  /**
   * How many of `count` are completed. Both are left out for quizzes, which then count as 0 of 0.
   */
  completedSteps?: number;
  toggle?: () => unknown;
  isOpen?: boolean;
  /** Turns the caret. */
  animatedTransform?: AnimatedProps<ViewProps>['style'];
  /** For custom code. */
  course?: object;
  /**
   * When true, the entry counts as unlocked even without content access, though a lock message
   * still keeps it locked.
   */
  videoWatchedIfLessonHasVideo?: boolean;
  globalStyle?: GlobalStyles;
}

export function LessonProgressSteps({
  blockType,
  count = 0,
  completedSteps,
  ...look
}: Pick<ItemProps, 'blockType' | 'count' | 'completedSteps' | 't' | 'colors'>) {
  const { t, global, colors } = useLook(look);
  // Topics can have steps too, but only lessons show the count, and a lesson without steps shows
  // nothing.
  if (blockType !== 'lesson' || !count) return null;
  return (
    <Text style={[global.caption, styles.steps, { color: colors.descLightTextColor }]}>
      {t('courses:stepsOutOf', { completedSteps, count })}
    </Text>
  );
}

/** The button that shows and hides the steps under an entry. */
export function FoldButton({
  item,
  toggle,
  isOpen,
  animatedTransform,
  children,
}: Pick<ItemProps, 'item' | 'toggle' | 'isOpen' | 'animatedTransform'> & { children: ReactNode }) {
  const { t } = useLook();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('courses:stepsOf', { title: titleOfEntry(item) })}
      aria-expanded={isOpen}
      onPress={toggle}
      hitSlop={4}
      style={styles.fold}
    >
      <Animated.View style={animatedTransform}>{children}</Animated.View>
    </Pressable>
  );
}

interface RowProps extends Pick<ItemProps, 'item' | 'globalStyle' | 'colors'> {
  progression: number;
  /**
   * Picks which of the two handlers below the row gets for a press, and whether it looks locked.
   */
  allowNavigation: boolean;
  onItemPress: () => unknown;
  showAlertMessage: () => unknown;
  StepsComponent: ReactNode;
  IconComponent: ReactNode;
}

/**
 * A locked row stays pressable, since the press is what brings up the reason. That is why the
 * handler is swapped here and not left out.
 */
const SectionItemRow = ({ item, progression, allowNavigation, ...row }: RowProps) => (
  <StepListItem
    item={{ id: item.id, title: titleOfEntry(item), completed: item.completed, progression }}
    globalStyle={row.globalStyle}
    colors={row.colors}
    allowNavigation={allowNavigation}
    onPress={allowNavigation ? row.onItemPress : row.showAlertMessage}
    beforeLabel={row.IconComponent}
    beforeProgress={row.StepsComponent}
  />
);

/** A lesson, topic or quiz that opens when it may, and else says why not. */
export function Item(props: ItemProps) {
  const { item, blockType, count = 0, completedSteps = 0, course } = props;
  // The styles arrive as `globalStyle`, the name that custom code is given as well, so they are
  // put back under the key that `useLook` takes.
  const { t, global, colors } = useLook({ ...props, global: props.globalStyle });
  const hooks = getExternalCodeSetup().courseSingleApi;
  // A message locks the entry by itself, even where the site grants content access. An entry that
  // is locked without a message does nothing when pressed.
  const message = whyLocked(item);
  const allowNavigation = isUnlockedInTree(item, props.videoWatchedIfLessonHasVideo);
  // Quiz is the fallback, because the tree passes no `blockType` for its quizzes.
  const icon = blockType === 'lesson' ? stepIcons.lesson : blockType === 'topic' ? stepIcons.topic : stepIcons.quiz;

  // An entry with steps gets the caret in place of its type icon. The caret is neither dimmed nor
  // disabled by a lock, so a locked lesson can still be unfolded to see what it holds.
  const before =
    count > 0 ? (
      <FoldButton {...props}>
        <Icon fontIconName="caret-right" weight={300} size={20} tintColor={colors.textIconColor} />
      </FoldButton>
    ) : (
      <View style={!allowNavigation && styles.locked}>
        <Icon icon={icon} size={20} tintColor={colors.descLightTextColor} rtlStyleFix="handled" />
      </View>
    );
  // Built here and passed on as an element, so a custom row can place it without knowing how the
  // steps are counted.
  const steps = (
    <HookComponent
      Default={LessonProgressSteps}
      Custom={hooks.LessonProgressStepsComponent}
      {...{ t, item, colors, count, course, blockType, completedSteps }}
    />
  );
  // The entry's own percent goes first, and if it is missing or 0 the completed steps are counted:
  // 2 of 4 give 50. Without steps, 0 / 0 is NaN, which the last `|| 0` turns into 0.
  return (
    <HookComponent
      Default={SectionItemRow}
      Custom={hooks.CourseSectionItem}
      {...{ item, colors, allowNavigation, count, icon, blockType }}
      progression={item.progression || (100 * completedSteps) / count || 0}
      globalStyle={global}
      onItemPress={props.onClick}
      toggleExpand={props.toggle}
      showAlertMessage={() => message && alert(message)}
      StepsComponent={steps}
      IconComponent={before}
    />
  );
}

const styles = StyleSheet.create({
  steps: { textAlign: 'center' },
  // As large as a finger needs, without moving what stands beside it.
  fold: { padding: 12, margin: -12, zIndex: 1 },
  locked: { opacity: LOCKED_OPACITY },
});
