import { useEffect, useState, type RefObject } from 'react';

/** The handle in a reference, as state: an editor may be drawn later than those who talk to it. */
export function useEditor<Handle>(textInputRef?: RefObject<Handle | null>): Handle | null {
  const [editor, setEditor] = useState<Handle | null>(null);
  // oxlint-disable-next-line react/exhaustive-deps -- a reference tells nobody that it has changed
  useEffect(() => setEditor(textInputRef?.current ?? null));
  return editor;
}
