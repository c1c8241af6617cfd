import { getSiteId } from '@/store/slices/sites';
import type { RootState } from '@/store/state';

/** The site and the member that a stored row belongs to. */
export interface Owner {
  siteId: number;
  userId: number;
}

/** The id of no member, so that a guest finds no row. */
const NOBODY = 0;

export const getOwner = (state: RootState | undefined): Owner => ({
  siteId: state ? Number(getSiteId(state)) : 1,
  userId: Number(state?.user.userObject?.id ?? NOBODY),
});

export const isSameOwner = (one: Owner, other: Owner) => one.siteId === other.siteId && one.userId === other.userId;
