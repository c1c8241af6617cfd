import type { Permission, PermissionAnswer } from './index';
import { choose } from '../standIns/ask';
import { keep, recall } from '../standIns/kept';
import { trait } from '../standIns/traits';

export type * from './index';

type Answers = Partial<Record<Permission, PermissionAnswer>>;

const names: Record<Permission, string> = {
  camera: 'the camera',
  microphone: 'the microphone',
  photos: 'your photos',
  savePhotos: 'your photo library, to add to it',
  notifications: 'notifications',
  writeStorage: 'the storage',
};

const unasked: Record<string, PermissionAnswer> = { granted: 'granted', refused: 'blocked' };

export async function checkPermission(permission: Permission): Promise<PermissionAnswer> {
  return recall<Answers>('permissions', {})[permission] ?? unasked[trait('permissions')] ?? 'denied';
}

function setPermission(permission: Permission, answer: PermissionAnswer) {
  keep('permissions', { ...recall<Answers>('permissions', {}), [permission]: answer });
  return answer;
}

export async function requestPermission(permission: Permission): Promise<PermissionAnswer> {
  const known = await checkPermission(permission);
  if (known !== 'denied') return known;
  const answer = await choose<PermissionAnswer>(
    { look: 'dialog', title: `Allow this app to use ${names[permission]}?` },
    [
      { text: "Don't allow", value: 'blocked' },
      { text: 'Allow', value: 'granted' },
    ],
  );
  return setPermission(permission, answer);
}

/** The page of the system settings where a refusal can be taken back. */
export async function showPermissionSettings(): Promise<void> {
  const permissions = Object.keys(names) as Permission[];
  const answers = await Promise.all(permissions.map(checkPermission));
  const toggles = permissions.map((permission, at) => {
    const isOn = answers[at] === 'granted';
    const turn = () => setPermission(permission, isOn ? 'blocked' : 'granted');
    return { text: `${isOn ? 'Turn off' : 'Turn on'} ${names[permission]}`, value: turn };
  });
  const chosen = await choose<() => void>({ look: 'sheet', title: 'Settings of this app' }, [
    ...toggles,
    { text: 'Close', value: () => {}, style: 'cancel' },
  ]);
  chosen();
}
