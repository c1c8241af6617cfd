import { useState } from 'react';
import { youTubeIdFromLink } from './youTubeId';
import { YouTubePopup } from './YouTubePopup';

/** Render `popup` anywhere. `play` answers false for a link without a YouTube video, which the caller then opens. */
export function useYouTubePopup() {
  const [videoId, setVideoId] = useState('');
  const play = (link: string | undefined): boolean => {
    const id = youTubeIdFromLink(link ?? '');
    if (id) setVideoId(id);
    return Boolean(id);
  };
  const isOpen = Boolean(videoId);
  return {
    play,
    popup: <YouTubePopup isVisible={isOpen} videoId={videoId} play={isOpen} onClose={() => setVideoId('')} />,
  };
}
