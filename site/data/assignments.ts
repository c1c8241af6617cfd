/*
 * Seeds one assignment and the comments of a course. The thread is parsed from the text below and
 * hangs on step 4001, while a single remark has the assignment's id as its post.
 */
import type { Comment } from './blog.ts';
import { ago } from './time.ts';

export interface Assignment {
  id: number;
  /** A lesson or a topic. */
  step: number;
  author: number;
  name: string;
  /** The uploaded file. Those of the seed have none, and the site makes one up. */
  upload?: number;
  isApproved: boolean;
  created: string;
}

export const seedAssignments = (): Assignment[] => [
  { id: 9501, step: 4029, author: 1, name: 'first-tray.pdf', isApproved: true, created: ago({ days: 6 }) },
];

/** Author's id | text; a reply stands behind one dash for each level. */
const aboutTheSun = `
7|My bed gets no sun before eleven. Is that too late for tomatoes?
-6|Not at all, as long as it stays until five.
--7|It does. Thank you!
---1|The same here, and mine were fine.
13|I drew the three lines with chalk on the terrace.
17|Remember that the shadows are twice as long in March.
21|Up here the answer is: everywhere, all night.
25|The pear tree takes more light than I thought.
31|Noon was cloudy. I shall try again tomorrow.
43|Moss shows you the shade without any watching.
3|I set an alarm for each of the three times.
4|On a roof there is nothing but sun.
2|The cat knows the warmest place. Follow the cat.
9|Done, and surprised: the best place is where the bins stand.
15|The last of us to finish, but I have my three lines.`;

export function seedCourseComments(): Comment[] {
  // The id of the latest comment at each depth, where depth is the number of dashes. Replies find
  // their parent here, so a parent has to stand above them. The third line, with two dashes, gets
  // id 8103 and the parent lastAt[1], which is 8102.
  const lastAt: number[] = [];
  const thread = aboutTheSun
    .trim()
    .split('\n')
    .map((line, at) => {
      // A line without digits and a bar, even a blank one, would give null and throw here.
      const [, dashes = '', author, text] = /^(-*)(\d+)\|(.*)/.exec(line)!;
      const id = (lastAt[dashes.length] = 8101 + at);
      // Without dashes the index is -1, which holds nothing, so the parent becomes 0.
      const parent = lastAt[dashes.length - 1] ?? 0;
      return {
        id,
        post: 4001,
        parent,
        author: Number(author),
        content: `<p>${text}</p>`,
        created: ago({ days: 30 - at }),
      };
    });
  // Its id lies beyond the thread's, which run from 8101 to 8115.
  const praise = { id: 8151, post: 9501, parent: 0, author: 31, content: '<p>Nice and even. Well done.</p>' };
  return [...thread, { ...praise, created: ago({ days: 5 }) }];
}
