/*
 * Shows the items as slides in a pager, under a heading and with dots that mark the current one.
 * The pager reports each selected page, and the `page` state follows it. That state in turn marks
 * the dot, words the accessibility label and restarts the timer. The timer doesn't set the state
 * but asks the pager to move, so swipes and automatic moves take the same path.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pager, type PagerRef } from '@/kit';
import { circle, Gradient, Picture } from '../../kit/pictures';
import { firstItems, hex2rgb } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import { CallToAction, type CardProps, type ListProps } from './parts';

/**
 * In milliseconds.
 */
const SLIDE_TIME = 5000;

function Slide(props: CardProps) {
  const { block_data: item, primaryColor, metaColor, metaBg, overlayColor, fontFamily } = props;
  // Serves the tag and both texts of the byline. Each is held to one line, and `flexShrink` lets
  // two long ones share the byline's width.
  const meta = (text?: string) => (
    <VerdinoText numberOfLines={1} style={styles.meta} text={text} color={metaColor} fontFamily={fontFamily} />
  );
  // The gradient is the first child, so that it tints the picture and the texts are painted over
  // it.
  return (
    <Picture uri={item.background_image} style={styles.slide}>
      <Gradient colors={[hex2rgb(overlayColor || '#000', 0.0001), 'rgba(27, 29, 33, 0.900787)']} />
      <View style={[styles.tag, { backgroundColor: metaBg || '#FF754C' }]}>{meta(item.metadata_1)}</View>
      <VerdinoText style={styles.title} text={item.title} color={primaryColor} fontFamily={fontFamily} />
      <VerdinoText style={styles.subtitle} text={item.subtitle} color={primaryColor} fontFamily={fontFamily} />
      <View style={styles.byline}>
        <Picture uri={item.primary_graphic} style={circle(24)} />
        {meta(item.metadata_2)}
        <View style={[circle(4), { backgroundColor: metaColor || '#fff' }]} />
        {meta(item.metadata_3)}
      </View>
      <CallToAction {...props} style={styles.button} />
    </Picture>
  );
}

/** Slides that move on by themselves while their page is in view. */
export function FeaturedCarousel({ block_data, ...look }: ListProps) {
  // Cut before counting, so that the dots, the label and the timer agree on the number of slides.
  const items = firstItems(block_data, look.per_page);
  const count = items.length;
  const pager = useRef<PagerRef>(null);
  // Counts from 0, so the label adds 1: the first of three slides reads "Slide 1 of 3".
  const [page, setPage] = useState(0);
  const isFocused = useIsFocused();

  // Each slide gets its full time, also one that was swiped to.
  useEffect(() => {
    // A single slide has nowhere to go, and with none `% count` would give NaN.
    if (!isFocused || count < 2) return undefined;
    // `page` is a dependency of the effect, so a page change replaces the interval and the 5
    // seconds start again. From the last of three slides, (2 + 1) % 3 = 0 leads back to the first.
    const timer = setInterval(() => pager.current?.setPage((page + 1) % count), SLIDE_TIME);
    // Runs before the next effect and on unmount, so no two timers drive the pager at once.
    return () => clearInterval(timer);
  }, [isFocused, page, count]);

  // `collapsable={false}` keeps the wrapper of each slide as a native view. React Native may
  // otherwise flatten a view that only lays out its children.
  return (
    <View style={styles.panel}>
      <VerdinoText style={styles.blockSubtitle} text={look.subtitle} fontFamily={look.fontFamily} />
      <VerdinoText
        accessibilityRole="header"
        style={styles.blockTitle}
        text={look.title}
        fontFamily={look.fontFamily}
      />
      <View style={styles.slides}>
        <Pager ref={pager} onPageSelected={setPage}>
          {items.map((item, at) => (
            <View key={at} collapsable={false}>
              <Slide {...look} block_data={item} />
            </View>
          ))}
        </Pager>
        <View accessible accessibilityLabel={`Slide ${page + 1} of ${count}`} style={styles.dots}>
          {items.map((_, at) => (
            <View key={at} style={at === page ? styles.currentDot : styles.dot} />
          ))}
        </View>
      </View>
    </View>
  );
}

const SLIDE_HEIGHT = 303;

/**
 * The slide's `paddingBottom` of 36 replaces the 22 of `padding` to leave room for the dots, which
 * lie over it 12 from the bottom. Their `pointerEvents` of 'none' lets a swipe that starts on them
 * reach the slide.
 */
const styles = StyleSheet.create({
  panel: { paddingVertical: 16, backgroundColor: '#F7F7F7' },
  blockSubtitle: { marginHorizontal: 20, fontSize: 14, color: '#11142D' },
  blockTitle: { marginHorizontal: 20, marginTop: 2, marginBottom: 12, fontSize: 26, fontWeight: 'bold', color: '#000' },
  slides: { height: SLIDE_HEIGHT },
  slide: {
    height: SLIDE_HEIGHT,
    justifyContent: 'flex-end',
    gap: 7,
    marginHorizontal: 10,
    padding: 22,
    paddingBottom: 36,
    borderRadius: 25,
  },
  tag: { alignSelf: 'flex-start', paddingHorizontal: 10, paddingVertical: 4, borderRadius: 6 },
  meta: { flexShrink: 1, fontSize: 12, fontWeight: '500', color: '#fff' },
  title: { fontSize: 24, lineHeight: 29, fontWeight: 'bold', color: '#fff' },
  subtitle: { fontSize: 14, color: '#fff' },
  byline: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: { height: 36, marginTop: 4, paddingHorizontal: 20, borderRadius: 8, backgroundColor: '#6C5DD3' },
  dots: {
    position: 'absolute',
    bottom: 12,
    width: '80%',
    flexDirection: 'row',
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    pointerEvents: 'none',
  },
  dot: { ...circle(8), backgroundColor: '#9CA8B4' },
  currentDot: { ...circle(12), backgroundColor: '#3F8CFF' },
});
