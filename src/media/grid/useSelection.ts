import { useCallback, useState } from 'react';
import { isIos } from '@/platform/os';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import type { PhotoViewModel } from '../records/viewModels';

/** The selected items by their key. */
export type Selection = Record<string, PhotoViewModel>;

const nothing: Selection = {};

/** A grid's edit mode, and what is selected in it. */
export function useSelection(startsEditing = false) {
  const [editing, setEditing] = useState(startsEditing);
  const [selection, setSelection] = useState(nothing);

  const toggleEditMode = useCallback(() => {
    if (isIos) defaultLayoutAnimation();
    setEditing((was) => !was);
    setSelection(nothing);
  }, []);
  const toggleItem = useCallback(
    (key: string, item: PhotoViewModel) =>
      setSelection(({ [key]: selected, ...others }) => (selected ? others : { ...others, [key]: item })),
    [],
  );
  /** The marks stay, to show what is being deleted. */
  const stopEditing = () => setEditing(false);

  return { editing, selection, toggleEditMode, toggleItem, stopEditing };
}
