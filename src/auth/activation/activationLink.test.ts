/*
 * Feeds links to readActivationLink, packed as base64 JSON or written as a path, and expects an
 * account with its code, or undefined.
 */
import { btoa } from '@/lib/base64';
import { readActivationLink } from './activationLink';

const CODE = '123456';
const packed = (record: unknown) => `app://x?app-launch-code=${btoa(JSON.stringify(record))}`;
const account = { email: 'a@b.example', code: CODE };
// The number 123456 comes out as a string, and an unreadable pack gives undefined instead of an
// error.
test.each([
  [packed({ ...account, action: 'activation', code: Number(CODE) }), account],
  [packed({ ...account, action: 'reset' }), undefined],
  [packed(null), undefined],
  ['app://x?app-launch-code=%%', undefined],
  [`https://b.example/app://activation/x/a@b.example:${CODE}/`, account],
  ['app://activation/a@b.example', undefined],
  ['app://', undefined],
])('the link %s is read or left alone', (link, read) => expect(readActivationLink(link)).toEqual(read));
