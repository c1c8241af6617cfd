import { lazy, Suspense, useState } from 'react';
import type { DocumentSheetProps } from './DocumentSheet';

const DocumentSheet = lazy(() => import('./DocumentSheet'));

/** A row's sheet with its document. Nothing of it is loaded or rendered until it is opened. */
export const useDocumentSheet = (props: Omit<DocumentSheetProps, 'onClosed'>) => {
  // Kept from the tap: a list may reuse the row for another item while the sheet is open.
  const [opened, setOpened] = useState<typeof props>();
  const shown = opened?.cacheId === props.cacheId ? props : opened;
  return {
    openSheet: () => setOpened(props),
    sheet: shown && (
      <Suspense>
        <DocumentSheet {...shown} onClosed={() => setOpened(undefined)} />
      </Suspense>
    ),
  };
};
