/*
 * Shows a story full screen. `Story` fetches the slides and shows a spinner until they arrive,
 * then hands them to `Slides`, which draws the current one with its progress bars and tap areas.
 * The position, the timer and the video controls come from `useStory`, and `onClose` leads out
 * from the close button as well as from a step past either end.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { alert, select, useRetryOnline } from '@/kit';
import { getJson } from '../kit/getJson';
import { Gradient } from '../kit/pictures';
import { listOf } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import type { Numeric, Texts } from '../types';
import { BackButton } from '../video/BackButton';
import { FullScreenPopup } from '../video/FullScreenPopup';
import { FirstView, FourthView, SecondView } from './slides';
import { useStory } from './useStory';

/** Its kind follows from its position: a video, then a picture and a text, twice. */
interface StorySlide extends Texts<
  'video_url' | 'poster_url' | 'title' | 'author_name' | 'author_avatar' | 'image_url' | 'heading' | 'content'
> {
  is_landscape?: boolean;
}

interface Props extends Texts<'fontFamily' | 'accentColor' | 'token' | 'backBg' | 'iconColor'> {
  onClose: () => void;
  postId: Numeric;
  website: string;
}

/**
 * Serves as the track's colour and as the fill's when the block sets no accent colour.
 */
const GREY = 'rgba(117, 117, 117, 0.5)';

const CloseButton = ({ onClose, backBg, iconColor }: Props) => (
  <View style={styles.close}>
    <BackButton close goBack={onClose} backgroundColor={backBg} color={iconColor} />
  </View>
);

function GrowingFill({ progress, backgroundColor }: { progress: SharedValue<number>; backgroundColor: string }) {
  // The shared value runs from 0 to 1, so 0.25 gives '25%'. Reading it inside the animated style
  // moves the bar without rendering the slides again.
  const width = useAnimatedStyle(() => ({ width: `${progress.get() * 100}%` }));
  return <Animated.View testID="story-progress" style={[styles.fill, { backgroundColor }, width]} />;
}

function Slides({ slides, ...props }: Props & { slides: StorySlide[] }) {
  const { fontFamily, accentColor } = props;
  // Stepping back from the first slide or on from the last calls `onClose`, so the tap areas need
  // no check of their own.
  const { current, progress, move, video } = useStory(slides.length, props.onClose);
  // The defaults keep the reads below from throwing when an entry is undefined.
  const [first = {}, slide = {}] = [slides[0], slides[current]];
  const backgroundColor = accentColor || GREY;
  return (
    <>
      {slide.video_url ? (
        <FirstView
          key={current}
          {...video}
          uri={first.video_url || ''}
          poster={first.poster_url}
          is_landscape={first.is_landscape}
          title={first.title}
          author={first.author_name}
          authorPhoto={first.author_avatar}
          fontFamily={fontFamily}
          accentColor={accentColor}
          cdnToken={props.token}
        />
      ) : null}
      {[1, 3].includes(current) && <SecondView {...slide} image={slide.image_url} fontFamily={fontFamily} />}
      {[2, 4].includes(current) && <FourthView {...slide} fontFamily={fontFamily} />}
      <View style={styles.gradient}>
        <Gradient colors={['#000', 'transparent']} />
      </View>
      <View style={styles.bars}>
        {slides.map((_, at) => (
          <View key={at} style={styles.track}>
            {at < current && <View style={[styles.fill, { backgroundColor }]} />}
            {at === current && <GrowingFill progress={progress} backgroundColor={backgroundColor} />}
          </View>
        ))}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Previous slide"
        onPress={() => move(-1)}
        style={styles.back}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Next slide"
        onPress={() => move(1)}
        style={styles.next}
      />
      <CloseButton {...props} />
    </>
  );
}

async function fetchSlides(website: string, postId: Numeric) {
  const story = await getJson<{ verdino_fields?: StorySlide[] } | null>(
    `${website}/wp-json/wp/v2/verdino_stories/${postId}`,
  );
  const slides = listOf(story?.verdino_fields);
  // An empty story takes the same way as a failed request. Without this, `Slides` would open with
  // nothing to show.
  if (!slides.length) throw new Error('The story has no slides.');
  return slides;
}

function Story(props: Props) {
  const { website, postId } = props;
  const { top } = useSafeAreaInsets();
  const [slides, setSlides] = useState<StorySlide[]>();
  // Its value means nothing by itself: a change makes the effect below fetch again.
  const [attempt, setAttempt] = useState(1);
  // Once slides are there, a returning network changes nothing, so a story being watched does not
  // start over.
  useRetryOnline(() => slides ?? setAttempt(attempt + 1));
  useEffect(() => {
    // Belongs to one run of the effect. After closing, or when another attempt has begun, a late
    // answer neither sets slides nor raises an alert.
    let isOpen = true;
    // After a failure the spinner and the close button stay, so the viewer can leave or wait for
    // the network to return.
    fetchSlides(website, postId).then(
      (loaded) => isOpen && setSlides(loaded),
      ({ message }: Error) => isOpen && alert('error fetching', JSON.stringify({ message })),
    );
    return () => void (isOpen = false);
  }, [website, postId, attempt]);

  // `Slides` mounts only now, so `useStory` starts at position 0 with the final number of slides.
  if (slides) return <Slides {...props} slides={slides} />;
  return (
    <View style={{ marginTop: top }}>
      <ActivityIndicator size="small" color="#fff" style={styles.spinner} />
      <VerdinoText text="Fetching content..." color="#fff" style={styles.fetching} />
      <View style={styles.corner}>
        <CloseButton {...props} />
      </View>
    </View>
  );
}

/** The story viewer. Each opening loads the story anew and starts at its first slide. */
export const ModalContent = ({ isOpen, ...props }: Props & { isOpen: boolean }) =>
  isOpen ? (
    <FullScreenPopup onClose={props.onClose}>
      <Story {...props} />
    </FullScreenPopup>
  ) : null;

/**
 * The two tap areas lie at the side edges and leave the middle free. The left one starts 100 below
 * the top, clear of the bars.
 */
const styles = StyleSheet.create({
  close: { alignSelf: 'flex-start', margin: 10 },
  corner: { position: 'absolute', top: 0, start: 0 },
  spinner: { marginTop: 400 },
  fetching: { marginTop: 14, fontSize: 14, textAlign: 'center' },
  gradient: { position: 'absolute', top: 0, start: 0, end: 0, height: 100 },
  bars: { flexDirection: 'row', gap: 2, marginTop: select({ ios: 60, android: 40 }), marginHorizontal: 10 },
  track: { flex: 1, height: 3, justifyContent: 'center', backgroundColor: GREY },
  fill: { height: 2 },
  back: { position: 'absolute', top: 100, start: 0, width: 50, height: 600 },
  next: { position: 'absolute', top: 0, bottom: 100, end: 0, width: 50 },
});
