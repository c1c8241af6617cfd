/*
 * Shows the chosen group as a pill with its picture, or a pill that asks for a choice, and keeps
 * the sheet with the list of groups beside it. Pressing either pill opens the sheet. The group
 * isn't stored here: a choice goes out through `onGroupSelected`, and the pill changes once the
 * caller passes the new group in.
 */
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Group } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { dismissKeyboard } from '@/platform/keyboard';
import { IconButton } from '@/ui/icons';
import { useScrollableModal, type SheetControls } from '@/ui/modals';
import { DEVICE_WIDTH } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { GroupAvatar } from './GroupAvatar';
import { GroupPickerModal } from './GroupPickerModal';
import { Pill } from './Pill';

/**
 * The cross appears only if `onRemove` is given, so leaving out the handler is how a group is made
 * permanent.
 */
function SimpleGroupItem({ group, onPress, onRemove }: { group: Group; onPress?: () => void; onRemove?: () => void }) {
  const { t, colors } = useLook();
  return (
    <>
      <Pill name={t('group:selectGroup')} label={titleTrim(group.name)} labelStyle={styles.name} onPress={onPress}>
        <GroupAvatar group={group} size={22} radius={5} />
      </Pill>
      {onRemove && (
        <IconButton
          aria-label={t('common:clear')}
          icon={{ fontIconName: 'times', weight: 200 }}
          size={16}
          hitSlop={9}
          tintColor={colors.textIconColor}
          pressHandler={onRemove}
        />
      )}
    </>
  );
}

interface Props {
  group?: Group | null;
  isRemovable?: boolean;
  disabled?: boolean;
  /** Lets others open the list of groups too. */
  pickerRef?: Ref<SheetControls>;
  /**
   * Null comes from the cross; the list hands over a group.
   */
  onGroupSelected?: (group: Group | null) => void;
}

/** The pill of the group that is posted in. */
export function GroupSelect({ group = null, isRemovable, disabled, pickerRef, onGroupSelected }: Props) {
  const { t } = useLook();
  const { modalRef, openModal, closeModal } = useScrollableModal();
  // The keyboard goes away first, as the sheet's search bar takes the focus by itself. Dismissing
  // it afterwards could close the keyboard that the search has just opened.
  const open = () => {
    dismissKeyboard();
    openModal();
  };
  // Undefined, rather than a function that does nothing, because Pill disables itself when it has
  // no handler. Only the pill is stopped: the sheet is still rendered, and `pickerRef` is still
  // passed to it.
  const onPress = disabled ? undefined : open;
  return (
    <View style={styles.row}>
      {group ? (
        <SimpleGroupItem
          group={group}
          onPress={onPress}
          onRemove={isRemovable ? () => onGroupSelected?.(null) : undefined}
        />
      ) : (
        <Pill icon={{ fontIconName: 'users', weight: 400 }} label={t('group:selectGroup')} onPress={onPress} />
      )}
      <GroupPickerModal
        ref={modalRef}
        innerRef={pickerRef}
        selected={group}
        onGroupSelected={(chosen) => onGroupSelected?.(chosen)}
        close={closeModal}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  // The room beside the pill that opened the list, and the cross.
  name: { maxWidth: DEVICE_WIDTH - 180 },
});
