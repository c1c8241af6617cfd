/** What stands in a step's place until it is loaded. Each has a way back. */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Lesson } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Navigation } from '@/navigation';
import { titleOf } from '@/store/viewModels/shared';
import { backButton } from '@/ui/buttons/backButton';
import { ContentPlaceholder, SmallContentPlaceholder } from '@/ui/loaders';
import { GUTTER, useTheme } from '@/ui/theme';
import { LoadFailure, LoadSpinner } from '@/ui/widgets/withLoadingController';
import { StepHeaderBar, useHeaderColor } from './StepHeader';

/**
 * Navigation is all that these views share, because the way back has to work before there is a
 * step.
 */
interface Props {
  navigation: Navigation;
}

/**
 * The common shell of the three views below: page background, the same bar as the loaded step, and
 * the content under it. It uses the plain back button, since the one leading to the course needs a
 * step's data.
 */
function Frame({ navigation, right, children }: Props & { right?: ReactNode; children: ReactNode }) {
  const { colors } = useTheme();
  const headerColor = useHeaderColor();
  return (
    <View style={[styles.page, { backgroundColor: colors.bodyFrontBg }]}>
      <StepHeaderBar backToCourse={backButton({ navigation, headerColor })} prevNext={right} />
      {children}
    </View>
  );
}

/**
 * The widths differ by one so that each can serve as its own key; with equal widths the keys would
 * clash.
 */
function PrevNextPlaceholder() {
  const { global } = useTheme();
  return (
    <View style={styles.buttons}>
      {[64, 65].map((width) => (
        <View key={width} style={[global.wrappedTextButton, styles.faint, { width }]} />
      ))}
    </View>
  );
}

/**
 * Takes a lesson record that may already carry a title. If so, the title is readable at once and
 * only the rest is sketched; an empty one gets a grey bar in its place.
 */
export function LessonLoadingPlaceholder({ lesson, navigation }: Props & { lesson: Lesson }) {
  const { global, colors } = useTheme();
  // Read from the lesson's setup by name, because this placeholder serves lessons only.
  // HookComponent gets it beside the default and also passes the global styles on.
  const Custom = getExternalCodeSetup().lessonSingleScreenApi.PrevNextPlaceholder;
  const title = titleOf(lesson.title);
  const base = colors.headingsColor;
  return (
    <Frame navigation={navigation} right={<HookComponent Default={PrevNextPlaceholder} {...{ Custom, global }} />}>
      <View style={[styles.title, { borderBottomColor: colors.borderColor }]}>
        {title ? (
          <Text style={global.courseHeaderTitle}>{title}</Text>
        ) : (
          <SmallContentPlaceholder base={base} style={styles.noTitle} />
        )}
        <SmallContentPlaceholder base={base} style={styles.count} />
      </View>
      <ContentPlaceholder base={base} style={styles.text} />
    </Frame>
  );
}

/**
 * Leaves the right side of the bar empty and doesn't sketch the page.
 */
export const StepSpinner = ({ navigation }: Props) => (
  <Frame navigation={navigation}>
    <LoadSpinner />
  </Frame>
);

/**
 * The text may be null and is handed on unchanged, as is retry, so the caller decides what is
 * loaded again.
 */
export const StepFailure = ({ navigation, text, retry }: Props & { text: string | null; retry: () => void }) => (
  <Frame navigation={navigation}>
    <LoadFailure text={text} retry={retry} />
  </Frame>
);

/**
 * The minimum height of the title block holds for both the real title and its grey bar, which
 * limits how far the text below moves between them.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  buttons: { flexDirection: 'row', gap: 4 },
  faint: { opacity: 0.1 },
  title: {
    minHeight: 68,
    paddingHorizontal: GUTTER,
    paddingTop: 8,
    paddingBottom: 14,
    gap: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  noTitle: { width: 170, height: 30 },
  count: { width: 100 },
  text: { padding: 20 },
});
