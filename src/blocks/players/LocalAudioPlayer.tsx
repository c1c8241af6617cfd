/*
 * Plays a sound through the native video component, drawn with no size, beside a play button and a
 * position slider of its own. `paused` is the single switch: the button, the loss of the active
 * place, the in-view rule and the end of the sound all set it, and the component follows. Position
 * runs the other way, from the component's progress events into the slider, except when the user
 * seeks.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useActivePlayer } from '@/content/players/useActivePlayer';
import { useInView } from '@/content/players/useInView';
import { useTranslation } from '@/i18n';
import { Video } from '@/platform/video';
import type { VideoHandle } from '@/platform/video/types';
import { DebouncedTouchableWithoutFeedback } from '@/ui/buttons';
import { Icon } from '@/ui/icons';
import { Slider } from '@/ui/playback/Slider';
import { BLACK_COLOR, WHITE_COLOR } from '@/ui/theme';

interface Props {
  /** Names the player in the rule that only one plays. */
  id?: string;
  uri: string;
  width?: number;
}

const stayPaused = () => {};

/** Plays a downloaded sound file, which a web page can't reach. */
export function LocalAudioPlayer({ id, uri, width }: Props) {
  const { t } = useTranslation();
  const player = useRef<VideoHandle>(null);
  const [paused, setPaused] = useState(true);
  const [currentTime, setCurrentTime] = useState(0);
  // Stays 0 until the sound has loaded. The slider's maximum is therefore the largest of this, 1
  // and currentTime + 1: 1 before loading, 60 for a minute's sound at its start, 61 at its very
  // end. It is never 0 and the value never passes it.
  const [playableDuration, setPlayableDuration] = useState(0);

  // Shared by the active-player rule, the in-view rule and rewind. It sets a fixed value instead
  // of toggling, so calling it twice does no harm.
  const pause = () => setPaused(true);
  const { activate } = useActivePlayer(id, pause);
  useInView(stayPaused, pause, { isSound: true });

  // Only the step from paused to playing activates the player; pausing leaves the active place
  // alone.
  const toggle = () => {
    if (paused) activate();
    setPaused(!paused);
  };
  // Sets the time here as well, because a paused player may send no progress event to move the
  // slider.
  const seek = (seconds: number) => {
    player.current?.seek(seconds);
    setCurrentTime(seconds);
  };
  // Pausing comes with the seek, so that the sound doesn't play again from the start.
  const rewind = () => {
    pause();
    seek(0);
  };

  return (
    <View style={[styles.row, { width: width ?? '100%' }]}>
      <Video
        isSound
        ref={player}
        source={{ uri }}
        paused={paused}
        style={styles.unseen}
        onLoad={(sound) => setPlayableDuration(sound.duration)}
        onProgress={(progress) => setCurrentTime(progress.currentTime)}
        onPausedChange={setPaused}
        onEnd={rewind}
      />
      <DebouncedTouchableWithoutFeedback
        accessibilityRole="button"
        accessibilityLabel={t(paused ? 'player:play' : 'player:pause')}
        hitSlop={10}
        onPress={toggle}
      >
        <View style={styles.button}>
          <Icon fontIconName={paused ? 'play' : 'pause'} weight={200} tintColor={WHITE_COLOR} rtlStyleFix="handled" />
        </View>
      </DebouncedTouchableWithoutFeedback>
      <Slider
        label={t('player:position')}
        value={currentTime}
        maximumValue={Math.max(playableDuration, 1, currentTime + 1)}
        onSlidingComplete={seek}
        color={WHITE_COLOR}
        unfilledColor="rgba(255, 255, 255, 0.14)"
        thumbSize={10}
        style={styles.slider}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    height: 48,
    paddingHorizontal: 15,
    borderRadius: 15,
    backgroundColor: BLACK_COLOR,
  },
  unseen: { width: 0, height: 0 },
  button: { marginEnd: 15 },
  slider: { flex: 1 },
});
