/*
 * Shows one of four things on a card: why a course can't be joined, the member's progress, what
 * the course includes, or a placeholder. CourseStatusBox first decides whether there is a card at
 * all, asking custom code before its own check. Status then goes through the cases in a fixed
 * order, and the first that fits hides those after it. Custom code can also replace the progress
 * row, which gets its texts, colours and date formatter as props.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import type { CourseTree } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { shortContent } from '@/lib/text';
import { Icon } from '@/ui/icons';
import { SmallContentPlaceholder } from '@/ui/loaders';
import { useLook, type Look } from '@/ui/theme/look';
import { ProgressCircle, TRACK_COLOR } from '../../tree/components/ProgressCircle';
import { makeLookUpTable } from '../../tree/studyOrder';
import type { FullCourse } from '../fullViewModel';
import { CourseIncludes, type IncludesProps } from './CourseIncludes';
import { useCourseDate } from './CourseTitleBlock';

interface ProgressProps extends Required<Look> {
  courseVM: FullCourse;
  /**
   * Text styles for the title and the percentage. ProgressDetails takes them in as texts, because
   * the name styles already belongs to the style sheet of this module.
   */
  styles: Record<'title' | 'progressText', StyleProp<TextStyle>>;
  formatDateFunc: (date: string) => string;
}

function ProgressDetails({ courseVM, t, global, colors, styles: texts, formatDateFunc }: ProgressProps) {
  const { hasAccess, completed, progression, modifiedDate } = courseVM;
  const status = completed ? 'course:completed' : 'course:inProgress';
  return (
    <View style={styles.row}>
      <View style={styles.fill}>
        <Text style={texts.title}>{t(hasAccess ? status : 'course:enrolled')}</Text>
        {modifiedDate ? (
          <Text
            style={global.courseDate}
          >{`${t('course:lastActivity').trimEnd()} ${formatDateFunc(modifiedDate)}`}</Text>
        ) : null}
      </View>
      <Text style={texts.progressText}>{`${progression}%`}</Text>
      <ProgressCircle
        size={32}
        thickness={3}
        isCompleted={completed}
        progress={progression}
        colors={colors}
        progressColor={colors.highlightColor}
        unfilledColor={TRACK_COLOR}
        checkIcon={
          <Icon fontIconName="check" weight={200} size={36} tintColor={colors.successColor} rtlStyleFix="handled" />
        }
      />
    </View>
  );
}

/**
 * Counts the entries of the lookup tables built from the tree. Without lessons it gives no numbers
 * at all, so that an unloaded tree isn't taken for a course with zero steps. If the tree holds no
 * quiz, the course's own list decides: 0 in the table and 2 in quizzes gives 2.
 */
function countSteps(courseTree: CourseTree | undefined, { quizzes }: FullCourse) {
  if (!courseTree?.lessons) return { lCount: '', tCount: '', qCount: '' } as const;
  const { lesson, topic, quiz } = makeLookUpTable(courseTree);
  const sizeOf = (table: object) => Object.keys(table).length;
  return { lCount: sizeOf(lesson), tCount: sizeOf(topic), qCount: sizeOf(quiz) || (quizzes?.length ?? 0) };
}

interface Props extends Pick<IncludesProps, 'courseVM' | 'online' | 'navigation'> {
  courseTree?: CourseTree;
  hasStarted: boolean;
}

function Status({ courseTree, hasStarted, ...props }: Props) {
  const { courseVM } = props;
  const look = useLook();
  const { global, colors } = look;
  const formatDateFunc = useCourseDate();

  // Comes before the progress check, so a course that can't be joined shows its reason even if
  // hasStarted is true.
  if (!courseVM.canEnroll) {
    return (
      <View style={styles.row}>
        <Text style={[global.courseRoundBoxTitle, styles.fill]}>
          {shortContent(courseVM.incompletePrerequisiteMessage)}
        </Text>
      </View>
    );
  }
  // A course still to be bought shows what it includes, even when it has been started.
  const isForSale = courseVM.purchasable && !courseVM.hasAccess;
  if (hasStarted && !isForSale) {
    return (
      <HookComponent
        Default={ProgressDetails}
        Custom={getExternalCodeSetup().courseSingleApi.CourseStartedHeaderDetails}
        {...look}
        {...{ courseVM, formatDateFunc }}
        styles={{ title: global.courseRoundBoxTitle, progressText: global.courseRoundBoxItemCount }}
      />
    );
  }
  // A course for sale doesn't wait for its tree: countSteps accepts undefined. Any other course
  // gets the placeholder until the tree is there.
  if (isForSale || courseTree) return <CourseIncludes {...props} {...countSteps(courseTree, courseVM)} />;
  return (
    <View style={styles.row}>
      <SmallContentPlaceholder base={colors.headingsColor} style={styles.placeholder} />
    </View>
  );
}

/** What a course includes, how far one has come in it, or why it can't be taken. */
export function CourseStatusBox(props: Props) {
  const { courseVM, hasStarted, courseTree } = props;
  const { colors } = useLook();
  const isHidden = getExternalCodeSetup().courseSingleApi.isCourseStatusHidden(courseVM, hasStarted, courseTree);
  // With no message the card would hold an empty row, so a plain gap takes its place.
  if (isHidden || (!courseVM.canEnroll && !courseVM.incompletePrerequisiteMessage))
    return <View style={styles.spacer} />;
  return (
    <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
      <Status {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  spacer: { height: 50 },
  card: { borderRadius: 12, boxShadow: '0 2px 8px rgba(0, 0, 0, 0.08)' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 74,
    paddingHorizontal: 20,
    paddingVertical: 14,
  },
  fill: { flex: 1, gap: 2 },
  placeholder: { width: 160 },
});
