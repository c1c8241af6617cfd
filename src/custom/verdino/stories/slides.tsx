/*
 * Draws the kinds of slide a story has: a video with its controls, a picture with a caption, and a
 * page of text. The video slide keeps the player and the story's timer in step: the player's
 * events go to the callbacks from `useStory`, and `isPlaying` comes back from there to pause or
 * run the player. The other two kinds only draw what they are given.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { shortContent } from '@/kit';
import { usePlaysAlone, Video, type VideoHandle } from '@/kit/views';
import { circle, Gradient, Picture } from '../kit/pictures';
import { VerdinoText } from '../kit/VerdinoText';
import type { Texts } from '../types';
import { NotAvailable } from '../video/NotAvailable';
import { PlayButtons } from '../video/PlayButtons';
import { playableLink } from '../video/signUrl';
import type { StoryVideoControls } from './useStory';

interface VideoSlide
  extends
    StoryVideoControls,
    Texts<'poster' | 'title' | 'author' | 'authorPhoto' | 'fontFamily' | 'accentColor' | 'cdnToken'> {
  uri: string;
  is_landscape?: boolean;
}

/**
 * One element serves both slides that use it, as it depends on no props.
 */
const shade = <Gradient colors={['transparent 45%', 'rgba(0, 0, 0, 0.85)']} />;

export function FirstView({ uri, cdnToken, fontFamily, isPlaying, ...slide }: VideoSlide) {
  const video = useRef<VideoHandle>(null);
  // Lets the first real start of the film restart the timer, but no later one; resuming would
  // otherwise count the whole length again.
  const hasStarted = useRef(false);
  // Stays 0 until the first progress report, so a change of pause before that is not taken for the
  // phone's doing.
  const secondsLeft = useRef(0);
  const [hasFailed, setFailed] = useState(false);
  // Each signing gives another link, which would load the video anew.
  const [source] = useState(() => ({ uri: playableLink(uri, cdnToken) }));

  const handlePlay = (word: string) => {
    slide.updatePlayStatus(word);
    // `playStatus` is still the value of this render, although the line above has just set
    // another. After the end, a press therefore gets past this line and plays the film from its
    // start.
    if (slide.playStatus !== 'ended') return slide.handlePlayStatus(word);
    video.current?.seek(0);
    // The bar must go back to 0 before the timer starts, since its animation runs on from wherever
    // it stands.
    slide.setProgress();
    slide.onStartLoader();
  };
  // When another player starts, the film pauses the way a press would pause it, so the timer stops
  // too.
  usePlaysAlone(isPlaying, () => handlePlay('pause'));

  return (
    <View style={styles.slide}>
      <Video
        ref={video}
        source={source}
        poster={slide.poster}
        paused={!isPlaying}
        resizeMode={slide.is_landscape ? 'contain' : 'cover'}
        style={StyleSheet.absoluteFill}
        onLoad={({ duration }) => {
          // Seconds become milliseconds, and before `setLoad`, which reads the length to start the
          // timer: a film of 60 seconds gives 60000, and 60500 with the grace time.
          slide.setEnd(duration * 1000);
          slide.setLoad();
        }}
        onProgress={({ currentTime, duration }) => void (secondsLeft.current = duration - currentTime)}
        onPausedChange={(isPaused) => {
          // The phone pauses it for a call, and also at its end, where the story goes on.
          if (isPaused === isPlaying && secondsLeft.current > 1) handlePlay(isPaused ? 'pause' : 'play');
          // Loading has started the timer already. It starts anew here because the film may begin
          // to run later than it loads.
          if (isPaused || hasStarted.current) return;
          hasStarted.current = true;
          slide.onStartLoader();
        }}
        onEnd={() => {
          // Remembered so that a press on play starts over. In a story of several slides the
          // timer, which runs half a second longer than the film, then moves on.
          slide.updatePlayStatus('ended');
          slide.onEnd();
        }}
        onError={() => setFailed(true)}
      />
      {shade}
      {hasFailed && <NotAvailable />}
      <View style={styles.author}>
        <Picture uri={slide.authorPhoto} style={circle(44)} />
        <View style={styles.names}>
          <VerdinoText text={slide.title} color="#fff" fontFamily={fontFamily} style={styles.name} />
          <VerdinoText text={slide.author} color="#fff" fontFamily={fontFamily} />
        </View>
        {slide.showControls && !hasFailed && (
          <View style={[circle(48), { backgroundColor: slide.accentColor }]}>
            <PlayButtons size={24} isPlaying={isPlaying} handlePlay={handlePlay} />
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * The caption takes at most half of the height and scrolls beyond that, so a long text leaves the
 * upper part of the picture visible.
 */
export const SecondView = ({
  image,
  heading,
  content,
  title,
  fontFamily,
}: Texts<'image' | 'heading' | 'content' | 'title' | 'fontFamily'>) => (
  <Picture uri={image} style={styles.slide}>
    {shade}
    <ScrollView style={styles.caption} contentContainerStyle={styles.lines}>
      <VerdinoText text={title} fontFamily={fontFamily} style={styles.title} />
      <VerdinoText text={heading} fontFamily={fontFamily} style={styles.heading} />
      <VerdinoText text={shortContent(content)} fontFamily={fontFamily} style={styles.content} />
    </ScrollView>
  </Picture>
);

/**
 * Short text stands in the middle, as the content grows to the full height; longer text scrolls.
 */
export const FourthView = ({ content, title, fontFamily }: Texts<'content' | 'title' | 'fontFamily'>) => (
  <ScrollView style={StyleSheet.absoluteFill} contentContainerStyle={styles.page}>
    <VerdinoText text={title} fontFamily={fontFamily} style={styles.title} />
    <VerdinoText text={shortContent(content)} fontFamily={fontFamily} style={[styles.content, styles.large]} />
  </ScrollView>
);

const styles = StyleSheet.create({
  slide: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', padding: 24, paddingBottom: 48 },
  caption: { flexGrow: 0, maxHeight: '50%' },
  lines: { gap: 8 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, gap: 2 },
  name: { fontSize: 17, fontWeight: 'bold' },
  title: { fontSize: 14, fontWeight: '600', color: 'rgba(255, 255, 255, 0.8)' },
  heading: { fontSize: 26, fontWeight: 'bold', color: '#fff' },
  content: { fontSize: 16, lineHeight: 23, color: '#fff' },
  large: { fontSize: 23, lineHeight: 33 },
  page: { flexGrow: 1, justifyContent: 'center', gap: 14, paddingHorizontal: 50, paddingVertical: 120 },
});
