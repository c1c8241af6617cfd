/*
 * Plays one video as a page of the viewer. A neighbour that was never current shows just its
 * poster; the player is mounted on the first visit and stays mounted afterwards. Leaving the page
 * pauses it and ends full screen, and turning the phone on the current page enters or leaves full
 * screen. Holding the knob switches the paging off.
 */
import { memo, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { MediaRecord } from '@/api/records';
import { useActivePlayer } from '@/content/players/useActivePlayer';
import { SeekableVideo, type SeekableVideoHandle } from '@/ui/playback/SeekableVideo';
import { AppImage } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import { isPlayable } from './records';
import { useVideoSource } from './useVideoSource';

interface Props {
  video: MediaRecord;
  /** It is the current page of an open viewer. */
  isActivePage: boolean;
  deviceIsPortrait: boolean;
  setViewPagerScrollEnabled: (isEnabled: boolean) => void;
}

export const VideoItem = memo(({ video, isActivePage, deviceIsPortrait, setViewPagerScrollEnabled }: Props) => {
  const { t, global, colors } = useLook();
  const player = useRef<SeekableVideoHandle>(null);
  const { activate } = useActivePlayer(undefined, () => player.current?.pause());
  const source = useVideoSource(video.url || String(video.vid_ids_fake ?? ''));

  useEffect(() => {
    if (isActivePage) return;
    player.current?.pause();
    // On iOS it would lie over the screen that a notification opens.
    player.current?.exitFullscreen();
  }, [isActivePage]);

  // The films beside it load once somebody looks at them.
  const [wasSeen, setWasSeen] = useState(isActivePage);
  // Set during rendering, so React starts over at once with the player and the poster isn't shown
  // first. The check on `wasSeen` prevents an endless loop.
  if (isActivePage && !wasSeen) setWasSeen(true);

  const wasPortrait = useRef(deviceIsPortrait);
  // Only a real turn on the current page counts. A page that becomes current while the phone
  // already lies sideways doesn't go full screen by itself.
  const followTurn = useEffectEvent(() => {
    if (!isActivePage || wasPortrait.current === deviceIsPortrait) return;
    if (deviceIsPortrait) player.current?.exitFullscreen();
    else player.current?.enterFullscreen();
  });
  // The ref is written after `followTurn`, which compares with the old value. It is written on
  // pages out of sight too, so a turn missed there isn't made up for later.
  useEffect(() => {
    followTurn();
    wasPortrait.current = deviceIsPortrait;
  }, [deviceIsPortrait]);

  // Has to stand below the hooks, whose number may not change between renders.
  if (!isPlayable(video)) {
    return (
      <View style={styles.notice}>
        <Text style={[global.text, styles.text]}>{t('videos:unsupported')}</Text>
      </View>
    );
  }
  const poster = video.full || video.attachment_data?.full;
  if (!wasSeen)
    return (
      <View style={styles.player}>
        {!!poster && <AppImage source={{ uri: poster }} resizeMode="contain" style={styles.player} />}
      </View>
    );
  return (
    <SeekableVideo
      ref={player}
      source={source}
      poster={poster}
      color={colors.primaryColor}
      allowsFullscreen
      forcePause={!isActivePage}
      onPlay={activate}
      onKnobHeld={(isHeld) => setViewPagerScrollEnabled(!isHeld)}
      style={styles.player}
    />
  );
});

const styles = StyleSheet.create({
  player: { flex: 1 },
  notice: { flex: 1, justifyContent: 'center', padding: 40 },
  text: { color: '#fff', textAlign: 'center' },
});
