import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Group } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { dismissKeyboard } from '@/platform/keyboard';
import { IconButton } from '@/ui/icons';
import { useScrollableModal } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';
import { GroupAvatar } from './GroupAvatar';
import { GroupPickerModal } from './GroupPickerModal';
import { Pill } from './Pill';

interface Props {
  initialGroup?: Group | null;
  disabled?: boolean;
  onGroupSelected?: (group: Group | null) => void;
}

/** The pill of the group that is posted in. */
export function GroupSelect({ initialGroup = null, disabled, onGroupSelected }: Props) {
  const { t, colors } = useLook();
  const [group, setGroup] = useState(initialGroup);
  const { modalRef, openModal, closeModal } = useScrollableModal();
  const select = (chosen: Group | null) => {
    setGroup(chosen);
    onGroupSelected?.(chosen);
  };
  const open = () => {
    dismissKeyboard();
    openModal();
  };
  return (
    <View style={styles.row}>
      <Pill
        icon={{ fontIconName: 'users', weight: 400 }}
        label={group ? titleTrim(group.name) : t('group:selectGroup')}
        onPress={disabled ? undefined : open}
      >
        {group && <GroupAvatar group={group} size={22} radius={5} />}
      </Pill>
      {group && !initialGroup && (
        <IconButton
          aria-label={t('common:clear')}
          icon={{ fontIconName: 'times', weight: 200 }}
          size={16}
          hitSlop={9}
          tintColor={colors.textIconColor}
          pressHandler={() => select(null)}
        />
      )}
      <GroupPickerModal ref={modalRef} selected={group} onGroupSelected={select} close={closeModal} />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
