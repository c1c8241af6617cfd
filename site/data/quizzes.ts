import { compost, edge, firstBed, tools, type Question } from './quizQuestions.ts';

export interface Quiz {
  id: number;
  title: string;
  about: string;
  questions: Question[];
  mode?: 'Normal' | 'Back Button' | 'Check' | 'Single';
  /** Laid over the settings that all quizzes have. */
  settings?: Record<string, unknown>;
}

export const seedQuizzes = (): Quiz[] => [
  {
    id: 6001,
    title: 'Ready for your first bed?',
    about: 'Five questions, no time limit, muddy hands allowed.',
    questions: firstBed,
  },
  {
    id: 6002,
    title: 'The compost check',
    about: 'Three questions about your heap.',
    questions: compost,
  },
  {
    id: 6003,
    title: 'Which tool for which job?',
    about: 'One question, between two lessons.',
    questions: tools,
  },
  {
    id: 6004,
    title: 'Sharp enough?',
    about: 'One question about the edge.',
    questions: edge,
  },
];
