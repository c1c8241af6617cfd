/*
 * Lists, chooses, uploads and removes the posters of a video. Each route gets its video through
 * `ownVideo`, which also checks the viewer's rights, and answers with the list as it then stands.
 * That list joins the video's uploads with suggestions shared by all videos, while `video.picture`
 * holds the URL of the chosen one.
 */
import { address } from '../data/index.ts';
import type { Media } from '../data/media.ts';
import { find, forbidden, signedIn, type Call, type Routes } from '../server/route.ts';
import { mayActFor } from './rights.ts';
import { keepUpload } from './uploads.ts';

/** What the site cut from the film itself. */
const suggestions = ['field-1', 'tomato-2', 'sunset-3'].map((picture, at) => ({
  id: 900_001 + at,
  url: `${address}/pictures/${picture}.png?width=900`,
}));

const postersOf = ({ posters = [] }: Media) => [...posters, ...suggestions];

/**
 * Suggestions are told apart by identity, so `postersOf` has to pass on the same objects and not
 * copies.
 */
const show = (video: Media) =>
  postersOf(video).map((poster) => ({
    attachment_id: poster.id,
    can_delete: !suggestions.includes(poster),
    url: { full: poster.url },
  }));

function ownVideo(call: Call) {
  const member = signedIn(call);
  const video = find(
    call.db.media.filter(({ type }) => type === 'video'),
    call.params.id,
    'video',
  );
  if (!mayActFor(video.author, member)) {
    throw forbidden('change this video');
  }
  return video;
}

export const posters: Routes = {
  'GET tessarine/v1/video/:id/poster': (call) => show(ownVideo(call)),
  'POST tessarine/v1/video/:id/poster': (call) => {
    const video = ownVideo(call);
    if (call.body.attachment_id) {
      video.picture = find(postersOf(video), call.body.attachment_id, 'attachment').url;
    } else {
      const { id, url } = keepUpload(call, 'image');
      // A new upload takes the place of the earlier ones.
      video.posters = [{ id, url }];
      video.picture = url;
    }
    return show(video);
  },
  'DELETE tessarine/v1/video/:id/poster': (call) => {
    const video = ownVideo(call);
    // Searches the uploads alone, so a suggestion can't be removed.
    const gone = find(video.posters ?? [], call.body.attachment_id, 'attachment');
    video.posters = video.posters?.filter((poster) => poster !== gone);
    if (video.picture === gone.url) video.picture = suggestions[0]!.url;
    return show(video);
  },
};
