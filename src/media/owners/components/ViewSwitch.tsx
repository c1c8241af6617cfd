/*
 * Draws the switch between photos and albums, which only dispatches the chosen filter; PhotosTab
 * then swaps the grid, and with it this switch.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { builtKey } from '@/i18n';
import { isColorDark } from '@/lib/colors';
import { SegmentedFilter } from '@/ui/filters';
import { DEVICE_WIDTH, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { albumFilters } from '../actions';
import type { Owner } from '../owner';

/** Photos or albums. */
export function ViewSwitch({ owner, selected }: { owner: Owner; selected: string }) {
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  // Labels come from the profile texts for groups as well: 'my-photos' is looked up as
  // profile:my-photos.
  return (
    <View style={[styles.row, global.headerBorder, { backgroundColor: colors.headerBg }]}>
      <SegmentedFilter
        filters={albumFilters.map((value) => ({ value, label: t(builtKey(`profile:${value}`)) }))}
        selectedFilter={selected}
        filterClickCallBack={(filter) => dispatch(owner.side.actions.setFilterPhoto(filter))}
        headerIsDark={isColorDark(colors.headerBg)}
      />
    </View>
  );
}

/**
 * Gives undefined when the owner has no getHeaderLeft, and the bar then has no back button. Its
 * text may take up half the screen.
 */
export const backButtonOf = ({ getHeaderLeft }: Owner) => getHeaderLeft?.({ textMaxWidth: DEVICE_WIDTH / 2 });

const styles = StyleSheet.create({ row: { paddingHorizontal: GUTTER, paddingTop: 4, paddingBottom: 12 } });
