/*
 * Answers trending and search requests from a catalogue built once on loading, which pairs every
 * mood with every scene name. Both routes end in page, which checks the key and cuts out the part
 * asked for. A search without a term finds nothing.
 */
import { address } from '../data/address.ts';
import { gifService } from '../data/gifService.ts';
import { scenes } from '../pictures/scenes.ts';
import { matches, Refusal, type Call, type Routes } from '../server/route.ts';

const names = Object.keys(scenes);
const moods = ['Happy', 'Dancing', 'Sleepy', 'Surprised', 'Proud', 'Waving', 'Grateful'];

/**
 * Pictures are four wide to three high, so a height of 200 gives a width of 267 and 100 gives 133.
 * The address carries only the width. Sizes are strings in the result.
 */
function renditions(picture: string, height: number) {
  const size = { width: String(Math.round(height / 0.75)), height: String(height) };
  const url = `${address}/pictures/${picture}.png?width=${size.width}`;
  return {
    still: { ...size, url },
    moving: { ...size, url: `${url}&moving=1`, mp4: `${address}/pictures/garden.mp4` },
  };
}

const allGifs = moods.flatMap((mood, row) =>
  names.map((name, column) => {
    // Numbers run on from one mood to the next, which keeps ids unique: with 10 names, the third
    // mood's fourth picture is 24.
    const picture = `${name}-${row * names.length + column + 1}`;
    const [large, small] = [renditions(picture, 200), renditions(picture, 100)];
    return {
      id: picture,
      title: `${mood} ${name} GIF`,
      images: {
        fixed_height: large.moving,
        fixed_height_still: large.still,
        fixed_height_small: small.moving,
        fixed_height_small_still: small.still,
      },
    };
  }),
);

function page({ query }: Call, found: typeof allGifs) {
  // Checked here so that no route can answer without the key.
  if (query.api_key !== gifService.key) throw new Refusal(401, 'unauthorized', 'Unauthorized');
  const offset = Number(query.offset) || 0;
  // A missing or zero limit means 25. Past the end the slice is short or empty while total_count
  // stays whole: of 30 found, offset 25 gives 5.
  const data = found.slice(offset, offset + (Number(query.limit) || 25));
  return { data, pagination: { total_count: found.length, count: data.length, offset } };
}

/** Stands in for the GIF search service. */
export const gifs: Routes = {
  'GET /gif-service/v1/gifs/trending': (call) => page(call, allGifs),
  'GET /gif-service/v1/gifs/search': (call) =>
    page(
      call,
      allGifs.filter(({ title }) => call.query.q && matches(call.query.q, title)),
    ),
};
