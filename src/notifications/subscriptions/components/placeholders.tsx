/*
 * Shows the outlines of the filter chips and subscription rows while their data loads, with an
 * optional delay before they appear.
 */
import { StyleSheet, View } from 'react-native';
import { DelayedLoader, DelayedRows, LoadingPlaceholder } from '@/ui/loaders';
import { GUTTER, useTheme } from '@/ui/theme';

export const SubscriptionFiltersPlaceholder = ({ delay }: { delay?: number }) => {
  const { global } = useTheme();
  const chip = <LoadingPlaceholder type="metaTextLine" width={100} height={30} borderRadius={15} />;
  return (
    <DelayedLoader loaderDelay={delay} renderChildrenDirectly>
      <View style={[styles.chips, global.bottomBorder]}>
        {chip}
        {chip}
      </View>
    </DelayedLoader>
  );
};

/**
 * Forum rows get slightly rounded pictures, matching the real row's radius of 4, and a single
 * short line. Other types, and no type, use the default lines of DelayedRows.
 */
export const SubscriptionItemsPlaceholder = ({ type, ...rows }: { type?: string; count?: number; delay?: number }) =>
  type === 'forum' ? (
    <DelayedRows {...rows} avatarSize={40} cornerRadius={4} lines={['40%']} />
  ) : (
    <DelayedRows {...rows} avatarSize={40} />
  );

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', gap: 5, paddingHorizontal: GUTTER, paddingVertical: 12 },
});
