/*
 * Shows a photo under a fixed frame and reports which part of it the person has chosen. The
 * frame's size comes from the wanted proportions and the window, and `CropZoom` gets it together
 * with the photo's own size. Moving and zooming stay inside `CropZoom`; its ref is asked for the
 * area only when the person confirms. The screen neither cuts the photo nor closes itself: both
 * outcomes go to the caller through `onChoose` and `onCancel`.
 */
import { type ReactNode, useRef } from 'react';
import { Image, Modal, Platform, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { CropZoom, type CropZoomRefType } from 'react-native-zoom-toolkit';
import { windowInsets } from '../windowInsets';
import type { PickedMedia, PickOptions } from './index';

/**
 * `fitPhoto` hands this unchanged to the image manipulator's `crop` and scales from its width and
 * height, so it has to be in the photo's own pixels, not in those of the screen.
 */
export type Area = { originX: number; originY: number; width: number; height: number };

type Props = { photo: PickedMedia; options: PickOptions; onChoose: (area: Area) => void; onCancel: () => void };

/**
 * `styles` is declared further down, which works because it is read only when the button is drawn.
 */
const Button = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable role="button" onPress={onPress} style={styles.button}>
    <Text style={styles.buttonText}>{text}</Text>
  </Pressable>
);

/**
 * `onClose` serves only the modal, where Android's back button calls it. The iOS layer has just
 * the cancel button.
 */
type WindowProps = { title: string; onClose: () => void; children: ReactNode };

/** iOS opens no window while the photo picker is still on its way out: there it is a layer over the app. */
const Window = ({ title, onClose, children }: WindowProps) =>
  Platform.OS === 'ios' ? (
    <View accessibilityViewIsModal aria-label={title} style={styles.layer}>
      {children}
    </View>
  ) : (
    <Modal visible animationType="fade" aria-label={title} onRequestClose={onClose} statusBarTranslucent>
      {children}
    </Modal>
  );

/** The photo moves and grows under a frame of fixed proportions. */
export function CropScreen({ photo, options, onChoose, onCancel }: Props) {
  const cropper = useRef<CropZoomRefType>(null);
  const window = useWindowDimensions();
  // Without sizes the frame is a square. The circle only rounds the drawn frame; the area that is
  // handed on stays a rectangle.
  const { width = 1, height = 1, cropperCircleOverlay } = options;
  // The largest frame that leaves 16 at either side and takes at most 60% of the height. For 400 ×
  // 200 in a window of 390 × 844 the scale is min(358 / 400, 506.4 / 200) = 0.895, which gives 358
  // × 179.
  const scale = Math.min((window.width - 32) / width, (window.height * 0.6) / height);
  const frame = { width: width * scale, height: height * scale };
  // Until `CropZoom` is mounted the ref is null, and a press does nothing.
  const choose = () => cropper.current && onChoose(cropper.current.crop().crop);
  const title = options.cropperToolbarTitle ?? 'Edit Photo';

  return (
    <Window title={title} onClose={onCancel}>
      <GestureHandlerRootView style={styles.screen}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <View style={styles.stage}>
          <CropZoom ref={cropper} cropSize={frame} resolution={photo}>
            <Image source={{ uri: photo.path }} style={styles.photo} alt="" />
          </CropZoom>
          <View style={styles.shade}>
            <View style={[styles.frame, frame, cropperCircleOverlay && { borderRadius: frame.width }]} />
          </View>
        </View>
        <View style={styles.buttons}>
          <Button text={options.cropperCancelText ?? 'Cancel'} onPress={onCancel} />
          <Button text={options.cropperChooseText ?? 'Choose'} onPress={choose} />
        </View>
      </GestureHandlerRootView>
    </Window>
  );
}

/**
 * The frame's huge shadow darkens everything around it, and `overflow` clips it to the stage. The
 * shade lies over the photo, so without `pointerEvents: 'none'` it would catch the gestures. The
 * insets are read once, when this module is loaded.
 */
const styles = StyleSheet.create({
  // The app's own outermost layer has 1, which React Native sorts in one list with this.
  layer: { ...StyleSheet.absoluteFill, zIndex: 2 },
  screen: { flex: 1, backgroundColor: '#000', paddingTop: windowInsets?.top, paddingBottom: windowInsets?.bottom },
  title: { color: '#fff', fontSize: 17, fontWeight: '600', textAlign: 'center', padding: 16 },
  stage: { flex: 1, overflow: 'hidden' },
  photo: { width: '100%', height: '100%' },
  shade: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
    overflow: 'hidden',
  },
  frame: { boxShadow: '0 0 0 2000px rgba(0, 0, 0, 0.6)', borderWidth: 1, borderColor: '#fff' },
  buttons: { flexDirection: 'row', justifyContent: 'space-between', padding: 8 },
  button: { minHeight: 48, minWidth: 88, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center' },
  buttonText: { color: '#fff', fontSize: 17 },
});
