import { useState } from 'react';
import { siteNow, titleTrim } from '@/kit';
import { DirectVideoPlayer } from './DirectVideoPlayer';
import type { PlayerLook } from './PlayerControls';
import { isCdnLink, playableLink, PLAYER_LINK_SECONDS } from './signUrl';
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
  /** By another screen, under which nothing plays. */
  isCovered?: boolean;
  cdnToken?: string;
  website: string;
  user: number;
  collection_id?: number;
}

const videoOf = (movie: Movie) => (movie.video_url ? movie : movie.videos?.[0]);
const isOnYouTube = (link: string) => !isCdnLink(link) && link.includes('youtu');

/** A link that names YouTube but no video is nothing to play: it may lead to a page of any kind. */
export function pageLinkOf(movie: Movie): string | undefined {
  const link = videoOf(movie)?.video_url || '';
  return isOnYouTube(link) && !youTubeIdFromLink(link) ? link : undefined;
}

function choose(movie: Movie, cdnToken?: string) {
  const video = videoOf(movie);
  const link = video?.video_url || '';
  return isOnYouTube(link)
    ? { youTubeId: youTubeIdFromLink(link), link: '' }
    : { video_id: video?.id, link: playableLink(link, cdnToken), goodUntil: siteNow() + PLAYER_LINK_SECONDS * 1000 };
}

export function VideoPlayer({ movie, cdnToken, website, user, collection_id, ...inputs }: Props) {
  const [{ video_id, link, goodUntil = 0, youTubeId }, setChoice] = useState(() => choose(movie, cdnToken));
  const look = { ...inputs, title: titleOf(movie) };

  if (youTubeId) return <YouTubeVideoPlayer {...look} videoLink={youTubeId} />;
  const trackProgress: TrackProgress = (percentage, completed) =>
    sendWatchedReport(website, { video_id, percentage, completed, collection_id, user_id: user });
  // Another link loads the film anew, so it is signed again only once it has run out.
  const renewLink = () => siteNow() > goodUntil && setChoice(choose(movie, cdnToken));
  const poster = movie.featured_image || movie.featured_image_url || movie.image || undefined;
  return (
    <DirectVideoPlayer {...look} video_url={link} renewLink={renewLink} poster={poster} trackProgress={trackProgress} />
  );
}
