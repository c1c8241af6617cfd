import { useEffect, useState } from 'react';
import { TrackPlayer, useRetryOnline } from '@/kit';
import { findBook } from '../books/table';
import { fetchAudioUrl, fetchTimestamps } from '../service';
import { storePosition, type Position } from '../storedSettings';

/** A failure of the player is nothing that the reader could mend. */
export const quietly = (work: Promise<unknown>) => void work.catch(() => {});

/** Plays one chapter for as long as its bar is shown. */
export function useChapterAudio(position: Position) {
  const { chapter, BookId, bookVersion } = position;
  /** The address of the track, once the player has it. */
  const [AudioData, setAudioData] = useState<string>();
  const [timestamps, setTimestamps] = useState<number[]>([]);
  const [paused, setPaused] = useState(true);
  const [attempt, setAttempt] = useState(1);
  useRetryOnline(() => AudioData ?? setAttempt(attempt + 1));

  useEffect(() => {
    let isOff = false;
    const start = async () => {
      const AudioUrl = await fetchAudioUrl(bookVersion, BookId, chapter);
      if (!AudioUrl || isOff) return;
      await TrackPlayer.reset();
      await TrackPlayer.add({ id: 'trackId', url: AudioUrl, title: 'Track Title', artist: 'Track Artist' });
      if (isOff) return;
      await TrackPlayer.play();
      setAudioData(AudioUrl);
      setPaused(false);
    };
    quietly(start());
    const book = findBook(BookId);
    if (book) void fetchTimestamps(bookVersion, book, chapter).then((times) => setTimestamps(times ?? []));
    return () => {
      isOff = true;
      quietly(TrackPlayer.pause());
    };
  }, [bookVersion, BookId, chapter, attempt]);

  // The track ends by itself, and the lock screen can pause it.
  useEffect(() => {
    if (!AudioData) return undefined;
    return TrackPlayer.addListener((event) => {
      if (event.type === 'playback-state' && event.state !== 'buffering') setPaused(event.state !== 'playing');
    });
  }, [AudioData]);

  async function playOrPause() {
    await (paused ? TrackPlayer.play() : TrackPlayer.pause());
    setPaused(!paused);
  }

  async function nextVerse() {
    const [now, duration] = await Promise.all([TrackPlayer.getPosition(), TrackPlayer.getDuration()]);
    const target = timestamps.find((time) => now < time && time < duration);
    await TrackPlayer.seekTo(target ?? duration);
    if (target !== undefined) return;
    storePosition({ ...position, chapter: chapter + 1 });
    await TrackPlayer.skipToNext();
  }

  async function previousVerse() {
    const now = await TrackPlayer.getPosition();
    const target = timestamps[timestamps.findLastIndex((time) => time < now) - 1];
    if (target !== undefined || chapter === 1) return TrackPlayer.seekTo(target ?? 0);
    storePosition({ ...position, chapter: chapter - 1 });
    return TrackPlayer.skipToPrevious();
  }

  // Until its own track is there, the player still holds another one, which the controls must leave alone.
  return { hasTrack: AudioData !== undefined, paused, playOrPause, nextVerse, previousVerse };
}
