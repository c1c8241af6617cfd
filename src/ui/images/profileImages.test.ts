/*
 * Tables of inputs and expected results pin down which picture `profileImages` picks for a member.
 * The avatar and cover rows run inside their tests, while the last table holds results already
 * worked out when it is built.
 */
import type { AvatarUrls } from '@/api/records';
import defaultCover from './cover-image.png';
import blankAvatar from './profile-avatar-blank.png';
import { avatarFromMember, getAvatar, getProfileCoverImageSource, getProfileImageSource } from './profileImages';

/**
 * Has to contain "gravatar": `getProfileImageSource` recognises such an address by that text
 * alone.
 */
const gravatar = 'https://gravatar.example/a';
const custom = { avatarType: 'Tessarine', defaultAvatarType: 'custom', defaultCustomAvatarImage: 'custom.png' };

// The first row shows that an uploaded picture ignores the site's options, and that `thumb` serves
// where `full` is missing. With no addresses at all, `is_default` is unset too, so the last row
// gives an empty address and not `blankAvatar`.
test.each<[AvatarUrls | undefined, object, unknown]>([
  [{ thumb: 'small.png', is_default: false }, custom, { uri: 'small.png' }],
  [{ full: 'site.png', is_default: true }, custom, { uri: 'custom.png' }],
  [{ full: 'site.png', is_default: true }, { ...custom, defaultCustomAvatarImage: '' }, { uri: 'site.png' }],
  [{ full: gravatar, is_default: true }, { ...custom, enableGravatar: true }, { uri: gravatar }],
  [{ is_default: true }, { ...custom, defaultAvatarType: 'legacy' }, { fontIconName: 'user-avatar', weight: 300 }],
  [{ is_default: true }, { avatarType: 'WordPress' }, blankAvatar],
  [undefined, { avatarType: 'WordPress' }, { uri: '' }],
])('the avatar of %j on a site with %j', (avatar_urls, options, source) => {
  expect(getProfileImageSource({ avatar_urls }, options)).toEqual(source);
});

// A false flag wins before the default type is looked at, and an unknown type gives no source at
// all.
test.each([
  [false, 'none', { uri: 'own.png' }],
  [true, 'none', { uri: '' }],
  [true, 'tessarine', defaultCover],
  [true, 'custom', { uri: 'custom.png' }],
  [true, 'other', undefined],
])('a cover whose default flag is %s, where the default is %s', (cover_is_default, defaultCoverType, source) => {
  const options = { defaultCoverType, defaultCustomCoverImage: 'custom.png' };
  expect(getProfileCoverImageSource({ cover_url: 'own.png', cover_is_default }, options)).toEqual(source);
});

test.each([
  [avatarFromMember({ avatar_urls: { full: 'f', thumb: 't' } }), 't'],
  [avatarFromMember({ avatar_urls: { full: 'f', thumb: 't' } }, true), 'f'],
  [avatarFromMember(null), ''],
  [getAvatar('//a.example/b.png'), 'https://a.example/b.png'],
])('the address %j', (made, expected) => expect(made).toBe(expected));
