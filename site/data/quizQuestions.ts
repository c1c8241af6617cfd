export interface Question {
  id: number;
  type: 'single' | 'multiple' | 'free_answer' | 'sort_answer';
  title: string;
  options: string[];
  /** The places of the right options, or the texts that count as right. */
  right: number[] | string[];
  why: string;
}

const question = (
  id: number,
  type: Question['type'],
  title: string,
  options: string[],
  right: Question['right'],
  why: string,
): Question => ({ id, type, title, options, right, why });

export const firstBed = [
  question(
    1,
    'single',
    'When do you water?',
    ['Every evening', 'When the soil is dry a finger deep', 'When the neighbour does'],
    [1],
    'The soil knows, the clock does not.',
  ),
  question(
    2,
    'multiple',
    'Which of these forgive beginners?',
    ['Radish', 'Lettuce', 'Celeriac', 'Peas'],
    [0, 1, 3],
    'Celeriac forgives nobody.',
  ),
  question(
    3,
    'single',
    'What belongs under the compost of a new bed?',
    ['Plastic sheet', 'Cardboard', 'Gravel'],
    [1],
    'It smothers the grass, and then the worms eat it.',
  ),
  question(
    4,
    'sort_answer',
    'Put them in order, from the first to the last.',
    ['Sow', 'Thin out', 'Harvest', 'Eat'],
    [0, 1, 2, 3],
    'Some people eat before they harvest. We do not judge.',
  ),
  question(
    5,
    'free_answer',
    'Which animal does the digging for you?',
    [],
    ['worm', 'worms', 'earthworm', 'earthworms'],
    'And it has never asked for a day off.',
  ),
];

export const compost = [
  question(
    6,
    'single',
    'It smells sour. What is missing?',
    ['Air', 'Water', 'Sugar'],
    [0],
    'Turn it, and add something dry.',
  ),
  question(
    7,
    'multiple',
    'What counts as brown?',
    ['Leaves', 'Grass', 'Cardboard', 'Straw'],
    [0, 2, 3],
    'Fresh grass is green in every sense.',
  ),
  question(
    8,
    'single',
    'How wet should it be?',
    ['Like soup', 'Like a wrung-out sponge', 'Like a biscuit'],
    [1],
    'Squeeze a handful: one or two drops are right.',
  ),
];

export const tools = [
  question(9, 'single', 'What lifts potatoes?', ['A fork', 'A rake'], [0], 'A rake only tickles them.'),
];

export const edge = [
  question(10, 'single', 'How often do you sharpen?', ['Never', 'Little and often'], [1], 'A minute a week.'),
];
