/*
 * Puts together the quizzes 6001 to 6012, each from a question set, a mode, an optional form and
 * settings of its own. Calling `seedQuizzes` builds new quiz objects, but the question sets and
 * the form inside them are the same objects each time. Changing a question in place would
 * therefore show in every quiz that uses its set, and in later calls. `SavedQuiz` describes the
 * progress kept beside a quiz, not a part of it.
 */
import { address } from './address.ts';
import { paragraph } from './blocks.ts';
import { compost, edge, everyKind, firstBed, tools, type Question } from './quizQuestions.ts';

interface FormField {
  /**
   * Quizzes 6008 and 6009 use the same fields, so an answer needs the quiz id beside this one.
   */
  id: number;
  /**
   * Any string passes the compiler, so a misspelled type goes unnoticed here.
   */
  type: string;
  fieldname: string;
  required: boolean;
  /** The choices of a select or a radio field. */
  data?: string[];
}

export interface Quiz {
  id: number;
  title: string;
  about: string;
  /** The introduction as the app draws it by itself. Without blocks it shows the site's page. */
  blocks?: object[];
  /**
   * HTML, not a path: 6005 gives a list with a link to a PDF.
   */
  materials?: string;
  /**
   * A reference to one of the shared sets, not a copy.
   */
  questions: Question[];
  /**
   * Most quizzes below leave it out and none spells out 'Normal', so a reader has to cope with
   * undefined.
   */
  mode?: 'Normal' | 'Back Button' | 'Check' | 'Single';
  /**
   * Goes with two settings. `_formActivated` turns it on, and `_formShowPosition` places it: 0 in
   * 6008, where the form comes before the question, and 1 in 6009, where it comes after.
   */
  form?: FormField[];
  /** It may be handed in only once. */
  isOnce?: boolean;
  /** Laid over the settings that all quizzes have. */
  settings?: Record<string, unknown>;
}

/** What a member has saved of an unfinished attempt. */
export interface SavedQuiz {
  /** The answers by question id, and the order of shuffled questions. */
  items: Record<string, any>;
  /**
   * Each part may be missing, and `lastQuestion` may also be null. Compare with null or undefined
   * instead of testing for truth, or the number 0 is lost as well.
   */
  main: { reviewBox?: any[]; lastQuestion?: number | null; nextQuestion?: number };
}

/**
 * One field of each type, and the first two are required. The select and the radio field carry
 * `data`, as they have nothing to offer without it.
 */
const form: FormField[] = [
  { id: 71, type: 'text', fieldname: 'Your name', required: true },
  { id: 72, type: 'email', fieldname: 'Your e-mail', required: true },
  { id: 73, type: 'number', fieldname: 'Plot number', required: false },
  { id: 74, type: 'date', fieldname: 'Last frost', required: false },
  { id: 75, type: 'select', fieldname: 'Your soil', required: false, data: ['Sand', 'Loam', 'Clay'] },
  { id: 76, type: 'radio', fieldname: 'You sow', required: false, data: ['In rows', 'Anywhere'] },
  { id: 77, type: 'yesno', fieldname: 'Do you have a cold frame?', required: false },
  { id: 78, type: 'checkbox', fieldname: 'Send me the sowing calendar', required: false },
  { id: 79, type: 'textarea', fieldname: 'Anything else?', required: false },
];

/**
 * Spread into the settings of 6005, 6006 and 6011. The spread copies the top level alone, so the
 * three share the inner object. A quiz that adds its own `_quiz_saving` replaces the whole of it
 * and has to repeat `quiz_resume`.
 */
const savedOften = { _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 2 } };
/**
 * Spread first in the settings that use it, so a key written after it wins.
 */
const plain = { _showReviewQuestion: false, _showPoints: false };

/** From 6005 on they belong to the last course, which is open to everybody: one for each mode and setting. */
export const seedQuizzes = (): Quiz[] => [
  {
    id: 6001,
    title: 'Ready for your first bed?',
    about: 'Five questions, no time limit, muddy hands allowed.',
    questions: firstBed,
  },
  { id: 6002, title: 'The compost check', about: 'Three questions about your heap.', questions: compost },
  { id: 6003, title: 'Which tool for which job?', about: 'One question, between two lessons.', questions: tools },
  { id: 6004, title: 'Sharp enough?', about: 'One question about the edge.', questions: edge },
  {
    id: 6005,
    title: 'A bit of everything',
    about: 'Choose, write, sort and match. You may go back at any time.',
    materials: `<ul><li><a href="${address}/course-files/sowing-calendar.pdf">Sowing calendar</a></li></ul>`,
    questions: everyKind,
    mode: 'Back Button',
    settings: { ...savedOften, _showCategory: true, _numberedAnswer: true },
  },
  {
    id: 6006,
    title: 'Right or wrong, at once',
    about: 'Each answer is checked before the next question.',
    blocks: [paragraph('Each answer is checked before the next question.')],
    questions: compost,
    mode: 'Check',
    settings: { ...savedOften },
  },
  {
    id: 6007,
    title: 'Before the kettle boils',
    about: 'Three questions in a minute and a half.',
    questions: compost,
    settings: { ...plain, _timeLimit: 90 },
  },
  {
    id: 6008,
    title: 'Tell us about your plot',
    about: 'A few words about you, and then one question.',
    questions: tools,
    form,
    settings: { ...plain, _formActivated: true, _formShowPosition: 0 },
  },
  {
    id: 6009,
    title: 'Sign your work',
    about: 'One question, and then a few words about you.',
    questions: edge,
    form,
    settings: { ...plain, _formActivated: true, _formShowPosition: 1 },
  },
  {
    id: 6010,
    title: 'No gaps in the row',
    about: 'Every question wants an answer.',
    questions: compost,
    settings: { _forcingQuestionSolve: true },
  },
  {
    id: 6011,
    title: 'Mixed leaves',
    about: 'The questions come in another order each time.',
    questions: firstBed,
    mode: 'Check',
    settings: { ...savedOften, _questionRandom: true },
  },
  {
    id: 6012,
    title: 'One try only',
    about: 'It starts by itself, and there is no second time.',
    questions: tools,
    mode: 'Single',
    isOnce: true,
    settings: { ...plain, _autostart: true, _btnRestartQuizHidden: true },
  },
];
