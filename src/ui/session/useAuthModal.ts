import { use, useMemo } from 'react';
import { ModalContext, ModalType } from '../modals';

/** Opens the login over whatever a guest is looking at, and closes it. */
export const useAuthModal = () => {
  const { type, setModalComponents, setScrollViewProps, showModal, hideModal } = use(ModalContext);
  return useMemo(
    () => ({
      showModal: () => {
        if (type !== ModalType.auth) {
          setModalComponents({ type: ModalType.auth });
          setScrollViewProps({ scrollEnabled: false });
        }
        // The sheet has its content by then.
        requestAnimationFrame(showModal);
      },
      hideModal,
    }),
    [type, setModalComponents, setScrollViewProps, showModal, hideModal],
  );
};
