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

const albumTitles = ['Spring on the balcony', 'The long summer', 'Harvest', 'Tools I have loved', 'Rain', 'Seed fest'];

const captions = [
  'Morning in the beds',
  'Beans, day 40',
  'The wheelbarrow has retired',
  'Dew on the kale',
  'Our first tomato',
  'Everything is green again',
  'Poppies behind the shed',
  'Evening light on plot 17b',
  'Jars, all of them',
  'Snow on the cold frame',
];

const drawn = ['field', 'tomato', 'jar', 'flower', 'hills', 'greenhouse', 'sunset', 'leaf', 'pots', 'night'];

export const seedAlbums = (): Album[] =>
  albumTitles.map((title, at) => ({
    id: 71 + at,
    title,
    author: at < 3 ? 1 : at + 4,
    group: at === 5 ? 3 : 0,
    created: ago({ days: 12 + at * 31 }),
    privacy: 'public',
  }));

export const seedMedia = (): Media[] =>
  Array.from({ length: 96 }, (_, at) => ({
    id: 301 + at,
    type: at % 8 === 7 ? 'video' : 'photo',
    picture: `${drawn[at % drawn.length]}-${at + 1}`,
    title: captions[(at * 3) % captions.length]!,
    author: at % 4 === 0 ? 1 : ((at * 7) % 60) + 1,
    album: at % 3 === 0 ? 71 + (at % 6) : 0,
    group: at % 9 === 5 ? (at % 12) + 1 : 0,
    activity: 0,
    created: ago({ hours: 3 + at * at * 2 }),
    privacy: 'public',
    seconds: 12,
  }));
