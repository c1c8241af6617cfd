/*
 * Keeps two views of the same questions: a sparse list of entries to save and the positions marked
 * for review. Callers pass question indexes from 1, which become positions from 0. A kept box sets
 * both lists again.
 */
import { useState } from 'react';
import type { AnswerResultRecord, ReviewBox, ReviewBoxEntry } from '@/api/records';

/**
 * Without a verdict, the entry asks for review and isn't solved.
 */
function entryOf(result?: AnswerResultRecord): ReviewBoxEntry {
  if (result?.isCorrect === undefined || result.isCorrect === null) return { review: true };
  return result.isCorrect ? { solved: true, correct: true } : { solved: true, incorrect: true };
}

/** What was checked and what is marked for review, by the questions' positions from 0. */
export function useReviewBox() {
  const [reviewBoxData, setReviewBoxData] = useState<ReviewBox>([]);
  const [questionsToReviewIndexes, setMarks] = useState<number[]>([]);

  // Index 3 fills slot 2 of a copy and leaves the other slots alone, even if the box was empty.
  const updateReviewBoxData = (index: number, result?: AnswerResultRecord) =>
    setReviewBoxData((box) => Object.assign([...box], { [index - 1]: entryOf(result) }));

  const toggleReview = (index: number) => {
    const position = index - 1;
    updateReviewBoxData(index);
    setMarks((marks) => (marks.includes(position) ? marks.filter((one) => one !== position) : [...marks, position]));
  };

  const restore = (saved: ReviewBox | undefined) => {
    const box = Array.isArray(saved) ? saved : [];
    setReviewBoxData(box);
    // Slots may be empty, and solved questions aren't marked.
    setMarks(box.flatMap((entry, position) => (entry?.review && !entry.solved ? [position] : [])));
  };

  return { reviewBoxData, questionsToReviewIndexes, updateReviewBoxData, toggleReview, restore };
}
