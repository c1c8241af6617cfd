import { useEffect } from 'react';
import type { DocumentViewModel } from '@/store/viewModels';
import { BottomSheetHeader, PortalScrollableModal, useScrollableModal } from '@/ui/modals';

export interface DocumentSheetProps {
  cacheId: string;
  documentViewModel?: DocumentViewModel;
  onClosed: () => unknown;
}

export default function DocumentSheet({ documentViewModel, onClosed }: DocumentSheetProps) {
  const { modalRef, openModal, closeModal } = useScrollableModal();
  useEffect(() => openModal(), [openModal]);
  return (
    <PortalScrollableModal ref={modalRef} onClosed={onClosed}>
      <BottomSheetHeader title={documentViewModel?.filename} onClose={closeModal} />
    </PortalScrollableModal>
  );
}
