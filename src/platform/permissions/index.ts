import type { PermissionResponse } from 'expo';
import { PermissionsAndroid } from 'react-native';
import { apiLevel, isAndroid } from '../os';

export type Permission =
  | 'camera'
  | 'microphone'
  | 'photos'
  /** Only to add to the photo library. */
  | 'savePhotos'
  | 'notifications'
  /** Android before version 10. */
  | 'writeStorage';

/** "denied" may be asked again, "blocked" only be changed in the system settings, "unavailable" never be had. */
export type PermissionAnswer = 'granted' | 'denied' | 'blocked' | 'unavailable';

type Response = Pick<PermissionResponse, 'granted' | 'canAskAgain'>;
type Source = { check(): Promise<Response>; request(): Promise<Response> };

const WRITE_STORAGE = PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE;
const needsWriteStorage = isAndroid && apiLevel < 29;

const writeStorage: Source = {
  check: async () => ({ granted: await PermissionsAndroid.check(WRITE_STORAGE), canAskAgain: true }),
  async request() {
    const answer = await PermissionsAndroid.request(WRITE_STORAGE);
    return { granted: answer === 'granted', canAskAgain: answer !== 'never_ask_again' };
  },
};

/** Each permission lies with the library that needs it, which is loaded when someone asks. */
const sources: Record<Permission, () => Promise<Source>> = {
  async camera() {
    const library = await import('expo-image-picker');
    return { check: library.getCameraPermissionsAsync, request: library.requestCameraPermissionsAsync };
  },
  async microphone() {
    const library = await import('expo-audio');
    return { check: library.getRecordingPermissionsAsync, request: library.requestRecordingPermissionsAsync };
  },
  async photos() {
    const library = await import('expo-image-picker');
    return { check: library.getMediaLibraryPermissionsAsync, request: library.requestMediaLibraryPermissionsAsync };
  },
  async savePhotos() {
    const library = await import('expo-image-picker');
    return {
      check: () => library.getMediaLibraryPermissionsAsync(true),
      request: () => library.requestMediaLibraryPermissionsAsync(true),
    };
  },
  async notifications() {
    const library = await import('expo-notifications');
    return { check: library.getPermissionsAsync, request: library.requestPermissionsAsync };
  },
  writeStorage: async () => writeStorage,
};

async function ask(permission: Permission, how: keyof Source): Promise<PermissionAnswer> {
  if (permission === 'writeStorage' && !needsWriteStorage) return 'unavailable';
  const source = await sources[permission]();
  const { granted, canAskAgain } = await source[how]();
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
}

export const checkPermission = (permission: Permission): Promise<PermissionAnswer> => ask(permission, 'check');

export async function requestPermission(permission: Permission): Promise<PermissionAnswer> {
  const known = await checkPermission(permission);
  // Android opens a window also where nothing is left to ask, which takes a fingerprint prompt away. Other permissions
  // than that for notifications may stand on "Ask every time" although they were refused.
  const isSettled = known === 'granted' || (known === 'blocked' && permission === 'notifications');
  return isSettled ? known : ask(permission, 'request');
}
