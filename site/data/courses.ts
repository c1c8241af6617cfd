import { ago } from './time.ts';

export interface Course {
  id: number;
  title: string;
  about: string;
  category: string;
  author: number;
  created: string;
  isPaid: boolean;
  lessons: Lesson[];
  quiz: number;
}

export interface Lesson {
  id: number;
  title: string;
  text: string;
  topics: { id: number; title: string; text: string }[];
}

export interface Question {
  id: number;
  type: 'single' | 'multiple' | 'free_answer' | 'sort_answer';
  title: string;
  options: string[];
  /** The places of the right options, or the texts that count as right. */
  right: number[] | string[];
  why: string;
}

export interface Quiz {
  id: number;
  title: string;
  about: string;
  questions: Question[];
}

/** A course as: title | category | author's id | is paid | about; then lessons, and below them topics after a dash. */
const courseList = `
Your first vegetable bed|Beginnings|6|0|From a patch of grass to the first radish, in six calm weeks. No digging, no fear.
Where the sun goes|Watch your garden for one day. Write down where the light falls at nine, at noon and at five. Everything else follows from these three lines.
Making the bed|Cardboard on the grass, a hand of compost, a hand of leaves. That is all. The worms do the rest, and they have been waiting for you.
- Which compost?|Dark, crumbly, and it should smell like a forest. If it smells of anything else, give it more time.
- How deep?|Fifteen centimetres for salad, thirty for carrots. Deeper is never wrong, only slower.
The first sowing|Radish, lettuce and peas. They want to grow, and they forgive.
- Rows or freedom?|Rows help you to tell friends from weeds in the first year. After that, do as you please.
Water|Rarely and thoroughly. Put a finger into the soil. If the tip comes out dry, it is time.
Harvest, and what comes after|Pick early, pick often, and sow again where there is a gap.

Compost without secrets|Soil|43|0|What goes in, what stays out, and why yours is cold. With a soil scientist who enjoys the smell.
Green and brown|Half from the kitchen, half from the trees. This one rule solves most problems.
Air and water|A heap should feel like a wrung-out sponge. Turn it when you are in a bad mood.
- The cold heap|Too small, too dry or too patient. A cubic metre and a bucket of nettles will wake it up.
When is it ready?|When you can no longer say what it was.

Saving your own seeds|Seeds|31|0|Beans this year, tomatoes next year, and a freezer full of envelopes before you know it.
Choose the best plant|Not the first fruit, not the biggest: the plant that you would like to meet again.
Drying and storing|Paper, never plastic. Cool, dark, and a date on everything.
- Tomatoes ferment first|Three days in a glass of water, then rinse. The smell is part of the ceremony.

Bees for the very curious|Animals|13|1|Before you buy a hive: one year with the bees, seen from the garden chair.
A year in the hive|Quiet, rush, harvest, quiet. The bees know the calendar better than we do.
What they need from you|Flowers in autumn, water on hot days, and to be left alone most of the time.

Balkon, aber richtig|Beginnings|7|0|Töpfe, Gewicht, Wind und die Frage, wohin mit den Nachbarn. Ein Kurs auf Deutsch.
Was trägt mein Balkon?|Nasse Erde wiegt doppelt so viel, wie man denkt. Große Kästen gehören an die Wand.
Die ersten fünf Pflanzen|Minze, Schnittlauch, Mangold, eine Tomate und etwas, das blüht.

Pruning without fear|Trees|25|1|Walk around the tree once. Then walk around it again. Now we can talk about the saw.
Before the first cut|Dead, damaged, crossing. In this order, and then stop and look.
Summer or winter?|Winter wakes a tree up, summer calms it down.
- Water shoots|Tear them in June, and you will not have to cut them in January.`;

export function seedCourses(): Course[] {
  let step = 4000;
  return courseList
    .trim()
    .split('\n\n')
    .map((block, at) => {
      const [head, ...rest] = block.split('\n') as [string, ...string[]];
      const [title, category, author, isPaid, about] = head.split('|') as [string, string, string, string, string];
      const lessons: Lesson[] = [];
      for (const line of rest) {
        const [name, text] = line.replace(/^- /, '').split('|') as [string, string];
        const one = { id: ++step, title: name, text: `<p>${text}</p>` };
        if (line.startsWith('- ')) lessons.at(-1)!.topics.push(one);
        else lessons.push({ ...one, topics: [] });
      }
      return {
        id: 3001 + at,
        title,
        about,
        category,
        author: Number(author),
        created: ago({ days: 300 - at * 40 }),
        isPaid: isPaid === '1',
        lessons,
        quiz: at === 0 ? 6001 : at === 1 ? 6002 : 0,
      };
    });
}

const question = (
  id: number,
  type: Question['type'],
  title: string,
  options: string[],
  right: Question['right'],
  why: string,
): Question => ({ id, type, title, options, right, why });

export const seedQuizzes = (): Quiz[] => [
  {
    id: 6001,
    title: 'Ready for your first bed?',
    about: 'Five questions, no time limit, muddy hands allowed.',
    questions: [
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
    ],
  },
  {
    id: 6002,
    title: 'The compost check',
    about: 'Three questions about your heap.',
    questions: [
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
    ],
  },
];

/** Who takes part in which course, and which of its steps they have finished. */
export const seedProgress = (): Record<number, Record<number, number[]>> => ({
  1: { 3001: [4001, 4002, 4003, 4004], 3003: [] },
  2: { 3002: [4009] },
});
