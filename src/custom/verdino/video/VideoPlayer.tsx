import { useEffect, useEffectEvent, useState } from 'react';
import { titleTrim } from '@/kit';
import { useOpenLink } from '../kit/links';
import { DirectVideoPlayer } from './DirectVideoPlayer';
import type { PlayerLook } from './PlayerControls';
import { isCdnLink, playableLink } from './signUrl';
import { sendWatchedReport, type TrackProgress } from './watched';
import { youTubeIdFromLink } from './youTubeId';
import { YouTubeVideoPlayer } from './YouTubeVideoPlayer';

/** A film, an episode or a trailer; of a collection the first video plays. */
export interface Movie {
  id?: number;
  title?: string | { rendered?: string };
  video_url?: string;
  videos?: Movie[];
  featured_image?: string;
  featured_image_url?: string;
  image?: string;
}

export const titleOf = ({ title }: Pick<Movie, 'title'>) =>
  titleTrim(typeof title === 'object' ? title?.rendered : title);

interface Props extends Omit<PlayerLook, 'title'> {
  movie: Movie;
  cdnToken?: string;
  website: string;
  user: number;
  collection_id?: number;
}

function choose(movie: Movie, cdnToken?: string) {
  const video = movie.video_url ? movie : movie.videos?.[0];
  const link = video?.video_url || '';
  const isYouTube = !isCdnLink(link) && link.includes('youtu');
  return { video_id: video?.id, link: playableLink(link, cdnToken), isYouTube };
}

/** A link that names YouTube but no video: it may be a page of any kind. */
function OpenElsewhere({ link, goBack }: { link: string; goBack: () => void }) {
  const openLink = useOpenLink();
  const leave = useEffectEvent(() => {
    goBack();
    openLink(link);
  });
  useEffect(() => leave(), []);
  return null;
}

export function VideoPlayer({ movie, cdnToken, website, user, collection_id, ...inputs }: Props) {
  const [{ video_id, link, isYouTube }] = useState(() => choose(movie, cdnToken));
  const look = { ...inputs, title: titleOf(movie) };

  if (isYouTube) {
    const id = youTubeIdFromLink(link);
    return id ? <YouTubeVideoPlayer {...look} videoLink={id} /> : <OpenElsewhere link={link} goBack={look.goBack} />;
  }
  const trackProgress: TrackProgress = (percentage, completed) =>
    sendWatchedReport(website, { video_id, percentage, completed, collection_id, user_id: user });
  const poster = movie.featured_image || movie.featured_image_url || movie.image || undefined;
  return <DirectVideoPlayer {...look} video_url={link} poster={poster} trackProgress={trackProgress} />;
}
