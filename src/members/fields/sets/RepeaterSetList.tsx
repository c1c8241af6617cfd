/*
 * Lists the sets of one repeater group. Sets marked as removed are left out and the rest follow
 * the dragged order, so the list shows changes that have not been sent yet. Outside the editing
 * mode a row opens its set and the footer adds another; inside it the rows are sorted and removed
 * instead.
 */
import { useMemo } from 'react';
import { ActivityIndicator, StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import type { ProfileFieldGroup } from '@/api/records';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { SortableList } from '@/ui/widgets';
import { formatRepeaterData, inOrder, keyOfSet, type RepeaterSet } from './repeaters';
import { RepeaterSetRow } from './RepeaterSetRow';

interface Props extends Look {
  group: ProfileFieldGroup;
  editing: boolean;
  /**
   * These are ids of entries, not positions of sets.
   */
  deleted: number[];
  order: number[];
  loading: boolean;
  addRepeaterLoading: boolean;
  onSelect: (set: RepeaterSet) => unknown;
  onAdd: (group: ProfileFieldGroup) => unknown;
  onDelete: (set: RepeaterSet) => unknown;
  /**
   * The positions index into the `sets` given with them: for A, B, C the positions 2, 0, 1 mean C,
   * A, B.
   */
  onOrderChange: (sets: RepeaterSet[], positions: number[]) => unknown;
  containerStyle?: StyleProp<ViewStyle>;
}

const AddButton = (props: Props) => {
  const { group, loading, addRepeaterLoading, onAdd } = props;
  const { t, global, colors } = useLook(props);
  // The spinner takes the button's place while a set is being added, so a second one cannot be
  // asked for meanwhile.
  if (addRepeaterLoading) return <ActivityIndicator color={colors.textIconColor} style={styles.add} />;
  return (
    <DebouncedTouchable
      accessibilityLabel={t('repeater:addAnother')}
      disabled={loading}
      onPress={() => onAdd(group)}
      style={[styles.add, loading && styles.faded]}
    >
      <Icon icon={{ fontIconName: 'plus', weight: 400 }} size={18} tintColor={colors.primaryColor} />
      <Text style={global.repeaterButtonText}>{t('repeater:addAnother')}</Text>
    </DebouncedTouchable>
  );
};

/** The editor's page of a repeater group. */
export const RepeaterSetList = (props: Props) => {
  const { group, editing, deleted, order, onSelect, onDelete, onOrderChange, containerStyle } = props;
  // With sets keyed 11, 21 and 31, the entries of 21 removed and the order 31, 11, this gives 31
  // and then 11. An empty order keeps the group's own.
  const sets = useMemo(() => inOrder(formatRepeaterData(group, deleted), order), [group, deleted, order]);
  return (
    <SortableList
      data={sets}
      keyExtractor={keyOfSet}
      sortingEnabled={editing}
      onChangeOrder={(positions) => onOrderChange(sets, positions)}
      renderRow={(row) => <RepeaterSetRow {...row} editing={editing} onSelect={onSelect} onDelete={onDelete} />}
      renderFooter={() => !editing && <AddButton {...props} />}
      style={containerStyle}
      contentContainerStyle={styles.content}
    />
  );
};

const styles = StyleSheet.create({
  content: { paddingHorizontal: GUTTER, paddingTop: 12, paddingBottom: 40 },
  add: { minHeight: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  faded: { opacity: 0.4 },
});
