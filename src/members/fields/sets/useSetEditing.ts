import { useState } from 'react';
import type { ProfileFieldGroup } from '@/api/records';
import { isEqual } from '@/lib/equality';
import type { Id } from '@/lib/id';
import { useActions } from '@/store/react/useActions';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { xProfileActions } from '../actions';
import { assembleRepeaterReoderFormData } from '../forms';
import { formatRepeaterData, inOrder, keyOfSet, type RepeaterSet } from './repeaters';

interface Editing {
  editing: boolean;
  /** The entry ids of the removed sets. */
  deleted: number[];
  /** The keys of the sets as they were dragged. */
  order: number[];
}

const untouched: Editing = { editing: false, deleted: [], order: [] };

/** The mode in which the sets of `group` are dragged and removed. Nothing is sent before "Done". */
export function useSetEditing(userId: Id, group: ProfileFieldGroup | undefined, loading: boolean) {
  const actions = useActions(xProfileActions);
  const [state, setState] = useState(untouched);
  const [editedGroup, setEditedGroup] = useState(group);
  const { editing, deleted, order } = state;
  const cancelEdit = () => setState(untouched);

  // After "Done" the changes show until the site has answered. From then on its sets count, whatever it said.
  const isOver = editing ? !isEqual(group, editedGroup) : !loading;
  if (isOver && state !== untouched) cancelEdit();

  const commit = (edited: ProfileFieldGroup) => {
    if (order.length) {
      const form = assembleRepeaterReoderFormData(inOrder(formatRepeaterData(edited, deleted), order));
      actions.reorderRepeaters(userId, edited.id, form, deleted);
    } else if (deleted.length) actions.deleteRepeater(userId, edited.id, deleted);
    setState({ ...state, editing: false });
  };

  return {
    ...state,
    cancelEdit,
    editHandler: () => {
      if (editing && group) return commit(group);
      setEditedGroup(group);
      setState({ ...untouched, editing: true });
    },
    handleAddRepeater: ({ id }: ProfileFieldGroup) => actions.addRepeater(userId, id),
    handleDeleteRepeater: ({ fields }: RepeaterSet) => {
      defaultLayoutAnimation();
      setState((now) => ({ ...now, deleted: [...now.deleted, ...fields.map(({ id }) => id)] }));
    },
    /** `positions` says which of `sets` now follow each other. */
    handleReorderRepeater: (sets: RepeaterSet[], positions: number[]) =>
      setState((now) => ({ ...now, order: positions.flatMap((at) => sets[at] ?? []).map(keyOfSet) })),
  };
}
