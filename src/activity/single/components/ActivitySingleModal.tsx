import { lazy, Suspense, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/lib/id';
import { PortalScrollableModal, type SheetControls } from '@/ui/modals';
import { useReactonsVisible } from '@/ui/react/useReactonsVisible';
import { useTheme } from '@/ui/theme';
import { MODAL_HEIGHT } from '../sizes';

const Comments = lazy(async () => ({ default: (await import('./ActivitySingleView')).ActivitySingleView }));

interface Props {
  ref?: Ref<SheetControls>;
  item: { id: Id };
  /** Called before another screen opens. */
  closeModal: () => void;
  autoFocus?: boolean;
  onClosed?: () => void;
}

/** A post's comments and their bar, in a sheet over another screen. */
export function ActivitySingleModal({ ref, item, closeModal, autoFocus, onClosed }: Props) {
  const { global, colors } = useTheme();
  const { reactonsState } = useReactonsVisible();
  return (
    <PortalScrollableModal
      ref={ref}
      isAuth
      onClosed={onClosed}
      panGestureEnabled={!reactonsState}
      scrollViewProps={{ scrollEnabled: false }}
      modalStyle={{ backgroundColor: colors.bodyFrontBg }}
      // Outside of the sheet's scroll view, so that it shrinks when Android's keyboard takes the room.
      HeaderComponent={
        <View style={styles.box}>
          <View style={[global.modalHandleStyle, styles.handle]} />
          <Suspense>
            <Comments key={item.id} id={item.id} autoFocus={autoFocus} isInsideModal onLeave={closeModal} />
          </Suspense>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  box: { height: MODAL_HEIGHT, flexShrink: 1 },
  handle: { alignSelf: 'center', marginVertical: 8 },
});
