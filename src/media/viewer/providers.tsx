import { lazy, Suspense, useState, type ReactNode } from 'react';
import { PortalHost } from '@/ui/modals';
import { ImageCollectionModalProvider, useImageCollectionModal, type ViewerProps } from './context';

const ImageCollectionModal = lazy(() => import('./ImageCollectionModal'));

/** The app's one viewer. It is loaded when it is first opened. */
export const ImageCollectionModalConsumer = () => {
  const { imageCollectionModalProps: props, isVisible, close } = useImageCollectionModal();
  // Kept while the viewer slides away; every opening starts afresh.
  const [opening, setOpening] = useState<{ props: ViewerProps; key: number }>();
  const isShown = isVisible && Boolean(props.images?.length);
  if (isShown && opening?.props !== props) setOpening({ props, key: (opening?.key ?? 0) + 1 });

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
