import { toCancelable, type CancelableRequest } from '@/api';
import type { AlbumRecord } from '@/api/records';
import { list, record } from '@/api/replies';

/** The client takes any answer to a change of media, so a broken one is found here. These throw on it. */
export const mediaIn = (answer: unknown) => list('MediaRecord').read(answer);
export const albumIn = (answer: { album?: AlbumRecord } | null | undefined) =>
  record('AlbumRecord').read(answer?.album);

/** The request with its reply turned into another result; it is cancelled as before. */
export const withResult = <Reply, Result>(request: CancelableRequest<Reply>, read: (reply: Reply) => Result) =>
  toCancelable(request.cancel, request.promise.then(read));

/** Two requests, one after the other, that are cancelled as one. */
export const inTurn = <First, Second>(
  first: CancelableRequest<First>,
  next: (reply: First) => CancelableRequest<Second>,
) => {
  let running: Pick<CancelableRequest<unknown>, 'cancel'> = first;
  const promise = first.promise.then((reply) => {
    const second = next(reply);
    running = second;
    return second.promise;
  });
  return toCancelable(() => running.cancel(), promise);
};
