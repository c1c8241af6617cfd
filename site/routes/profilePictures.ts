/*
 * Reads and changes the avatar and the cover of a member. The changing routes first get the member
 * through `ownerOf`, which checks the viewer's rights, so a viewer without them is refused before
 * a file is kept. An upload then passes `keepPicture`, and its URL is stored on the member's
 * record.
 */
import { avatarOf } from './members.ts';
import { mayActFor } from './rights.ts';
import { keepFile } from './uploads.ts';
import { find, forbidden, Refusal, signedIn, type Call, type Routes } from '../server/route.ts';

/** A picture is changed by its member, or by an administrator. */
function ownerOf(call: Call) {
  const member = find(call.db.members, call.params.id, 'member');
  const viewer = signedIn(call);
  if (!mayActFor(member.id, viewer)) {
    throw forbidden('change this picture');
  }
  return member;
}

function keepPicture(call: Call, action: string) {
  // Stands before `keepFile`, so a file sent with the wrong action is not stored.
  if (call.body.action !== action) throw new Refusal(400, 'bp_rest_upload_error', 'Invalid form submission.');
  return keepFile(call.db, call.body.file);
}

/** The site measures no picture: a file this small counts as too narrow for a cover. */
const SMALL_COVER_BYTES = 20_000;
const smallCoverWarning = 'You have selected an image that is smaller than the recommended size.';

export const profilePictures: Routes = {
  'GET tessarine/v1/members/:id/avatar': ({ db, params }) => avatarOf(find(db.members, params.id, 'member')),
  'POST tessarine/v1/members/:id/avatar': (call) => {
    const member = ownerOf(call);
    member.avatar = keepPicture(call, 'bp_avatar_upload').url;
    return avatarOf(member);
  },
  'POST tessarine/v1/members/:id/cover': (call) => {
    const member = ownerOf(call);
    const { url, data } = keepPicture(call, 'bp_cover_image_upload');
    member.cover = url;
    // The small cover is kept all the same: 19,999 bytes bring the warning, 20,000 don't.
    return { image: url, warning: data.length < SMALL_COVER_BYTES ? smallCoverWarning : '' };
  },
  'DELETE tessarine/v1/members/:id/avatar': (call) => {
    const member = ownerOf(call);
    // Read before the avatar is cleared, as the answer shows the picture that was removed.
    const previous = avatarOf(member);
    member.avatar = null;
    return { deleted: true, previous };
  },
  'DELETE tessarine/v1/members/:id/cover': (call) => {
    ownerOf(call).cover = null;
    return { deleted: true };
  },
};
