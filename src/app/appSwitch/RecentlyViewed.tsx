/*
 * Draws the two views of the apps that were opened before: a page with the selected one, and a
 * sheet that lists them all. Neither keeps any state. The selected record comes in as a prop, and
 * presses go out through callbacks, so whoever renders them has to pass the new selection back.
 * Choosing a row only reports it; opening the app takes a press on the View App button, which both
 * views have.
 */
import type { Ref } from 'react';
import { Dimensions, Pressable, StyleSheet, Text, View } from 'react-native';
import { CloseButton } from '@/ui/buttons';
import { Icon } from '@/ui/icons';
import { ScrollableModal, type SheetControls } from '@/ui/modals';
import { signatureFont } from '@/ui/theme/signatureFont';
import { HEADERHEIGHT, TQ_DARK_COLOR, TQ_SIGNATURE_ORANGE_COLOR, WHITE_COLOR } from '@/ui/theme';
import type { AppSwitchRecord } from './recentList';
import { COLUMN_WIDTH, SignatureButton } from './SignatureButton';

/**
 * Without onOpenList the box still shows the name, but has no button role, no arrow and no
 * reaction to a press.
 */
interface PickerProps {
  selected: AppSwitchRecord;
  /** None where there is nothing to choose from. */
  onOpenList?: () => void;
  /**
   * Gets no record, so the caller has to open the one it passes as selected.
   */
  onView: () => void;
  onScan: () => unknown;
}

/** The app that was looked at last, ready to be opened again. */
export const Picker = ({ selected, onOpenList, onView, onScan }: PickerProps) => (
  <View style={styles.page}>
    <Text role="heading" style={styles.heading}>
      Recently Viewed
    </Text>
    <Pressable
      accessibilityRole={onOpenList && 'button'}
      disabled={!onOpenList}
      onPress={onOpenList}
      style={styles.box}
    >
      <Text numberOfLines={1} style={styles.name}>
        {selected.site_name}
      </Text>
      {onOpenList && <Icon icon={{ fontIconName: 'angle-down', weight: 400 }} tintColor={TQ_DARK_COLOR} size={24} />}
    </Pressable>
    <SignatureButton label="View App" onPress={onView} />
    <SignatureButton isOutlined debounce={0} label="Scan QR Code" onPress={onScan} />
  </View>
);

interface ModalProps {
  modalRef: Ref<SheetControls>;
  /**
   * Each site_url may occur only once: it is the key of the row and decides which row is checked,
   * so two records with the same address would clash as keys and both be ticked.
   */
  list: AppSwitchRecord[];
  selected: AppSwitchRecord;
  /**
   * Called for the row that is already checked, too.
   */
  onSelect: (record: AppSwitchRecord) => void;
  onView: () => void;
  /**
   * For the button in the sheet's header only; the sheet itself is given onClose.
   */
  onCloseButton: () => void;
  onClose: () => void;
}

/** All apps that were scanned on this phone. */
export const RecentAppsModal = ({ modalRef, list, selected, onSelect, onView, onCloseButton, onClose }: ModalProps) => (
  <ScrollableModal
    innerRef={modalRef}
    adjustToContentHeight={false}
    modalHeight={Dimensions.get('window').height - HEADERHEIGHT - 20}
    onClose={onClose}
    scrollViewProps={{ style: styles.list }}
    HeaderComponent={
      <View style={styles.header}>
        <Text role="heading" style={styles.heading}>
          Recently Viewed
        </Text>
        <CloseButton onClose={onCloseButton} />
      </View>
    }
    FooterComponent={
      <View style={styles.footer}>
        <SignatureButton label="View App" onPress={onView} />
      </View>
    }
  >
    {list.map((record, at) => {
      // Compared by address and not by identity, so a copy of the record, such as one read again
      // from storage, still finds its row.
      const isSelected = record.site_url === selected.site_url;
      // The line is drawn between rows and not after the last: of three, the rows at 0 and 1 get
      // it, and a single row has none.
      return (
        <Pressable
          key={record.site_url}
          role="radio"
          aria-checked={isSelected}
          onPress={() => onSelect(record)}
          style={[styles.row, at < list.length - 1 && styles.divided]}
        >
          <Text numberOfLines={1} style={styles.name}>
            {record.site_name}
          </Text>
          {isSelected && (
            <Icon
              icon={{ fontIconName: 'check', weight: 400 }}
              tintColor={TQ_SIGNATURE_ORANGE_COLOR}
              size={24}
              rtlStyleFix="handled"
            />
          )}
        </Pressable>
      );
    })}
  </ScrollableModal>
);

/**
 * Fetched once when the module loads, and spread into the styles before their own size and colour,
 * so that those win.
 */
const font = signatureFont();
/**
 * The const assertion keeps 'row' and 'center' as literal types; widened to string, they wouldn't
 * fit the style types below.
 */
const inRow = { flexDirection: 'row', alignItems: 'center' } as const;

/**
 * In the box and in the rows, the name's flex of 1 takes the width that is left, which pushes the
 * arrow or the tick to the far end and makes a long name shorten instead.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, backgroundColor: WHITE_COLOR },
  heading: { ...font, fontSize: 20, color: TQ_DARK_COLOR },
  box: {
    ...inRow,
    width: COLUMN_WIDTH,
    minHeight: 50,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: '#c6c6c8',
    borderRadius: 12,
  },
  name: { flex: 1, ...font, fontSize: 18, color: TQ_DARK_COLOR },
  header: { ...inRow, justifyContent: 'space-between', padding: 20 },
  list: { flexGrow: 1 },
  row: { ...inRow, height: 60, marginHorizontal: 20 },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: '#c6c6c8' },
  footer: { paddingVertical: 16 },
});
