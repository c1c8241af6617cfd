import { toCancelable, type CancelableRequest } from '@/api';
import { getDeviceId } from '@/platform/device';

const getGuestUserInfo = async () => ({ guest_user_id: await getDeviceId() });

type Guest = Awaited<ReturnType<typeof getGuestUserInfo>>;

/** The site tells guests apart by their device's id, which is sent for members too. It has to be read first. */
export function asGuest<Result>(send: (guest: Guest) => CancelableRequest<Result>): CancelableRequest<Result> {
  let request: CancelableRequest<Result> | undefined;
  let isCancelled = false;
  const promise = getGuestUserInfo().then((guest) => {
    if (isCancelled) throw new Error('Cancelled');
    request = send(guest);
    return request.promise;
  });
  const cancel = () => {
    isCancelled = true;
    request?.cancel();
  };
  return toCancelable(cancel, promise);
}
