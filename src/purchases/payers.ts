/** Who has paid for what the site hasn't confirmed yet: the phone's store doesn't know its members. */
import type { StorePurchase } from '@/platform/purchases';
import { AppStorage } from '@/store/persistence/storage';
import type { RootState } from '@/store/state';

type Purchase = Pick<StorePurchase, 'transactionId'>;

const entryOf = ({ transactionId }: Purchase) => `payer:${transactionId}`;

export const notePayer = (purchase: Purchase, { auth }: RootState) =>
  void (auth.user && AppStorage.setItem(entryOf(purchase), String(auth.user.user_id)).catch(() => undefined));

export const forgetPayer = (purchase: Purchase) => void AppStorage.removeItem(entryOf(purchase)).catch(() => undefined);

/** Leaves out what another member has paid for. It is confirmed when they are back. */
export const withoutOthers = async <One extends Purchase>(purchases: One[], { auth }: RootState) => {
  const payers = await Promise.all(purchases.map((purchase) => AppStorage.getItem(entryOf(purchase))));
  return purchases.filter((_, at) => [undefined, String(auth.user?.user_id)].includes(payers[at]));
};
