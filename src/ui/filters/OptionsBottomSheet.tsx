/*
 * Shows a set of options in a sheet at the bottom of the screen and reports the one that is
 * pressed. The options become filters for FilterList, whose presses come back through one handler
 * that asks for the close and then passes the option on. Whether the sheet is open is the owner's
 * state: visible comes in, and onRequestClose only asks for it to change. The list stands bare
 * where more options can be loaded, and inside a scroll view otherwise.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { capitalizeString } from '@/lib/text';
import type { IconRecord } from '../icons';
import { useLook, type Look } from '../theme/look';
import { BottomModal, SheetScrollView } from '../modals';
import { FilterList, type PagedOptions } from './FilterList';

export interface SheetOption {
  text: string;
  value: string;
  icon?: IconRecord;
}

export interface OptionsBottomSheetProps extends PagedOptions, Look {
  options?: SheetOption[];
  visible: boolean;
  onRequestClose: () => unknown;
  /** The sheet has gone. */
  onClose?: () => unknown;
  onSelect: (option: any) => unknown;
  /** The value of what is chosen now. */
  selectedOption?: string;
  renderHeader?: (close: () => unknown) => ReactNode;
  maxHeight?: number;
  /** The content scrolls, so that a pull doesn't move the sheet. */
  enableScroll?: boolean;
  style?: StyleProp<ViewStyle>;
}

const ROW = 52;
const HEADER = 74;
const MARGIN = 20;

/** Lets one option be chosen, and closes. */
export const OptionsBottomSheet = (props: OptionsBottomSheetProps) => {
  const { options = [], onRequestClose, renderHeader, isListHasLoadMoreOptions } = props;
  const look = useLook(props);
  const { bottom } = useSafeAreaInsets();

  // Room for one row per option, the safe area, a margin and, where there is one, the header.
  // Three options with a header over a safe area of 34 give 52 * 3 + 34 + 20 + 74 = 284. It counts
  // only where maxHeight is missing or 0.
  const minHeight = ROW * options.length + bottom + MARGIN + (renderHeader ? HEADER : 0);
  // The request to close goes out first, so the owner has been asked to close by the time onSelect
  // runs; filters.test.tsx holds this order.
  const select = (option: SheetOption) => {
    onRequestClose();
    props.onSelect(option);
  };
  // Each option is copied with a label added, so the records of the owner stay as they are.
  const list = (
    <FilterList
      {...look}
      filters={options.map((option) => ({ ...option, label: capitalizeString(option.text) }))}
      selectedFilter={props.selectedOption}
      filterClickCallBack={select}
      isListHasLoadMoreOptions={isListHasLoadMoreOptions}
      filterListProps={props.filterListProps}
      loadMore={props.loadMore}
      style={[styles.list, isListHasLoadMoreOptions && styles.pages]}
    />
  );
  return (
    <BottomModal
      visible={props.visible}
      onRequestClose={onRequestClose}
      onClose={props.onClose}
      disableSwipe={props.enableScroll}
    >
      <View
        style={[
          styles.panel,
          {
            ...(props.maxHeight ? { height: props.maxHeight } : { minHeight }),
            paddingTop: renderHeader ? 0 : MARGIN,
            paddingBottom: isListHasLoadMoreOptions ? 100 : bottom,
            backgroundColor: look.colors.filterBottomSheetBg,
          },
          props.style,
        ]}
      >
        <View style={[look.global.modalHandleStyle, styles.handle]} />
        {renderHeader?.(onRequestClose)}
        {isListHasLoadMoreOptions ? list : <SheetScrollView style={styles.scroller}>{list}</SheetScrollView>}
      </View>
    </BottomModal>
  );
};

const styles = StyleSheet.create({
  panel: { width: '100%', flexShrink: 1, borderTopLeftRadius: 10, borderTopRightRadius: 10, overflow: 'hidden' },
  scroller: { flexGrow: 0, flexShrink: 1 },
  handle: { position: 'absolute', top: 6, alignSelf: 'center', zIndex: 1 },
  list: { paddingTop: 10, paddingHorizontal: 20, backgroundColor: 'transparent' },
  pages: { flex: 1 },
});
