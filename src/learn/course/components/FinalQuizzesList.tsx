/*
 * Lists a course's final quizzes under a heading, with a separator component around the rows. Each
 * quiz is turned into a view model for display, while the access checks and the click handler work
 * on the original tree node. Custom code can replace the heading and each row, and gets the same
 * press handler as the built-in row.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { TreeNode } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { alert } from '@/platform/alert';
import { quizToViewModel } from '@/quiz/viewModel';
import { Icon } from '@/ui/icons';
import { useLook, type Look } from '@/ui/theme/look';
import { isFinalQuizUnlocked, whyLocked } from '../../tree/access';
import { Separated } from '../../tree/components/CourseContentNode';
import { stepIcons } from '../../tree/components/Item';
import { StepListItem } from '../../tree/components/StepListItem';

const Title = ({ t, global }: Required<Omit<Look, 'colors'>>) => (
  <Text role="heading" style={global.courseRoundBoxTitleAbove}>
    {t('course:finalQuizzes')}
  </Text>
);

/**
 * Custom rows receive the icon as IconComponent. This adapter passes it to StepListItem under the
 * name that component uses, beforeLabel.
 */
const QuizRow = ({ IconComponent, ...row }: ComponentProps<typeof StepListItem> & { IconComponent: ReactNode }) => (
  <StepListItem {...row} beforeLabel={IconComponent} />
);

interface Props {
  quizzes: TreeNode[];
  onQuizClick: (quiz: TreeNode) => void;
  /** The course is yet to be bought. */
  locked: boolean;
  isShowingOpenCourseForGuestUser: boolean;
}

/** The quizzes at the end of a course. */
export function FinalQuizzesList({ quizzes, onQuizClick, locked, isShowingOpenCourseForGuestUser }: Props) {
  const { t, global, colors } = useLook();
  const hooks = getExternalCodeSetup().courseSingleApi;
  const icon = <Icon icon={stepIcons.quiz} size={20} tintColor={colors.descLightTextColor} rtlStyleFix="handled" />;

  const rows = quizzes.map((quiz) => {
    const item = quizToViewModel(quiz);
    // Also goes to the row as allowNavigation. It isn't enough to open the quiz, since press
    // checks locked as well.
    const isAllowed = isFinalQuizUnlocked(quiz, locked, isShowingOpenCourseForGuestUser);
    const message = whyLocked(quiz);
    const press = () => {
      // There are three outcomes. An allowed quiz in a course that isn't locked opens, a quiz that
      // isn't allowed explains itself if there is a message, and in all other cases the press does
      // nothing.
      if (isAllowed && !locked) onQuizClick(quiz);
      else if (!isAllowed && message) alert(message);
    };
    return (
      <HookComponent
        key={quiz.id}
        Default={QuizRow}
        Custom={hooks.CourseQuizItem}
        {...{ item, global, colors }}
        style={global.courseContentBoxItem}
        skipProgress={item.completed === true}
        allowNavigation={isAllowed}
        onPress={press}
        IconComponent={icon}
      />
    );
  });
  return (
    <View style={styles.section}>
      <HookComponent Default={Title} Custom={hooks.QuizSectionTitle} global={global} t={t} />
      <View style={global.courseRoundBox}>
        <Separated>{rows}</Separated>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ section: { marginTop: 28 } });
