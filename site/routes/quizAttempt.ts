import type { Quiz } from '../data/quizzes.ts';
import { find, type Call, type Eyes } from '../server/route.ts';

export const quizOf = ({ db, params }: Call) => find(db.quizzes, params.id, 'quiz');

/** A guest is known by the id of their device. */
export const attemptKey = (call: Call) => `${call.viewer?.id ?? call.body?.guest_user_id}-${quizOf(call).id}`;

export const mayTakeAgain = ({ id, isOnce }: Quiz, { db, viewer }: Eyes) =>
  !isOnce || !db.results.some(({ quiz, member }) => quiz === id && member === viewer?.id);

/** In the order in which this attempt shows them: answers name a question by its place in it. */
export function questionsOf(call: Call) {
  const { questions } = quizOf(call);
  const order = call.db.quizOrders[attemptKey(call)];
  return order ? questions.toSorted((a, b) => order.indexOf(a.id) - order.indexOf(b.id)) : questions;
}
