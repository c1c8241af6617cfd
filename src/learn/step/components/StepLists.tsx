/*
 * Arranges a step's content list and materials in one of four ways: both behind a switch,
 * materials alone, the list alone, or nothing. The two boxes are prepared first, and the branches
 * below decide which is placed on the screen. Presses on topics open their screen from here, and
 * presses on quizzes go to a handler made by the context.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { LearnTopic } from '@/api/records';
import { HookComponent } from '@/hooks';
import { shadeColor } from '@/lib/colors';
import { openScreen } from '@/navigation';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { SegmentedControl } from '@/ui/widgets/SegmentedControl';
import { MaterialsList } from '../../components/MaterialsList';
import type { Step } from '../types';
import type { StepContext } from '../useStepContext';
import { LessonContent } from './LessonContent';

/**
 * Default for the title slot. It reads its text and style from useLook itself, so it needs none of
 * the props that a custom title is given.
 */
function MaterialsTitle() {
  const { t, global } = useLook();
  return (
    <Text role="heading" style={global.courseRoundBoxTitleAbove}>
      {t('lesson:materials')}
    </Text>
  );
}

interface Props {
  step: Step;
  context: StepContext;
  /**
   * StepView turns an empty string into undefined, so a plain truth check is enough below.
   */
  materials: string | undefined;
  showContentList: boolean;
}

/** The step's topics and quizzes, and its materials. Where it has both, a switch shows one of them. */
export function StepLists({ step, context, materials, showContentList }: Props) {
  const { kind, id, courseId } = step;
  const { t, global, colors, labels, navigation } = context;
  // 0 shows the content and 1 the materials, matching the order of the switch's values. The choice
  // lives outside the branches, so it outlasts a reload that briefly removes one of the lists.
  const [tabIndex, setTabIndex] = useState(0);

  // Topics belong to the step shown here, so its own id goes along as the lessonId.
  const onTopicPressed = (topic: LearnTopic) =>
    openScreen(navigation, 'LearnTopicSingleScreen', { id: topic.id, lessonId: id, courseId }, String(topic.id));
  // Creating the element doesn't mount it; only the box that a branch returns is rendered.
  const contentBox = (
    <View style={global.courseRoundBox}>
      <LessonContent
        topics={step.topics}
        quizzes={step.quizzes}
        onTopicPressed={onTopicPressed}
        navigateToQuiz={context.onQuizClick(kind, id)}
        isShowingOpenCourseForGuestUser={step.isOpenToGuest}
        videoWatchedIfLessonHasVideo={step.videoWatched && step.showVideo}
      />
    </View>
  );
  const materialsBox = (
    <View style={[global.courseRoundBox, styles.materials]}>
      <MaterialsList materials={materials} hookApi={step.hookApi} />
    </View>
  );

  // With the switch, the box that isn't selected is unmounted, not just hidden.
  if (materials && showContentList) {
    return (
      <View style={[styles.section, styles.switched]}>
        <SegmentedControl
          values={[t('lesson:content'), t('lesson:materials')]}
          selectedIndex={tabIndex}
          onChange={({ nativeEvent }) => setTabIndex(nativeEvent.selectedSegmentIndex)}
          fontStyle={global.boxDesc}
          activeFontStyle={{ color: colors.textColor }}
          fontSizeAdjustment={6}
          itemBgColor={colors.bodyFrontBg}
          backgroundColor={shadeColor(colors.textColor, 0.08)}
        />
        {tabIndex === 0 ? contentBox : materialsBox}
      </View>
    );
  }
  // Only the materials heading can be replaced through a slot; the content heading further down is
  // fixed.
  if (materials) {
    return (
      <View style={styles.section}>
        <HookComponent Default={MaterialsTitle} Custom={step.slots.MaterialsTitle} {...{ global, t }} />
        {materialsBox}
      </View>
    );
  }
  // A topic's list on its own waits until loading ends, while a lesson's list shows during a
  // reload.
  if (!showContentList || (kind === 'topic' && step.loading)) return null;
  return (
    <View style={styles.section}>
      <Text role="heading" style={global.courseRoundBoxTitleAbove}>
        {t('lesson:contentTitle', { label: labels[kind] })}
      </Text>
      {contentBox}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingTop: 20, paddingHorizontal: GUTTER },
  switched: { gap: 14 },
  materials: { paddingHorizontal: 15, paddingVertical: 12 },
});
