/*
 * Lays modal content over the whole screen, with a dimmed backdrop behind it that asks to close
 * when touched. `useHeldWindow` gets the open state, the close request and the content's ref, and
 * returns the ref for the layer. Nothing closes here: the layer calls `onRequestClose`, and it is
 * the owner who changes `isOpen`.
 */
import { useRef, type ComponentRef, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { useHeldWindow } from '../overlays/useHeldWindow';
import { AsideContext } from './aside';
import { PortalHost } from './portal';

export interface ModalLayerProps {
  /**
   * When false, the mounted layer takes no touches, so the screen beneath can be used while a
   * closing animation still runs.
   */
  isOpen: boolean;
  /** It is kept, but out of view. */
  isAside?: boolean;
  /** Somebody touched beside it, or pressed the back button or Escape. */
  onRequestClose: () => unknown;
  /**
   * Off, only the backdrop stops answering and is hidden from screen readers; the other ways to
   * ask for closing stay.
   */
  closeOnOverlayTap?: boolean;
}

interface Props extends ModalLayerProps {
  /** How far the screen behind is dimmed. */
  dimming: AnimatedStyle<ViewStyle>;
  children: ReactNode;
}

/** Keeps touches, keys and screen readers to what lies over the screen. */
export const ModalLayer = (props: Props) => {
  const { isOpen, isAside = false, onRequestClose, closeOnOverlayTap = true, dimming, children } = props;
  const { t } = useTranslation();
  // The view is marked `collapsable={false}`, since one that only does layout may be flattened
  // away, leaving no native view behind this ref.
  const content = useRef<ComponentRef<typeof View>>(null);
  const layer = useHeldWindow(isOpen, onRequestClose, content);
  const close = () => void onRequestClose();
  return (
    // The gesture root hears touches on Android whatever its own `pointerEvents` say.
    <View pointerEvents={isOpen ? 'box-none' : 'none'} style={styles.layer}>
      <GestureHandlerRootView pointerEvents="box-none" style={styles.fill}>
        <View
          ref={layer}
          aria-modal={!isAside}
          aria-hidden={isAside}
          role="dialog"
          tabIndex={-1}
          pointerEvents={isOpen ? 'auto' : 'none'}
          onAccessibilityEscape={close}
          style={styles.fill}
        >
          <AsideContext value={isAside}>
            <PortalHost>
              <Animated.View style={[styles.dim, dimming]}>
                <Pressable
                  accessibilityLabel={t('common:close')}
                  accessibilityRole="button"
                  disabled={!closeOnOverlayTap}
                  aria-hidden={!closeOnOverlayTap}
                  tabIndex={-1}
                  onPress={close}
                  style={styles.fill}
                />
              </Animated.View>
              <View ref={content} collapsable={false} pointerEvents="box-none" style={styles.fill}>
                {children}
              </View>
            </PortalHost>
          </AsideContext>
        </View>
      </GestureHandlerRootView>
    </View>
  );
};

/**
 * `zIndex` puts the layer above its siblings, and `elevation` does so on Android. The opacity in
 * `dimming` multiplies the backdrop's own 0.3: at 0.5 the screen is darkened by 0.15.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 100, elevation: 100 },
  fill: { flex: 1 },
  dim: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.3)' },
});
