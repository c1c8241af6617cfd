import { lazy, Suspense, useState, type ReactNode } from 'react';
import { PortalHost } from '@/ui/modals';
import { ImageCollectionModalProvider, useImageCollectionModal, type ViewerProps } from './context';

const ImageCollectionModal = lazy(() => import('./ImageCollectionModal'));

/**
 * Props that change while the viewer is open leave it on its page, unless they name another one or other pictures, or
 * come from another screen, beneath which it waits.
 */
const isSameOpening = (before: ViewerProps, after: ViewerProps) =>
  before.route?.key === after.route?.key &&
  (before.initialPage ?? 0) === (after.initialPage ?? 0) &&
  before.images?.[0]?.id === after.images?.[0]?.id;

/** The app's one viewer. It is loaded when it is first opened. */
export const ImageCollectionModalConsumer = () => {
  const { imageCollectionModalProps: props, isVisible, close } = useImageCollectionModal();
  // Kept while the viewer slides away; every opening starts afresh.
  const [opening, setOpening] = useState<{ props: ViewerProps; key: number; isOver: boolean }>();
  const isShown = isVisible && Boolean(props.images?.length);
  if (isShown && opening?.props !== props) {
    const isOpen = opening && !opening.isOver && isSameOpening(opening.props, props);
    setOpening({ props, key: isOpen ? opening.key : (opening?.key ?? 0) + 1, isOver: false });
  } else if (!isShown && opening && !opening.isOver) setOpening({ ...opening, isOver: true });

  if (!opening) return null;
  return (
    <Suspense>
      <ImageCollectionModal {...opening.props} openingKey={opening.key} isVisible={isShown} onClose={close} />
    </Suspense>
  );
};

const WithViewer = ({ children }: { children: ReactNode }) => (
  <ImageCollectionModalProvider>
    <PortalHost>
      {children}
      <ImageCollectionModalConsumer />
    </PortalHost>
  </ImageCollectionModalProvider>
);

export const providers = [WithViewer];
