/*
 * Shows the position and length of the current track around a slider that seeks. Both values are
 * polled from audioQueue into local state, since the store holds neither. A seek updates the local
 * position first, and the next poll replaces it with the real one.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { formatMinutesSeconds } from '@/lib/clockTimes';
import { audioQueue } from '@/platform/audioQueue';
import { Slider } from '@/ui/playback/Slider';
import { useTheme } from '@/ui/theme';

/**
 * In milliseconds, whereas positions and durations are in seconds.
 */
const REFRESH = 500;

/** Where the track is, and the way to another place in it. */
export function ProgressSlider() {
  const { t } = useTranslation();
  const { global } = useTheme();
  // Reading the queue at once spares the first drawing a wrong 0 until the first poll.
  const [position, setPosition] = useState(() => audioQueue.getProgress().position);
  const [duration, setDuration] = useState(() => audioQueue.getProgress().duration);

  useEffect(() => {
    const timer = setInterval(() => {
      const progress = audioQueue.getProgress();
      setPosition(progress.position);
      setDuration(progress.duration);
    }, REFRESH);
    return () => clearInterval(timer);
  }, []);

  const seek = (seconds: number) => {
    setPosition(seconds);
    // A failed seek is ignored, as the next poll brings the slider back to where the track is.
    audioQueue.seekTo(seconds).catch(() => {});
  };

  // The slider's maximum stays above zero and above the position even while the duration is
  // unknown: with duration 0, position 0 gives 1 and position 30 gives 31.
  return (
    <View style={styles.row}>
      <Text style={[global.text, styles.time]}>{formatMinutesSeconds(position)}</Text>
      <Slider
        label={t('player:position')}
        value={position}
        maximumValue={Math.max(duration, 1, position + 1)}
        onSlidingComplete={seek}
        color="#fff"
        unfilledColor="rgba(255, 255, 255, 0.3)"
        style={styles.slider}
      />
      <Text style={[global.text, styles.time]}>{formatMinutesSeconds(duration)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  time: { width: 45, color: '#fff', fontSize: 12, textAlign: 'center', fontVariant: ['tabular-nums'] },
  slider: { flex: 1, marginHorizontal: 6 },
});
