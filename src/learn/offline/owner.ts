import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { createSelector } from 'reselect';
import { isSameSite } from '@/lib/urls';
import { buildConfig } from '@/store/config';
import { getSiteId } from '@/store/slices/sites';
import type { RootState } from '@/store/state';

/** The site and the member that a stored row belongs to. */
export interface Owner {
  siteId: number;
  userId: number;
  /** The administrator who works while they see the app as that member, see `getAuthor`. */
  viewerId?: number;
}

/** The id of no member, so that a guest finds no row. */
const NOBODY = 0;

const plain = (address = '') => address.toLowerCase().replace(/^https?:\/\/|\/+$/g, '');

const addressOf = ({ config: { server_url, moved_site } }: RootState) =>
  moved_site?.to === server_url ? moved_site.from : server_url;

/** Far above any blog id, and still a safe integer. */
const getAddressId = createSelector(
  [addressOf],
  (address) => 2 ** 48 + Number.parseInt(bytesToHex(sha256(utf8ToBytes(plain(address)))).slice(0, 12), 16),
);

/**
 * Blog ids only tell the sites of one network apart, and every single site has the id 1. So a site other than the
 * build's own is known by its address, or it would get the progress that was made on another.
 */
function siteIdOf(state: RootState) {
  const address = addressOf(state);
  const isBuildsOwn = state.sites.selectedSite
    ? isSameSite(address, buildConfig.server_url)
    : plain(address) === plain(buildConfig.server_url);
  return isBuildsOwn ? Number(getSiteId(state)) : getAddressId(state);
}

export const getOwner = (state: RootState | undefined): Owner => ({
  siteId: state ? siteIdOf(state) : 1,
  userId: Number(state?.user.userObject?.id ?? NOBODY),
});

/** Whose work it is that the site doesn't have yet: what an administrator does as a member isn't that member's. */
export const getAuthor = (state: RootState): Owner => ({
  ...getOwner(state),
  viewerId: state.user.restoreUser && Number(state.user.restoreUser.id),
});

export const isSameOwner = (one: Owner, other: Owner) =>
  one.siteId === other.siteId && one.userId === other.userId && one.viewerId === other.viewerId;
