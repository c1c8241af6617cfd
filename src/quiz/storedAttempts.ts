/** The attempts of this phone, kept until the site has them: the phone may end the app at any time. */
import { Map } from 'immutable';
import { getAuthor, isSameOwner, type Owner } from '@/learn/offline/owner';
import { oneByOne } from '@/platform/database/turns';
import { findPickedCopy } from '@/platform/mediaPicker/copies';
import { AppStorage, getReadableJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';
import type { RootState } from '@/store/state';
import type { ApiAnswer, QuestionAnswerState, QuestionInternalState } from './answers/types';
import type { Completion, FoundAttempt, HeldAttempt } from './attempt/types';

const KEY = 'unsentQuizzes';

type Index = Record<string, { owner: Owner; quizId?: number; completion?: Completion }>;

const inTurn = oneByOne();
const entryOf = (id: string) => `${KEY}:${id}`;

/** JSON turns what is missing in a list into null, which the site would take for an answer. */
const withoutGaps = (answer: unknown) => (Array.isArray(answer) ? Object.assign({}, answer) : answer);

const toStored = ({ questions, questionsState, progress }: HeldAttempt) => {
  const { handIn } = progress;
  const answers = Object.entries(handIn?.completion.answers ?? {}).map(([index, one]) => [index, withoutGaps(one)]);
  return {
    questions,
    answers: questionsState.map((state) => ({ ...state, apiAnswer: withoutGaps(state.apiAnswer) })).toArray(),
    progress: handIn
      ? {
          ...progress,
          handIn: { ...handIn, completion: { ...handIn.completion, answers: Object.fromEntries(answers) } },
        }
      : progress,
  };
};

type Stored = Omit<HeldAttempt, 'questionsState'> & { answers: [number, QuestionAnswerState][] };

const withFoundFile = ({ selectedDocument: file, ...state }: QuestionInternalState = {}): QuestionInternalState =>
  file ? { ...state, selectedDocument: { ...file, uri: findPickedCopy(file.uri) } } : state;

const fromStored = ({ questions, answers, progress }: Stored): HeldAttempt => ({
  questions,
  questionsState: Map(
    answers.map(([index, state]) => [
      index,
      {
        ...state,
        questionInternalState: withFoundFile(state.questionInternalState),
        apiAnswer: Object.assign([] as ApiAnswer, state.apiAnswer),
      },
    ]),
  ),
  progress,
});

/** Earlier versions of the app kept only what they were sending. */
const ofEarlierVersion = (completion: Completion): HeldAttempt => ({
  questions: [],
  questionsState: Map(),
  progress: { handIn: { completion, isUnderWay: false, mayHaveArrived: true, isForMember: false } },
});

/** Without an attempt, forgets what is stored of the quiz. */
export const storeAttempt = (owner: Owner, quizId: number, attempt: HeldAttempt | undefined) =>
  inTurn(async () => {
    const id = [owner.siteId, owner.userId, quizId, owner.viewerId ?? []].flat().join('-');
    const index = await getReadableJsonItem<Index>(KEY);
    const isListed = index[id] !== undefined && !index[id].completion;
    if (attempt) await saveStoredJsonItem(entryOf(id), toStored(attempt));
    if (attempt ? isListed : !index[id]) return;
    if (attempt) index[id] = { owner, quizId };
    else delete index[id];
    await saveStoredJsonItem(KEY, index);
    if (!attempt) await AppStorage.removeItem(entryOf(id));
  }).catch(() => undefined);

/** What the last run of the app, or the last session, has left of this member's. */
export const findAttempts = (state: RootState): Promise<FoundAttempt[]> =>
  inTurn(async () => {
    const found: FoundAttempt[] = [];
    for (const [id, { owner, quizId, completion }] of Object.entries(await getReadableJsonItem<Index>(KEY))) {
      if (!isSameOwner(owner, getAuthor(state))) continue;
      if (completion) found.push({ quizId: completion.quizId, ...ofEarlierVersion(completion) });
      else if (quizId) {
        const stored = await getReadableJsonItem<Partial<Stored>>(entryOf(id));
        // A damaged attempt costs none of the others.
        if (stored.answers) found.push({ quizId, ...fromStored(stored as Stored) });
      }
    }
    return found;
  }).catch(() => []);

/** The addresses of the files that were picked as answers and haven't reached the site, of every member. */
export const listUnsentAnswerFiles = (): Promise<string[]> =>
  inTurn(async () => {
    const ids = Object.keys(await getReadableJsonItem<Index>(KEY));
    const attempts = await Promise.all(ids.map((id) => getReadableJsonItem<Partial<Stored>>(entryOf(id))));
    return attempts
      .flatMap(({ answers = [] }) => answers.map(([, state]) => withFoundFile(state.questionInternalState)))
      .flatMap(({ selectedDocument, uploadResult }) => (selectedDocument && !uploadResult ? selectedDocument.uri : []));
  });
