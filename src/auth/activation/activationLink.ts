import { isObject } from '@/api';
import { readAccountLink } from '@/navigation/openScreens';
import { runOrDefault } from '@/store/effects/errors';
import { atob } from '@/lib/base64';

interface Activation {
  email: string;
  code: string;
}

const toActivation = (email?: string, code?: string | number): Activation | undefined =>
  email && code ? { email, code: String(code) } : undefined;

/** Whose account a link activates, and by which code: as a path, or packed into a link that starts the app. */
export const readActivationLink = (link: string): Activation | undefined => {
  const rest = link.split('://').at(-1)!;
  if (rest.includes('app-launch-code')) {
    const packed = rest.slice(rest.indexOf('=') + 1);
    const record: unknown = runOrDefault(() => JSON.parse(atob(packed)));
    return isObject(record) && record.action === 'activation' ? toActivation(record.email, record.code) : undefined;
  }
  const { kind, email, code } = readAccountLink(link);
  return kind === 'activation' ? toActivation(email, code) : undefined;
};
