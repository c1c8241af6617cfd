import type { CancelableRequest } from '@/api';
import { keepAwake, letSleep } from '@/platform/screen';

let count = 0;

/** Phones end an upload soon after they fall asleep, so the screen stays on until the request has ended. */
export const whileAwake = <Answer>(request: CancelableRequest<Answer>): CancelableRequest<Answer> => {
  const reason = `upload ${++count}`;
  keepAwake(reason);
  const end = () => letSleep(reason);
  request.promise.then(end, end);
  return request;
};
