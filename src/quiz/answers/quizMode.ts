/**
 * Lists the modes as literal strings; only BackButton's value differs from its key.
 */
export const quizMode = { Normal: 'Normal', BackButton: 'Back Button', Check: 'Check', Single: 'Single' } as const;
