import { ago } from './time.ts';

/** A quiz that a member has handed in. */
export interface QuizAttempt {
  quiz: number;
  member: number;
  /** In percent. */
  result: number;
  isPass: boolean;
  points: number;
  possiblePoints: number;
  /** How many of the questions were answered correctly. */
  score: number;
  count: number;
  date: string;
}

const entry = (quiz: number, name: string, point: number, result: number, days: number) => ({
  quiz,
  name,
  point,
  result,
  date: ago({ days }),
});

/** Results that their members chose to show. */
export const seedLeaderboards = () => [
  entry(6001, 'Jonas Weber', 5, 100, 12),
  entry(6001, 'Maximiliane von Hohenstein-Ernstthal', 4, 80, 40),
  entry(6005, 'Jonas Weber', 13, 92.86, 5),
  entry(6005, 'Maximiliane von Hohenstein-Ernstthal', 7, 50, 21),
  entry(6002, 'Jonas Weber', 2, 66.67, 3),
];
