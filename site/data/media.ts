import { ago } from './time.ts';

/** A photo or a video, once it belongs to somebody; an upload that was not posted yet has no privacy. */
export interface Media {
  id: number;
  type: 'photo' | 'video';
  /** The drawn picture, or the upload that holds the file. */
  picture: string;
  file?: string;
  title: string;
  author: number;
  album: number;
  group: number;
  activity: number;
  created: string;
  privacy: '' | 'public' | 'loggedin' | 'friends' | 'onlyme' | 'grouponly';
  seconds: number;
  /** The posters that were uploaded for a video. */
  posters?: { id: number; url: string }[];
}

export interface Album {
  id: number;
  title: string;
  author: number;
  group: number;
  created: string;
  privacy: Media['privacy'];
}

/** A file that somebody sent. */
export interface Upload {
  id: number;
  name: string;
  type: string;
  data: Uint8Array;
}

const albumTitles = [
  'Spring on the balcony',
  'The long summer',
  'Harvest',
  'Tools I have loved',
  'Rain',
  'Seed fest',
  'Our balconies',
];

/** What the drawn pictures show, by the scene. */
const subjects: [scene: string, ...captions: string[]][] = [
  ['field', 'Morning in the beds', 'Beans, day 40', 'Straight rows, for once'],
  ['tomato', 'Our first tomatoes', 'Breakfast', 'Three of forty'],
  ['jar', 'Jars, all of them', 'Saturday, late', 'Winter can come'],
  ['flower', 'Behind the shed', 'For the bees', 'They came up by themselves'],
  ['hills', 'The way to the allotment', 'Everything is green again', 'View from plot 17b'],
  ['greenhouse', 'It was a bus stop once', '41 °C inside', 'Doors open at seven'],
  ['sunset', 'Evening by the bean poles', 'Last watering', 'Nobody wanted to go home'],
  ['leaf', 'After the rain', 'Dew on the kale', 'Green on green'],
  ['pots', 'Balcony, north side', 'New pots', 'Room for one more'],
  ['night', 'Snow on the cold frame', 'The garden sleeps', 'First frost'],
];

export const seedAlbums = (): Album[] =>
  albumTitles.map((title, at) => ({
    id: 71 + at,
    title,
    author: at < 3 || at === 6 ? 1 : at + 4,
    group: { 5: 3, 6: 1 }[at] ?? 0,
    created: ago({ days: 12 + at * 31 }),
    privacy: 'public',
  }));

/** Older items: how many, and whose they are. They fill the albums and the first group, and try each privacy. */
const batches: [count: number, fields: Partial<Media>][] = [
  [3, { author: 1, album: 71 }],
  [1, { author: 1, album: 71, type: 'video' }],
  [5, { author: 1, album: 72 }],
  [3, { author: 1, type: 'video' }],
  [4, { author: 7, album: 74 }],
  [3, { author: 9, album: 76, group: 3 }],
  [2, { author: 1, album: 77, group: 1 }],
  [2, { author: 1, group: 1 }],
  [5, { author: 4, group: 1 }],
  [2, { author: 4, group: 1, type: 'video' }],
  [1, { author: 1, privacy: 'onlyme' }],
  [1, { author: 7, privacy: 'onlyme' }],
  [1, { author: 7, privacy: 'loggedin' }],
];

const older = batches.flatMap(([count, fields]) =>
  Array.from({ length: count }, (): Partial<Media> => ({ type: 'photo', group: 0, ...fields })),
);

/** Items that no post shows yet become their poster's. Mara, member 1, neither gains nor loses any. */
export function takeUnposted(media: Media[], type: Media['type'], count: number, author: number) {
  const isFree = (one: Media) => !one.activity && !one.group && (one.author === 1) === (author === 1);
  const taken = media.filter((one) => one.type === type && isFree(one)).slice(0, count);
  for (const one of taken) one.author = author;
  return taken.map(({ id }) => id);
}

export const seedMedia = (): Media[] =>
  Array.from({ length: 96 + older.length }, (_, at) => {
    const [scene, ...captions] = subjects[at % subjects.length]!;
    return {
      id: 301 + at,
      type: at % 8 === 7 ? 'video' : 'photo',
      picture: `${scene}-${at + 1}`,
      title: captions[Math.floor(at / subjects.length) % captions.length]!,
      author: at % 4 === 0 ? 1 : ((at * 7) % 60) + 1,
      album: 0,
      group: at % 9 === 5 ? (at % 12) + 1 : 0,
      activity: 0,
      created: ago({ hours: 3 + at * at * 2 }),
      privacy: 'public',
      seconds: 12,
      ...older[at - 96],
    };
  });
