/**
 * Holds five sets of quiz questions as plain data, together with the type they share. A question
 * is the common fields plus one member of a union, and its `type` decides which other fields
 * exist. Places are counted from zero: `right` in choice questions and `shown` both point into
 * `options`, so moving an option means changing them too. Sorting questions have no `right`,
 * because the order of their lists is the answer. The quizzes refer to whole sets, and several
 * quizzes share one set.
 */
interface Common {
  /**
   * Unique across all five sets, from 1 to 19, because saved answers are stored under it. It does
   * not tell which quiz was taken: question 6 is asked in 6002, 6006, 6007 and 6010.
   */
  id: number;
  title: string;
  /** Shown with the verdict. */
  why: string;
  /**
   * May hold HTML, as the bold words in question 11 show, so it has to be rendered and not printed
   * as it is.
   */
  hint?: string;
  /**
   * A free text. Of the sets here, `everyKind` alone fills it, and quiz 6005, which uses that set,
   * turns on `_showCategory`.
   */
  category?: string;
  /** One, unless it says so. */
  points?: number;
}

/**
 * Shared by the four kinds that are answered by picking or arranging options.
 */
interface WithOptions {
  /**
   * The position is the identity of an option. Inserting one in the middle shifts what `right`,
   * `shown` and the `values` of a matrix question mean.
   */
  options: string[];
  /** The places of the options in the order in which they are shown, the same in every attempt. */
  shown?: number[];
}

/**
 * Check `type` before reading `right`: it holds places for choice questions, accepted texts for
 * free and cloze answers, and is absent from the rest. A single choice has a list too, with one
 * entry. The compiler does not check that places lie within `options`, or that `values` is as long
 * as `options`.
 */
export type Question = Common &
  (
    | ({ type: 'single' | 'multiple'; right: number[] } & WithOptions)
    // The options stand in the right order, and each value at the place of its option.
    | ({ type: 'sort_answer' } & WithOptions)
    | ({ type: 'matrix_sort_answer'; values: string[] } & WithOptions)
    | { type: 'free_answer'; right: string[] }
    | { type: 'cloze_answer'; text: string; right: string[] }
    // A text is a label, a list is a scale.
    | { type: 'assessment_answer'; items: (string | string[])[] }
    | { type: 'essay'; gradedType: 'text' | 'upload' }
  );

/**
 * No question here sets `points`, so the set is worth five, and four right answers make the 80
 * percent seen on the leaderboard of 6001. In question 2, `right` means Radish, Lettuce and Peas.
 * Question 4 has neither `right` nor `shown`: its options are stored in the solved order, so
 * showing them as they stand gives the answer away.
 */
export const firstBed: Question[] = [
  {
    id: 1,
    type: 'single',
    title: 'When do you water?',
    options: ['Every evening', 'When the soil is dry a finger deep', 'When the neighbour does'],
    right: [1],
    why: 'The soil knows, the clock does not.',
  },
  {
    id: 2,
    type: 'multiple',
    title: 'Which of these forgive beginners?',
    options: ['Radish', 'Lettuce', 'Celeriac', 'Peas'],
    right: [0, 1, 3],
    why: 'Celeriac forgives nobody.',
  },
  {
    id: 3,
    type: 'single',
    title: 'What belongs under the compost of a new bed?',
    options: ['Plastic sheet', 'Cardboard', 'Gravel'],
    right: [1],
    why: 'It smothers the grass, and then the worms eat it.',
  },
  {
    id: 4,
    type: 'sort_answer',
    title: 'Put them in order, from the first to the last.',
    options: ['Sow', 'Thin out', 'Harvest', 'Eat'],
    why: 'Some people eat before they harvest. We do not judge.',
  },
  {
    id: 5,
    type: 'free_answer',
    title: 'Which animal does the digging for you?',
    right: ['worm', 'worms', 'earthworm', 'earthworms'],
    why: 'And it has never asked for a day off.',
  },
];

/**
 * Four quizzes share this set and differ in mode and settings, so a change here reaches all of
 * them. It is worth three points, and two of them give the 66.67 percent on the leaderboard of
 * 6002.
 */
export const compost: Question[] = [
  {
    id: 6,
    type: 'single',
    title: 'It smells sour. What is missing?',
    options: ['Air', 'Water', 'Sugar'],
    right: [0],
    why: 'Turn it, and add something dry.',
  },
  {
    id: 7,
    type: 'multiple',
    title: 'What counts as brown?',
    options: ['Leaves', 'Grass', 'Cardboard', 'Straw'],
    right: [0, 2, 3],
    why: 'Fresh grass is green in every sense.',
  },
  {
    id: 8,
    type: 'single',
    title: 'How wet should it be?',
    options: ['Like soup', 'Like a wrung-out sponge', 'Like a biscuit'],
    right: [1],
    why: 'Squeeze a handful: one or two drops are right.',
  },
];

/**
 * Used by 6003, 6008 and 6012. The descriptions of the first two promise one question, so a second
 * one here would make them untrue.
 */
export const tools: Question[] = [
  {
    id: 9,
    type: 'single',
    title: 'What lifts potatoes?',
    options: ['A fork', 'A rake'],
    right: [0],
    why: 'A rake only tickles them.',
  },
];

/**
 * Used by 6004 and 6009, whose descriptions also speak of one question.
 */
export const edge: Question[] = [
  {
    id: 10,
    type: 'single',
    title: 'How often do you sharpen?',
    options: ['Never', 'Little and often'],
    right: [1],
    why: 'A minute a week.',
  },
];

/**
 * Each type occurs at least once, and the essay twice, for text and for upload. In question 11,
 * `shown` gives Tomatoes, Beans, Onions, while `right: [0]` still means Beans. In question 14 the
 * blanks take the entries of `right` in turn: "full sun", then "morning". In question 16, Spinach
 * and Leaf belong together because both stand at place 1. The points add up to 14, counting one
 * where none are given, so 13 points are the 92.86 percent on the leaderboard of 6005.
 */
export const everyKind: Question[] = [
  {
    id: 11,
    type: 'single',
    title: 'Which of these feeds the soil with nitrogen?',
    options: ['Beans', 'Onions', 'Tomatoes'],
    shown: [2, 0, 1],
    right: [0],
    hint: 'Look for <b>little knots</b> on the roots.',
    category: 'Soil',
    points: 2,
    why: 'Their roots house the bacteria that do it.',
  },
  {
    id: 12,
    type: 'multiple',
    title: 'Which of these survive a frost?',
    options: ['Kale', 'Basil', 'Leek', 'Cucumber'],
    shown: [3, 2, 0, 1],
    right: [0, 2],
    hint: 'Two of them.',
    category: 'Plants',
    points: 2,
    why: 'Kale even tastes better for it.',
  },
  {
    id: 13,
    type: 'free_answer',
    title: 'What do you call a layer of straw on a bed?',
    right: ['mulch'],
    hint: 'It rhymes with gulch.',
    category: 'Soil',
    why: 'It keeps the water in and the weeds down.',
  },
  {
    id: 14,
    type: 'cloze_answer',
    title: 'Fill in the blanks.',
    text: '<p>Tomatoes want {___} all day.</p>\n<p>Water them in the {___}, and never on the leaves.</p>',
    right: ['full sun', 'morning'],
    hint: 'Two words, then one.',
    category: 'Plants',
    points: 2,
    why: 'Wet leaves at night invite blight.',
  },
  {
    id: 15,
    type: 'sort_answer',
    title: 'Put the life of a bean in order.',
    options: ['Seed', 'Seedling', 'Flower', 'Pod'],
    shown: [1, 2, 0, 3],
    hint: 'It ends as it began.',
    category: 'Plants',
    why: 'And in the pod it starts again.',
  },
  {
    id: 16,
    type: 'matrix_sort_answer',
    title: 'Which part do you eat?',
    options: ['Carrot', 'Spinach', 'Broccoli'],
    values: ['Root', 'Leaf', 'Bud'],
    shown: [2, 0, 1],
    hint: 'One of them would bloom if you let it.',
    category: 'Plants',
    points: 3,
    why: 'Broccoli is a bunch of buds.',
  },
  {
    id: 17,
    type: 'assessment_answer',
    title: 'How sure do you feel?',
    items: [
      '<p>About sowing</p>',
      ['Not at all', 'A little', 'Very'],
      '<p>About pruning</p>',
      ['Lost', 'Learning', 'At home'],
    ],
    category: 'You',
    why: 'There is no wrong answer.',
  },
  {
    id: 18,
    type: 'essay',
    gradedType: 'text',
    title: 'Describe your garden.',
    category: 'You',
    why: 'Thank you, we read them all.',
  },
  {
    id: 19,
    type: 'essay',
    gradedType: 'upload',
    title: 'Send us the plan of your beds.',
    category: 'You',
    why: 'We will have a look.',
  },
];
