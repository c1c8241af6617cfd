import { find, type Call } from '../server/route.ts';

export const quizOf = ({ db, params }: Call) => find(db.quizzes, params.id, 'quiz');

/** In the order in which this attempt shows them: answers name a question by its place in it. */
export const questionsOf = (call: Call) => quizOf(call).questions;
