/*
 * Draws a page's title, or a placeholder while it is undefined, and lets custom code take over the
 * drawing. A replacement gets the title both as a value that may still be missing and as a
 * promise, which an effect resolves once a title has stood for a moment.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { SmallContentPlaceholder } from '@/ui/loaders/ContentPlaceholder';
import { DEVICE_WIDTH, useTheme } from '@/ui/theme';

const RESOLVE_DELAY = 10;

function createPending() {
  let resolve!: (title: string) => void;
  const promise = new Promise<string>((given) => (resolve = given));
  return { promise, resolve };
}

const Title = ({ title }: { title?: string }) => {
  const { global, colors } = useTheme();
  return title === undefined ? (
    <View testID="title-placeholder">
      <SmallContentPlaceholder base={colors.headingsColor} style={styles.placeholder} />
    </View>
  ) : (
    <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
      {title}
    </Text>
  );
};

/** Shimmers until the title is known. */
export function PageTitle({ title }: { title?: string }) {
  const { colors } = useTheme();
  // Made on the first render only, so custom code keeps one promise however often the title
  // changes.
  const [pending] = useState(createPending);
  useEffect(() => {
    if (title === undefined) return undefined;
    // A title replaced within 10 ms never reaches the promise; after it has resolved, later titles
    // change nothing there.
    const timer = setTimeout(() => pending.resolve(title), RESOLVE_DELAY);
    return () => clearTimeout(timer);
  }, [title, pending]);

  return (
    <HookComponent
      Default={Title}
      Custom={getExternalCodeSetup().pageScreenHooksApi.PageScreenTitle}
      colors={colors}
      title={title}
      titlePromise={pending.promise}
      styles={styles}
    />
  );
}

export const TITLE_WIDTH = 0.6 * DEVICE_WIDTH;

const styles = StyleSheet.create({ placeholder: { width: TITLE_WIDTH, height: 28, borderRadius: 14 } });
