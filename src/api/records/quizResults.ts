import type { AnswerResultRecord } from './quiz';

/** What the site answers when a quiz is completed. */
export interface QuizResult {
  /** In percent, as are `average_result` and `passing_percentage`. */
  result?: number;
  is_pass?: boolean;
  /** By the question's `index`. */
  answers?: Record<string, AnswerResultRecord | undefined>;
  average_result?: number;
  passing_percentage?: number;
  /** In seconds. */
  time?: number;
  awarded_points?: number | string;
  possible_points?: number | string;
  cats?: { name?: string; result?: number }[];
  /** HTML. */
  message?: string;
  certificate?: { link?: string; filename?: string } | null;
}

export interface LeaderBoardEntry {
  name?: string;
  date?: string;
  point?: number;
  /** In percent. */
  result?: number;
}

/** One of a member's past attempts. */
export interface QuizAttempt {
  quiz?: { ID?: number; post_title?: string };
  Date?: string;
  /** In percent. */
  result?: number | string;
  awarded_points?: number;
  possible_points?: number;
  /** How many of the `count` questions were answered correctly. */
  score?: number;
  count?: number;
}
