/*
 * Shows one photo, with a thumbnail in its place until the large image has loaded, and lets it be
 * zoomed and dragged. The zoom layer waits for the first layout, because the image is fitted into
 * the measured room. After each gesture the scale is read back from the zoom layer: it decides
 * locally whether a drag pans the photo, and is reported upwards to switch the paging off or on.
 */
import { memo, useRef, useState } from 'react';
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { fitContainer, ResumableZoom, type ResumableZoomRefType } from 'react-native-zoom-toolkit';
import { AppImage, ProgressiveImage, useImageSize } from '@/ui/images';

export interface PhotoViewProps {
  thumb?: string;
  full?: string;
  onTap: () => void;
  /** While it is zoomed in, a drag moves the photo and not the pages. */
  setViewPagerScrollEnabled: (isEnabled: boolean) => void;
}

const TAP_SLOP = 20;

/** A photo that zooms up to three times. */
export const PhotoView = memo(({ thumb, full, onTap, setViewPagerScrollEnabled }: PhotoViewProps) => {
  const zoom = useRef<ResumableZoomRefType>(null);
  const [room, setRoom] = useState<{ width: number; height: number }>();
  const [isLoaded, setIsLoaded] = useState(false);
  const [isZoomed, setIsZoomed] = useState(false);
  // `||` also passes over an empty `full`, which `??` would keep.
  const uri = full || thumb;
  const size = useImageSize(uri);

  // The library also reports a quick swipe as a tap.
  const touchStart = useRef(0);
  // Asked in the capture phase, so it sees the touch before the zoom layer. Returning false leaves
  // the touch to that layer.
  const noteStart = ({ nativeEvent }: GestureResponderEvent) => {
    touchStart.current = nativeEvent.pageX;
    return false;
  };
  // Only the sideways distance counts: from 100 to 115 is a tap, from 100 to 130 a swipe that is
  // ignored.
  const tap = ({ absoluteX }: { absoluteX: number }) => {
    if (Math.abs(absoluteX - touchStart.current) < TAP_SLOP) onTap();
  };

  // The small margin over 1 lets a scale such as 1.004 count as not zoomed, so the pages don't
  // stay locked after zooming out.
  const followZoom = () => {
    const isZoomedNow = (zoom.current?.getState().scale ?? 1) > 1.01;
    setIsZoomed(isZoomedNow);
    setViewPagerScrollEnabled(!isZoomedNow);
  };
  // A photo of 4000 by 3000 in a room of 400 by 800 is drawn at 400 by 300. Until its size is
  // known it takes the whole room.
  return (
    <View
      style={styles.page}
      onStartShouldSetResponderCapture={noteStart}
      onLayout={({ nativeEvent: { layout } }) => setRoom({ width: layout.width, height: layout.height })}
    >
      {!isLoaded && (
        <ProgressiveImage thumbnailSource={{ uri: thumb }} resizeMode="contain" containerStyle={styles.placeholder} />
      )}
      {room && (
        <ResumableZoom
          ref={zoom}
          maxScale={3}
          extendGestures
          panEnabled={isZoomed}
          onTap={tap}
          onGestureEnd={followZoom}
        >
          <AppImage
            source={{ uri }}
            resizeMode="contain"
            style={size ? fitContainer(size.width / size.height, room) : room}
            onLoad={() => setIsLoaded(true)}
          />
        </ResumableZoom>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  placeholder: { ...StyleSheet.absoluteFill, backgroundColor: 'transparent' },
});
