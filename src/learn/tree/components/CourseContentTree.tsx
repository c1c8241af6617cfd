/*
 * Shows a course's sections with their lessons, under a title row whose link unfolds or folds
 * everything. One folding and one set of foldable ids live as long as the component, and both go
 * down to the nodes in a single memoized object along with the click handlers. Nodes add
 * themselves to the set once they are mounted, and the link then writes that set, or an empty
 * list, into the folding. Custom code can replace the title row and gets the same props.
 */
import { useMemo, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { CourseSection } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { builtKey, type Translate } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { linesOf } from '@/ui/react/useHasLargeText';
import type { GlobalStyles } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getCourseTree } from '../../course/selectors';
import type { Labels } from '../../labels';
import { createFolding, useCollapsableIds } from '../folding';
import type { StepClicks } from '../stepClicks';
import { SectionLessons } from './CourseContentNode';
import { Item } from './Item';

export function ExpandAllLink({ expanded, onPress }: { expanded: boolean; onPress: () => unknown }) {
  const { t, global, colors } = useLook();
  return (
    <Pressable accessibilityRole="button" hitSlop={20} onPress={onPress}>
      <Text style={[global.text, styles.link, { color: colors.linkColor }]}>
        {t(expanded ? 'courses:collapseAll' : 'courses:expandAll')}
      </Text>
    </Pressable>
  );
}

interface TitleProps {
  globalStyle: GlobalStyles;
  t: Translate;
  labels: Labels;
  /**
   * False until some entry with steps under it has been shown, and the link is left out until
   * then.
   */
  isCollapsable: boolean;
  expanded: boolean;
  hideAll: () => void;
  expand: () => void;
}

const ContentTitleRow = ({ globalStyle, t, labels, isCollapsable, expanded, hideAll, expand }: TitleProps) => (
  <View style={styles.titleRow}>
    <Text role="heading" numberOfLines={linesOf(1)} style={[globalStyle.courseRoundBoxTitleAbove, styles.title]}>
      {t('course:contentTitle', { label: labels.course })}
    </Text>
    {isCollapsable && <ExpandAllLink expanded={expanded} onPress={expanded ? hideAll : expand} />}
  </View>
);

interface Props extends StepClicks {
  course: { id: number; hideContentTable?: boolean; lessons?: CourseSection[] };
  labels: Labels;
}

/** A course's sections with their lessons. */
export function CourseContentTree({ course, labels, onLessonClick, onTopicClick, onQuizClick }: Props) {
  const { t, global } = useLook();
  const courseTree = useAppSelector((state) => getCourseTree(state, course.id));
  // The function is passed, not called, so React runs it for the first render only. A new folding
  // on each render would forget what is open.
  const [folding] = useState(createFolding);
  // Follows the link alone. Unfolding every lesson by hand leaves it false, and the link still
  // offers to expand.
  const [expanded, setExpanded] = useState(false);
  const { isCollapsable, register, getIds } = useCollapsableIds();
  // Every node gets this object as a prop, so a change to one of these dependencies redraws them
  // all, memoized or not. Click handlers should therefore keep their identity between renders.
  const tree = useMemo(
    () => ({ folding, register, Row: Item, course, onLessonClick, onTopicClick, onQuizClick }),
    [folding, register, course, onLessonClick, onTopicClick, onQuizClick],
  );
  // Must stay below the hooks, since React needs the same hooks to run on every render, also while
  // the tree is not there yet.
  if (!courseTree || course.hideContentTable || !course.lessons?.length) return null;

  // Replaces the whole list, so folding all also closes what was opened by hand. The ids are read
  // at the press: with lessons 1 and 2 shown and topic 3 never shown inside 1, expanding opens 1
  // and 2, and topic 3 appears folded.
  const openOnly = (ids: number[]) => {
    folding.setOpened(ids);
    setExpanded(!expanded);
  };
  return (
    <View style={styles.tree}>
      <HookComponent
        Default={ContentTitleRow}
        Custom={getExternalCodeSetup().courseSingleApi.CourseContentTitle}
        {...{ t, labels, isCollapsable, expanded }}
        globalStyle={global}
        hideAll={() => openOnly([])}
        expand={() => openOnly(getIds())}
      />
      {course.lessons.map(({ section_title: title, lessons_list: ids }, at) => (
        <View key={at} style={at > 0 && styles.laterSection}>
          {title ? (
            <Text style={[global.courseRoundBoxSectionTitle, styles.sectionTitle]}>
              {t(builtKey(titleTrim(title)))}
            </Text>
          ) : null}
          <SectionLessons ids={ids} courseTree={courseTree} tree={tree} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tree: { marginTop: 28 },
  titleRow: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  title: { flex: 1 },
  link: { fontSize: 17 },
  laterSection: { marginTop: 20 },
  sectionTitle: { marginTop: 0 },
});
