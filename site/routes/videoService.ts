/*
 * Answers two video lookups, one open to everybody and one for signed-in members, with made-up
 * details of a fixed size.
 */
import { address } from '../data/address.ts';
import { Refusal, signedIn, type Routes } from '../server/route.ts';

const size = { width: 640, height: 480 };

/** A stand-in for what the video service tells about a video, to everybody and through the site. */
export const videoService: Routes = {
  'GET /video-service/api/oembed.json': ({ query }) => {
    // Both vimeo.com/123 and vimeo.com/video/123 give 123.
    const id = /vimeo\.com\/(?:video\/)?(\d+)/.exec(query.url ?? '')?.[1];
    if (!id) throw new Refusal(404, 'not_found', 'There is no such video.');
    return { type: 'video', video_id: Number(id), ...size };
  },
  'GET tessarine-app/core/v1/vimeo-fetch/video/:id': (call) => {
    // Called only for its check; the member isn't used.
    signedIn(call);
    const { id } = call.params;
    return {
      id,
      ...size,
      download: [1920, 640, 360].map((width) => ({
        width,
        link: `${address}/pictures/garden.mp4?id=${id}&w=${width}`,
      })),
      pictures: { base_link: `${address}/pictures/hills-${id % 100}.png?width=640` },
    };
  },
};
