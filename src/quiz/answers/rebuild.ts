import { Map } from 'immutable';
import type { QuizQuestion } from '@/api/records';
import type { AnswerMap } from './types';

export const rebuildAnswerStates = (_questions: QuizQuestion[]): AnswerMap => Map();
