/*
 * Shows the suggested posters as pages to swipe or to turn with arrows, in a black box shaped
 * after the picture in view. It keeps no choice of its own: a turned page is reported through
 * getIdHandler, and the parent's new selectedID then moves the counter, the arrows and the height
 * of the box.
 */
import { useRef } from 'react';
import { ActivityIndicator, PixelRatio, StyleSheet, Text, View } from 'react-native';
import type { PosterRecord } from '@/api/records';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { Pager, type PagerRef } from '@/platform/pager';
import { IconButton } from '@/ui/icons';
import { AppImage, useImageSize } from '@/ui/images';
import { CONTENT_WIDTH } from './files';

interface Props {
  videoThumbs: readonly PosterRecord[];
  loadingThumbnails: boolean;
  selectedID?: Id;
  getIdHandler: (attachmentId: Id) => void;
}

/** The site's suggestions; the one in view is the chosen one. */
export const SuggestedPosterPager = ({ videoThumbs, loadingThumbnails, selectedID, getIdHandler }: Props) => {
  const { t } = useTranslation();
  const pager = useRef<PagerRef>(null);
  const count = videoThumbs.length;
  // An id that is missing or not in the list makes findIndex return -1, which becomes the first
  // page. With ids 5, 8 and 9, a selectedID of 8 gives 1.
  const index = Math.max(
    0,
    videoThumbs.findIndex(({ attachment_id }) => attachment_id === selectedID),
  );
  const size = useImageSize(videoThumbs[index]?.url?.full);
  // Only a landscape or square picture shapes the box; an upright one, or one whose size is not
  // known yet, gets 9/16. A picture of 1200 by 900 gives 0.75, one of 900 by 1200 gives 0.5625.
  const shape = size && size.height <= size.width ? size.height / size.width : 0.5625;

  // A page without a poster is ignored, so the choice cannot leave the list.
  const choose = (page: number) => {
    const poster = videoThumbs[page];
    if (poster) getIdHandler(poster.attachment_id);
  };
  // At either end there is no poster to step to, so the arrow gets no handler and is drawn faint.
  // With three posters and index 2, the step of 1 looks for page 3 and finds nothing.
  const renderArrow = (step: 1 | -1) => {
    const page = index + step;
    // The new index reaches the pager only as initialPage, so the page must also be turned through
    // the ref.
    const turn = () => {
      choose(page);
      pager.current?.setPage(page);
    };
    return (
      <IconButton
        icon={{ fontIconName: step > 0 ? 'angle-right' : 'angle-left', weight: 400 }}
        size={24}
        tintColor="#fff"
        accessibilityLabel={t(step > 0 ? 'common:next' : 'common:back')}
        hitSlop={{ top: 20, bottom: 20 }}
        pressHandler={videoThumbs[page] && turn}
        style={!videoThumbs[page] && styles.faint}
        touchableStyle={[styles.plate, styles.arrow]}
      />
    );
  };

  // The pager's key is the number of posters, so when that changes a new pager is mounted, which
  // starts at the present index.
  return (
    <View style={[styles.box, { height: PixelRatio.roundToNearestPixel(CONTENT_WIDTH * shape) }]}>
      {loadingThumbnails && <ActivityIndicator color="#fff" />}
      {count > 0 && (
        <>
          <Pager key={count} ref={pager} initialPage={index} onPageSelected={choose}>
            {videoThumbs.map(({ attachment_id, url }) => (
              <View key={attachment_id} collapsable={false} style={styles.page}>
                <AppImage source={{ uri: url?.full }} resizeMode="contain" style={styles.page} />
              </View>
            ))}
          </Pager>
          <View style={[styles.plate, styles.counter]}>
            <Text style={styles.count}>{`${index + 1}/${count}`}</Text>
          </View>
        </>
      )}
      {count > 1 && (
        <View style={styles.arrows}>
          {renderArrow(-1)}
          {renderArrow(1)}
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  box: { justifyContent: 'center', overflow: 'hidden', borderRadius: 6, backgroundColor: '#000' },
  page: { flex: 1 },
  plate: { alignItems: 'center', justifyContent: 'center', borderRadius: 4, backgroundColor: 'rgba(0,0,0,0.3)' },
  counter: { position: 'absolute', top: 10, end: 10, minWidth: 40, minHeight: 30 },
  count: { color: '#fff', fontSize: 17 },
  arrows: { position: 'absolute', bottom: 10, end: 10, flexDirection: 'row', gap: 4 },
  arrow: { width: 60, height: 40 },
  faint: { opacity: 0.2 },
});
