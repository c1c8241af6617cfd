/*
 * Puts the large title, the options button and the filter above the notifications.
 * NotificationsListHeader hands its props and the look to HookComponent, which has a default and a
 * custom header to draw with. The selection lives in the caller: filterProps brings it down, and
 * filterClickCallBack reports a new one.
 */
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { builtKey } from '@/i18n';
import { isColorDark } from '@/lib/colors';
import { SegmentedFilter } from '@/ui/filters';
import { LargeTitleHeader, type AnimatedNumber } from '@/ui/header';
import { FontManager, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { NotificationOptionsButton, type OptionsProps } from './NotificationOptionsButton';

/**
 * selectedFilter is the value, not the label, of one of the filters; the default header compares
 * it with 'unread'.
 */
export interface FilterProps {
  selectedFilter: string;
  filterClickCallBack: (filter: string) => void;
  filters: { value: string; label: string }[];
}

interface Props extends OptionsProps {
  /** A translation key. */
  screenTitle?: string;
  adjustedScroll: AnimatedNumber;
  filterProps: FilterProps;
}

/**
 * Without a screenTitle the options button goes as well, since it is drawn inside the large title.
 * It belongs to the unread list alone: for another filter renderAction is undefined.
 */
const DefaultHeader = (props: Props & { headerIsDark: boolean; fontSizeAdjustment: number }) => {
  const { screenTitle, filterProps, headerIsDark, fontSizeAdjustment } = props;
  const { global, t } = useLook({});
  return (
    <View style={[styles.container, global.bottomBorder]}>
      {screenTitle ? (
        <LargeTitleHeader
          title={t(builtKey(screenTitle))}
          scrollY={props.adjustedScroll}
          style={styles.header}
          renderAction={
            filterProps.selectedFilter === 'unread' ? () => <NotificationOptionsButton {...props} /> : undefined
          }
        />
      ) : null}
      <View style={styles.filterContainer}>
        <SegmentedFilter {...filterProps} {...{ headerIsDark, fontSizeAdjustment }} />
      </View>
    </View>
  );
};

/** The large title, the options and the choice between Unread and Read. */
export const NotificationsListHeader = (props: Props) => {
  // styles, t, colors and _globalStyles are passed on for a custom header. DefaultHeader doesn't
  // read them and takes its look from the hook.
  const { global, colors, t } = useLook({});
  return (
    <HookComponent
      Default={DefaultHeader}
      Custom={getExternalCodeSetup().notificationsScreenApi.NotificationsListHeaderComponent}
      {...props}
      {...{ styles, t, colors }}
      _globalStyles={global}
      selectedFilter={props.filterProps.selectedFilter}
      headerIsDark={isColorDark(colors.headerBg)}
      fontSizeAdjustment={FontManager.applyFontHeightAdjustment(0, 'bodyText')}
    />
  );
};

const styles = StyleSheet.create({
  container: { paddingHorizontal: GUTTER, paddingBottom: 14 },
  header: { marginBottom: 12 },
  filterContainer: { width: '100%', maxWidth: 400, alignSelf: 'center' },
});
