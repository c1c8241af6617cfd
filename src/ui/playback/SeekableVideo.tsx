/*
 * Plays a video under a press area that covers it and a bar with the time, a slider and a
 * fullscreen button. The state here tells the player whether to run, and the player's callbacks
 * write back the status, the duration and the time. The position goes the other way, through the
 * player's handle, so a seek has to set the shown time itself. The owner's ref and the buttons
 * share the same play and pause.
 */
import { useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { formatMinutesSeconds } from '@/lib/clockTimes';
import { Video, type VideoHandle, type VideoProps } from '@/platform/video';
import { useWhen } from '@/ui/react/useWhen';
import { Icon } from '../icons';
import { ErrorText } from '../labels/ErrorText';
import { useTheme } from '../theme';
import { Slider } from './Slider';

/**
 * Leaves out `seek`: an owner can start and stop the video, but its position is moved only from in
 * here.
 */
export interface SeekableVideoHandle extends Omit<VideoHandle, 'seek'> {
  play(): void;
  pause(): void;
}

interface Props extends Pick<VideoProps, 'source' | 'poster' | 'style'> {
  ref?: Ref<SeekableVideoHandle>;
  /** Of the seek bar. */
  color: string;
  /** Off, there is no bar, and a press on the video still plays and pauses it. */
  controls?: boolean;
  /**
   * Has an effect only while the bar is shown, since the button is part of it.
   */
  allowsFullscreen?: boolean;
  /** Keeps it still, whatever the person chose. */
  forcePause?: boolean;
  /** Lies over the video until it has played. */
  cover?: ReactNode;
  onPlay?: () => void;
  onEnd?: () => void;
  /** The person takes or lets go of the seek bar's knob. */
  onKnobHeld?: (isHeld: boolean) => void;
}

const Glyph = ({ name, size = 22 }: { name: 'play' | 'pause' | 'expand'; size?: number }) => (
  <Icon icon={{ fontIconName: name, weight: 300 }} size={size} tintColor="#fff" rtlStyleFix="handled" />
);

/** A video with the app's own controls. It waits to be played. */
export function SeekableVideo({ ref, source, poster, style, color, controls = true, ...props }: Props) {
  const { t } = useTranslation();
  const { global } = useTheme();
  const video = useRef<VideoHandle>(null);
  const [paused, setPaused] = useState(true);
  // Loading leads to 'ready'. 'ended' and 'failed' come with a pause. 'failed' also takes the
  // player out of the tree, which is why going back to 'loading' mounts a new one.
  const [status, setStatus] = useState<'loading' | 'ready' | 'ended' | 'failed'>('loading');
  const [duration, setDuration] = useState(0);
  const [currentTime, setCurrentTime] = useState(0);

  useWhen(!paused, () => props.onPlay?.());

  // Sets the shown time at once, without waiting for the player to report it, so the knob stays
  // where it was let go. Leaving 'ended' matters for the next `play`: a video of 60 seconds that
  // has ended and is then moved to 20 goes on from 20, not from 0.
  const seek = (seconds: number) => {
    video.current?.seek(seconds);
    setCurrentTime(seconds);
    if (status === 'ended') setStatus('ready');
  };
  const play = () => {
    if (status === 'ended') seek(0);
    // The video is made anew, which tries its address again.
    if (status === 'failed') setStatus('loading');
    setPaused(false);
  };
  const pause = () => setPaused(true);
  // Pausing along with the status makes the next press a `play`, which is what starts an ended
  // video over or tries a failed one again.
  const stopAs = (end: typeof status) => {
    setStatus(end);
    pause();
  };
  const enterFullscreen = () => video.current?.enterFullscreen();
  // Without a list of dependencies the handle is renewed on every render, so the owner's `play`
  // sees the present status and not the one from the first render.
  useImperativeHandle(ref, () => ({
    play,
    pause,
    enterFullscreen,
    exitFullscreen: () => video.current?.exitFullscreen(),
  }));

  // Serves the press area and the button in the bar. That button is hidden from screen readers,
  // which would otherwise meet the same action twice.
  const toggle = paused ? play : pause;
  const timeStyle = [global.text, styles.time];
  // Later layers lie on top: the video, the press area, the cover, then the bar, which so gets its
  // own touches. After a failure only the press area is left, with the error text in it, and a
  // press on it tries again.
  return (
    <View style={[styles.box, style]}>
      {status !== 'failed' && (
        <Video
          ref={video}
          source={source}
          poster={poster}
          paused={paused || Boolean(props.forcePause)}
          style={StyleSheet.absoluteFill}
          onLoad={(loaded) => {
            // Until this is known the duration is 0, which keeps the slider disabled.
            setDuration(loaded.duration);
            // Made anew after a failure, it goes on where it was.
            if (status === 'loading' && currentTime) video.current?.seek(currentTime);
            // From here on progress reports are taken. Before, they would overwrite the time that
            // a remade player has to go back to.
            setStatus('ready');
          }}
          // It may play from its start for a moment before it says that it has loaded.
          onProgress={(progress) => status !== 'loading' && setCurrentTime(progress.currentTime)}
          onPausedChange={setPaused}
          onEnd={() => {
            // The last progress report can fall short of the end, so the time is set to the full
            // duration and the knob reaches the end of the bar.
            setCurrentTime(duration);
            stopAs('ended');
            props.onEnd?.();
          }}
          onError={() => stopAs('failed')}
        />
      )}
      <Pressable
        role="button"
        aria-label={t(paused ? 'player:play' : 'player:pause')}
        onPress={toggle}
        style={styles.all}
      >
        {paused && (
          <View style={styles.bigButton}>
            <Glyph name="play" size={30} />
          </View>
        )}
        {!paused && status === 'loading' && <ActivityIndicator size="large" color="#fff" />}
        {status === 'failed' && <ErrorText style={[global.text, styles.failure]}>{t('player:failed')}</ErrorText>}
      </Pressable>
      {paused && currentTime === 0 && status !== 'failed' && props.cover}
      {controls && status !== 'failed' && (
        <View style={styles.bar}>
          <Pressable aria-hidden onPress={toggle} style={styles.button}>
            <Glyph name={paused ? 'play' : 'pause'} />
          </Pressable>
          <Text style={timeStyle}>{formatMinutesSeconds(currentTime)}</Text>
          <Slider
            label={t('player:position')}
            value={currentTime}
            maximumValue={duration}
            disabled={!duration}
            color={color}
            unfilledColor="rgba(255, 255, 255, 0.4)"
            trackHeight={3}
            thumbSize={16}
            style={styles.slider}
            onSlidingStart={() => props.onKnobHeld?.(true)}
            onSlidingComplete={(seconds) => {
              // The video is moved only when the knob is let go, not while it is dragged. A step
              // by a screen reader arrives here as well, without a start, so the owner can get
              // `onKnobHeld(false)` with no `true` before it.
              seek(seconds);
              props.onKnobHeld?.(false);
            }}
          />
          <Text style={timeStyle}>{formatMinutesSeconds(duration)}</Text>
          {props.allowsFullscreen && (
            <Pressable
              role="button"
              aria-label={t('player:fullscreen')}
              onPress={enterFullscreen}
              style={styles.button}
            >
              <Glyph name="expand" />
            </Pressable>
          )}
        </View>
      )}
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const shade = 'rgba(0, 0, 0, 0.5)';

/**
 * Digits of equal width and a least width for the times keep the slider from shifting as the
 * seconds count.
 */
const styles = StyleSheet.create({
  box: { justifyContent: 'flex-end', overflow: 'hidden', backgroundColor: '#000' },
  all: { ...StyleSheet.absoluteFill, ...centred },
  bigButton: { ...centred, width: 60, height: 60, borderRadius: 30, backgroundColor: shade },
  failure: { color: '#fff', fontSize: 13, textAlign: 'center' },
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 6, backgroundColor: shade },
  button: { ...centred, width: 44, height: 44 },
  time: { minWidth: 40, color: '#fff', fontSize: 12, textAlign: 'center', fontVariant: ['tabular-nums'] },
  slider: { flex: 1, marginHorizontal: 10 },
});
