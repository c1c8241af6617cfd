/*
 * Builds the top of a step's screen: a bar with a way back, comments and previous/next buttons,
 * then the title. StepHeader prepares the buttons and passes one shared set of props to two slots,
 * each of which a custom component can replace. StepHeaderBar is the default for the first slot
 * and takes finished nodes, which lets the waiting views use the same bar without a loaded step.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { FakeHeader, type FakeHeaderProps } from '@/ui/header/FakeHeader';
import { headerIconOnPage } from '@/ui/header/headerIconOnPage';
import { IconButton } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { backToCourseButton } from '../../components/backToCourseButton';
import { CourseHeaderTitle } from '../../components/CourseHeaderTitle';
import { PrevNextButtons } from '../../components/PrevNextButtons';
import type { EmbeddingProps, Step } from '../types';
import type { StepContext } from '../useStepContext';

/**
 * Defined once outside the components, so the same object is passed on each redraw.
 */
const forGuestsToo = { actionOnGuestLogin: 'showAlways' } as const;

/** The bar has the page's background. */
export const useHeaderColor = () => headerIconOnPage(useTheme().colors);

interface BarProps extends Pick<FakeHeaderProps, 'headerLeftStyle' | 'style' | 'headerRightAuthWrapperProps'> {
  /**
   * Both nodes may be absent: an embedded step can hide its way back, and StepSpinner has nothing
   * on the right.
   */
  backToCourse?: ReactNode;
  prevNext?: ReactNode;
}

export function StepHeaderBar({ backToCourse, prevNext, headerLeftStyle, style }: BarProps) {
  const { colors } = useTheme();
  return (
    <FakeHeader
      {...{ headerLeftStyle, style }}
      headerBgColor={colors.bodyFrontBg}
      headerLeft={backToCourse}
      headerRight={prevNext}
      headerRightAuthWrapperProps={forGuestsToo}
    />
  );
}

interface Props {
  step: Step;
  context: StepContext;
  embedding: EmbeddingProps;
  onTimePassed: (seconds: number) => void;
  openComments: () => void;
}

/** The bar with its buttons, and the title below it. */
export function StepHeader({ step, context, embedding, onTimePassed, openComments }: Props) {
  const { t, colors, course, navigation } = context;
  const { courseRouteName, viewModel } = step;
  const headerColor = useHeaderColor();
  // Both ids are needed to count as embedded. With a courseId but no lessonId, the two hide flags
  // have no effect and the buttons stay.
  const isEmbedded = Boolean(embedding.courseId && embedding.lessonId);
  const hidePrevNext = isEmbedded && Boolean(embedding.hidePrevNext);

  // The course can still be missing, and is then passed on as it is. Otherwise its id is replaced
  // by the step's courseId.
  const backToCourse =
    isEmbedded && embedding.hideBackToCourse
      ? null
      : backToCourseButton({
          course: course && { ...course, id: step.courseId },
          navigation,
          headerColor,
          courseRouteName,
        });
  // The comments button depends on canComment alone, so it remains when an embedding hides
  // previous/next.
  const prevNext = (
    <View style={styles.buttons}>
      {viewModel.canComment && (
        <IconButton
          aria-label={t('lesson:comments')}
          icon={{ fontIconName: 'comment-square-dots', weight: 400 }}
          size={25}
          hitSlop={5}
          tintColor={headerColor}
          pressHandler={openComments}
        />
      )}
      {!hidePrevNext && (
        <HookComponent
          Default={PrevNextButtons}
          Custom={getExternalCodeSetup()[step.hookApi].PrevNextComponent}
          {...context}
          colors={{ ...colors, headerIconColor: headerColor }}
        />
      )}
    </View>
  );

  // Order matters here: the step's header props override the context, and the keys after them
  // override both. This is also how onTimePassed reaches a custom header.
  const shared = {
    ...context,
    ...step.slotProps.header,
    paddingTop: 8,
    backToCourse,
    onTimePassed,
    hidePrevNext,
    prevNext,
  };
  // Props written after the shared ones win over them, so the slot props can't change the title or
  // the bar's background.
  return (
    <>
      <HookComponent
        Default={StepHeaderBar}
        Custom={step.slots.Header}
        {...shared}
        headerLeftStyle={styles.left}
        style={{ backgroundColor: colors.bodyFrontBg }}
        headerRightAuthWrapperProps={forGuestsToo}
      />
      <HookComponent
        Default={CourseHeaderTitle}
        Custom={step.slots.Title}
        {...shared}
        title={viewModel.title}
        subtitle={step.subtitle}
      />
    </>
  );
}

const styles = StyleSheet.create({
  left: { marginLeft: -10 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
