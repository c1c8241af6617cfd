/** The films and stories of the Verdino plug-in. */
import { address } from './address.ts';
import { picture } from './blocks.ts';
import { locked } from './verdinoBlocks.ts';

/** Only a signed link opens it. */
const film = `${address}/cdn/garden.mp4`;

/**
 * Used for the storyteller here and on the cinema page, so both show the same portrait.
 */
export const face = (id: number) => picture(`face-${id}`, 200);

/**
 * What videos and collections have in common. A video adds `video_url`, a collection adds
 * `episodes`.
 */
interface Film {
  id: number;
  title: string;
  /**
   * One string, separated by commas. It may be empty, as for video 9804.
   */
  categories: string;
  about: string;
  image: string;
  /**
   * Locked items carry a `restrict_message` as well, which this type does not mention.
   */
  tq_access: { can_access: boolean };
}

/**
 * One object shared by all open items. To lock an item, hand another record in through `more`;
 * changing this one would lock them all.
 */
const free = { can_access: true };

/**
 * `more` is spread last, so it can replace the film (9802), empty it (9804) or lock the item
 * (9803). The picture's name joins scene and id: "tomato" and 9802 give "tomato-9802".
 */
const video = (id: number, title: string, categories: string, scene: string, about: string, more = {}) => ({
  ...({ id, title, categories, about, image: picture(`${scene}-${id}`, 600), tq_access: free } as Film),
  video_url: film,
  ...more,
});

/**
 * `episodes` holds ids of videos from the same seed, and nothing checks that they exist. A video
 * may be in several collections: 9803 is in 9851 and 9853. A lock on the collection leaves the
 * access records of its videos as they are.
 */
const collection = (
  id: number,
  title: string,
  categories: string,
  scene: string,
  about: string,
  episodes: number[],
  more = {},
) => {
  // Going through `video` keeps the defaults in one place. The film is taken out again, or each
  // collection would pass for a playable video.
  const { video_url: _none, ...record } = video(id, title, categories, scene, about, more);
  return { ...record, episodes };
};

/**
 * A function, so that each caller gets its own lists and `watched` starts empty. The pages of the
 * story come in three shapes: a film with a poster, a picture with text, and text alone. A reader
 * has to look at which fields are there, since no field names the shape.
 */
export const seedStreamer = () => ({
  videos: [
    video(
      9801,
      'Sowing under glass',
      'Spring, Seeds',
      'greenhouse',
      'Trays, labels and the patience to leave them alone.',
    ),
    video(9802, 'Tomatoes from the top', 'Summer', 'tomato', 'Which shoots to pinch out, and which to let be.', {
      video_url: 'https://youtu.be/gardenFilm1',
    }),
    video(9803, 'Jars for the winter', 'Autumn, Kitchen', 'jar', 'Salt, vinegar and a cool shelf do the rest.', {
      tq_access: locked(),
    }),
    video(9804, 'A night with the slugs', '', 'night', 'We counted them so that you need not.', { video_url: '' }),
    video(9805, 'Pots on a balcony', 'Small spaces', 'pots', 'Four square metres that feed two people in July.'),
    video(9806, 'Flowers for the bees', 'Summer, Bees', 'flower', 'Something in bloom from March to October.'),
  ],
  collections: [
    collection(
      9851,
      'A year on the plot',
      'Seasons, Beginners',
      'hills',
      'Twelve months on one allotment, from frost to frost.',
      [9801, 9802, 9803, 9804],
    ),
    collection(
      9852,
      'Growing without a garden',
      'Small spaces',
      'pots',
      'Sills, stairs and roofs, and what they can carry.',
      [9805, 9806],
    ),
    collection(9853, 'The kitchen in autumn', 'Kitchen', 'sunset', 'What to do with forty kilos of pumpkin.', [9803], {
      tq_access: locked({ button_action: 'iap_product', iap_product_id: 1 }),
    }),
  ],
  trailer: { title: 'A first look', duration: '12 s', image: picture('field-3', 600), video_url: film },
  stories: [
    {
      id: 9871,
      verdino_fields: [
        {
          video_url: film,
          poster_url: picture('field-5'),
          is_landscape: true,
          title: 'A morning on plot 43',
          author_name: 'Lena Brandt',
          author_avatar: face(7),
        },
        {
          image_url: picture('sunset-2'),
          heading: 'Before the heat',
          content: 'I water at six, when the ground still holds the night.',
          title: 'A morning on plot 43',
        },
        { content: 'Nothing I have planted ever grew as fast as what I did not plant.', title: 'On weeds' },
        {
          image_url: picture('tomato-8'),
          heading: 'The first red one',
          content: 'It never reaches the kitchen.',
          title: 'A morning on plot 43',
        },
        { content: 'Come by on Saturday. Bring a jar, and take some beans.', title: 'An invitation' },
      ],
    },
  ],
  /** What the players have reported, oldest first. */
  watched: [] as { video_id: number; percentage: number; completed: boolean; collection_id: number; user_id: number }[],
  /** Shared with the app's build. This build has none. */
  cdnKey: '',
});

/**
 * Follows the seed: a field added there is in the type at once. The cast on `watched` matters
 * here, because an empty list says nothing about its entries.
 */
export type Streamer = ReturnType<typeof seedStreamer>;
