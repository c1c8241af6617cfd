/*
 * Uploads the file held in a question's answer and writes the outcome back into that answer. The
 * effect starts when a file is due and the device is online; a reply with a link is stored, and
 * anything else goes through `fail`.
 */
import { useEffect, useEffectEvent } from 'react';
import { getApi, type LocalFile } from '@/api';
import { useTranslation } from '@/i18n';
import { getErrorMessage } from '@/store/effects/errors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { fileToUpload } from '../../answers/states';
import type { QuestionProps } from '../types';
import { useAnswer } from '../useAnswer';

interface Props extends QuestionProps {
  onFailure?: (message: string, file: LocalFile, retry: () => void) => void;
}

/** Sends the file that was picked as an answer. It draws nothing, and outlives the question's card. */
export function EssayUploader({ onFailure, ...props }: Props) {
  const { id, quizId = '' } = props.object;
  const { t } = useTranslation();
  const server_url = useAppSelector(({ config }) => config.server_url);
  const online = useOnline();
  const [answer, changeAnswer] = useAnswer(props);
  // Going offline makes this undefined, which cancels a running request; back online, a file still
  // due is sent from the start.
  const file = online ? fileToUpload(answer) : undefined;

  // An effect event, so that a new `onFailure` or `t` does not restart the upload.
  const fail = useEffectEvent((selectedDocument: LocalFile, message?: string) => {
    const uploadError = message || t('quiz:somethingWrong');
    onFailure?.(uploadError, selectedDocument, () => changeAnswer(() => ({ selectedDocument })));
    changeAnswer(() => ({ selectedDocument, uploadError }));
  });

  useEffect(() => {
    if (!file) return undefined;
    let isWanted = true;
    const request = getApi({ server_url }).uploadQuestionFile(file, quizId, id);
    request.promise.then(
      ({ data }) => {
        if (!isWanted) return;
        if (data.filelink) changeAnswer(() => ({ uploadResult: data, selectedDocument: file }));
        else fail(file);
      },
      (error: unknown) => isWanted && fail(file, getErrorMessage(error)),
    );
    // Clearing the flag as well as cancelling keeps a request that settles late from overwriting a
    // newer pick.
    return () => {
      isWanted = false;
      request.cancel();
    };
  }, [file, server_url, quizId, id, changeAnswer]);

  return null;
}
