/*
 * Lets a member pick a poster by moving through a paused, muted video and cutting out the frame at
 * the chosen time. Loading the video reports its size and duration, which shape the box and enable
 * the slider and the button. The slider sets the time for both the player and the next cut, and a
 * cut goes to the parent as a file and into a preview below.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, Image, PixelRatio, StyleSheet, View } from 'react-native';
import type { MediaRecord } from '@/api/records';
import { viewableUri } from '@/platform/files';
import { Video, type VideoHandle } from '@/platform/video';
import { takeVideoFrame } from '@/platform/videoFrame';
import { AppButton } from '@/ui/buttons';
import { ErrorText } from '@/ui/labels/ErrorText';
import { Slider } from '@/ui/playback/Slider';
import { useLook } from '@/ui/theme/look';
import { useVideoSource } from '../viewer/useVideoSource';
import { CONTENT_WIDTH, fileOfFrame, type PosterFile } from './files';

/**
 * The handler is called once for each frame that was taken, and not when taking one fails.
 */
interface Props {
  video: MediaRecord;
  getImageHandler: (file: PosterFile) => void;
}

/** Players show no picture at the very start. */
const FIRST_FRAME = 0.01;

/** Cuts a still out of the video, at the slider's time. */
export const FramePosterPicker = ({ video, getImageHandler }: Props) => {
  const { t, colors } = useLook();
  const source = useVideoSource(video.url);
  const player = useRef<VideoHandle>(null);
  // Stays undefined until the player has loaded, and the slider and the button are disabled for
  // that long, also after a load error.
  const [loaded, setLoaded] = useState<{ duration: number; width: number; height: number }>();
  const [hasFailed, setHasFailed] = useState(false);
  const [seconds, setSeconds] = useState(FIRST_FRAME);
  // Only for the preview; the parent gets its file separately.
  const [frame, setFrame] = useState<{ uri: string; aspectRatio: number }>();
  const [isGenerating, setIsGenerating] = useState(false);

  // State and player must move together, because generate cuts at the state's time while the
  // member judges by the player's picture.
  const seek = (time: number) => {
    setSeconds(time);
    player.current?.seek(time);
  };
  const generate = async () => {
    // Disables the button until the cut is done, so two cuts cannot overlap.
    setIsGenerating(true);
    // After a failure the file that was chosen before stays chosen.
    const taken = await takeVideoFrame(source, seconds * 1000).catch(() => undefined);
    // The parent gets the file before the preview's address is awaited. With no frame, the old
    // preview stays as well, in line with the file still chosen. The time passed above is seconds
    // times 1000, so 2.5 becomes 2500.
    if (taken) {
      getImageHandler(fileOfFrame(taken));
      setFrame({ uri: await viewableUri(taken.path), aspectRatio: taken.width / taken.height });
    }
    setIsGenerating(false);
  };

  const { width = 0, height = 0, duration = 0 } = loaded ?? {};
  // The shorter side over the longer gives a box that is never taller than wide: 1920 by 1080 and
  // 1080 by 1920 both give 0.5625, and "contain" fits an upright video inside. Before loading, 0 /
  // 0 is NaN, which is falsy, so 9 / 16 stands in.
  const shape = Math.min(width, height) / Math.max(width, height) || 9 / 16;
  return (
    <View>
      <View style={[styles.screen, { height: PixelRatio.roundToNearestPixel(CONTENT_WIDTH * shape) }]}>
        <Video
          ref={player}
          source={source}
          paused
          muted
          resizeMode="contain"
          style={StyleSheet.absoluteFill}
          onLoad={(film) => {
            setLoaded(film);
            seek(FIRST_FRAME);
          }}
          onError={() => setHasFailed(true)}
        />
        {hasFailed ? (
          <ErrorText style={styles.failure}>{t('player:failed')}</ErrorText>
        ) : (
          !loaded && <ActivityIndicator color="#fff" />
        )}
      </View>
      <Slider
        label={t('player:position')}
        value={seconds}
        maximumValue={duration}
        disabled={!loaded}
        color={colors.primaryColor}
        unfilledColor={colors.borderColor}
        trackHeight={1}
        thumbSize={10}
        onSlidingComplete={seek}
        style={styles.inset}
      />
      <AppButton
        label={t('videos:generateThumbnail')}
        debounce={0}
        disabled={!loaded || isGenerating}
        onPress={generate}
        style={[styles.button, !loaded && styles.faint]}
      />
      {frame ? (
        <View style={[styles.inset, styles.preview, { aspectRatio: frame.aspectRatio }]}>
          <Image source={{ uri: frame.uri }} aria-label={t('videos:chooseFromVideo')} style={StyleSheet.absoluteFill} />
          {isGenerating && <ActivityIndicator color="#fff" />}
        </View>
      ) : (
        isGenerating && <ActivityIndicator color={colors.textColor} style={styles.spinner} />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { justifyContent: 'center', overflow: 'hidden', borderRadius: 6, backgroundColor: '#000' },
  failure: { color: '#fff', textAlign: 'center' },
  inset: { marginHorizontal: 13 },
  button: { alignSelf: 'center', width: 240, minHeight: 35, paddingVertical: 0, borderRadius: 8 },
  faint: { opacity: 0.3 },
  preview: {
    justifyContent: 'center',
    marginTop: 20,
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: '#ea591a',
    borderRadius: 6,
  },
  spinner: { marginTop: 10 },
});
