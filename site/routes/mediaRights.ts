import type { Album, Media } from '../data/media.ts';
import { find, forbidden, listOf, Refusal, signedIn, type Call, type Eyes } from '../server/route.ts';
import { isAdministrator, mayEnter, mayModerate } from './rights.ts';

/** A photo, a video or an album. */
type Owned = Pick<Media, 'author' | 'group' | 'privacy'>;

export const privacyLabels: Partial<Record<Media['privacy'], string>> = {
  public: 'Public',
  loggedin: 'All Members',
  friends: 'My Connections',
  onlyme: 'Only Me',
};

/** In a group, the group decides who sees an item. */
export function privacyOf(asked: Media['privacy'] | undefined = 'public', group = 0) {
  if (group) return 'grouponly';
  if (!privacyLabels[asked]) throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): privacy');
  return asked;
}

export function maySee({ author, group: groupId, privacy }: Owned, { db, viewer }: Eyes) {
  if (!privacy) return false;
  if (author === viewer?.id) return true;
  const group = db.groups.find(({ id }) => id === groupId);
  if (group) return mayEnter(group, viewer);
  if (privacy === 'friends') return Boolean(viewer?.friends.includes(author));
  return privacy === 'public' || (privacy === 'loggedin' && Boolean(viewer));
}

export const mayChange = (item: Owned, eyes: Eyes) => item.author === eyes.viewer?.id || mayModerate(item, eyes);

/** Refuses to add to a group that the member is not in, or to another member's album. */
export function checkPlace(call: Call, group: number, album?: Album) {
  const viewer = signedIn(call);
  const isOpen = group ? viewer.id in find(call.db.groups, group, 'group').members : !album || mayChange(album, call);
  if (!isOpen && !isAdministrator(viewer)) throw forbidden('add media here');
}

/** The items that a query names by id, as far as the member may see them or got them in a message. */
export function includedIn<Item extends { id: number }>(
  call: Call,
  items: Item[],
  kind: 'media' | 'videos' | 'documents',
  isVisible: (item: Item, eyes: Eyes) => boolean,
) {
  const { db, query, viewer } = call;
  const received = db.threads
    .filter(({ members }) => viewer && members.includes(viewer.id))
    .flatMap(({ messages }) => messages.flatMap((message) => message[kind] ?? []));
  return items.filter(
    (item) => listOf(query.include).includes(String(item.id)) && (received.includes(item.id) || isVisible(item, call)),
  );
}
