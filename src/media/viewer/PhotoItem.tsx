import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DelayedLoader } from '@/ui/loaders';
import { PhotoView, type PhotoViewProps } from './PhotoView';

interface Props extends PhotoViewProps {
  /** For a neighbour of the current page, so that paging doesn't wait for its image. */
  delayRendering: boolean;
  deviceIsPortrait: boolean;
  bottomInsets: number;
  renderFooter: () => ReactNode;
}

const NEIGHBOUR_DELAY = 400;

/** A page of the viewer: a photo, with the footer over it. */
export const PhotoItem = ({ delayRendering, deviceIsPortrait, bottomInsets, renderFooter, ...photo }: Props) => (
  <DelayedLoader loaderDelay={delayRendering ? NEIGHBOUR_DELAY : 0}>
    <View style={[styles.photo, deviceIsPortrait && { marginBottom: bottomInsets + 50 }]}>
      <PhotoView key={String(deviceIsPortrait)} {...photo} />
    </View>
    <View style={styles.footer}>{renderFooter()}</View>
  </DelayedLoader>
);

const styles = StyleSheet.create({
  photo: { flex: 1 },
  footer: { position: 'absolute', bottom: 0, start: 0, end: 0 },
});
