/*
 * Lays out a scrolling page with a large title above its children, and a header that holds only
 * the way back. The outer component builds the back button and passes it to the wrapped page as
 * header props.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';
import type { Navigation } from '@/navigation';
import { backButtonProfile } from '@/ui/buttons/backButton';
import { DEVICE_WIDTH, GUTTER, useTheme } from '@/ui/theme';
import { withHeader } from '../../components/withHeader';

interface Props {
  title: string;
  children: ReactNode;
}

/**
 * Wrapped once, outside any render. Wrapping it inside `TitledPage` would make a new component
 * type each time, and React would remount the page and lose its scroll position.
 */
const Page = withHeader()(function Page({ title, children }: Props) {
  const { global, colors } = useTheme();
  return (
    <ScrollView style={{ backgroundColor: colors.coursesBg }} contentContainerStyle={styles.content}>
      <Text role="heading" style={[global.iosStyleScreenTitle, { color: colors.headingsColor }]}>
        {title}
      </Text>
      {children}
    </ScrollView>
  );
});

/** A slice of a course under a large title, with the course's name on the way back. */
export function TitledPage({ navigation, backText, ...page }: Props & { navigation: Navigation; backText?: string }) {
  const { global } = useTheme();
  // The name beside the back button gets at most half of the screen's width.
  const headerLeft = backButtonProfile({ navigation, name: backText, global, textMaxWidth: DEVICE_WIDTH / 2 });
  return (
    <Page
      {...page}
      navigation={navigation}
      headerProps={{ headerLeft, headerTitle: null, headerRightStyle: styles.none }}
    />
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER, paddingBottom: 40, gap: 16 },
  // The course's name has the bar to itself.
  none: { flexGrow: 0, flexBasis: 'auto' },
});
