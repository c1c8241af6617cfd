/*
 * Gives the permissions of several libraries one pair of functions and one set of four answers.
 * Both functions look the permission up in a table of sources. Most sources wrap a library's own
 * check and request and translate the response, while the storage one talks to Android directly.
 */
import { getRecordingPermissionsAsync, requestRecordingPermissionsAsync } from 'expo-audio';
import type { PermissionResponse } from 'expo';
import * as ImagePicker from 'expo-image-picker';
import * as Notifications from 'expo-notifications';
import { PermissionsAndroid } from 'react-native';
import { apiLevel, isAndroid } from './os';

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

type Source = { check(): Promise<PermissionAnswer>; request(): Promise<PermissionAnswer> };
type Response = Pick<PermissionResponse, 'granted' | 'canAskAgain'>;

/**
 * Refused but still askable gives "denied"; refused with no more asking gives "blocked". Once
 * granted, canAskAgain doesn't matter.
 */
const toAnswer = ({ granted, canAskAgain }: Response): PermissionAnswer =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';

const source = (check: () => Promise<Response>, request: () => Promise<Response>): Source => ({
  check: async () => toAnswer(await check()),
  request: async () => toAnswer(await request()),
});

const WRITE_STORAGE = PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE;
/**
 * API level 29 is Android 10. The platform test is needed too, since apiLevel is 0 on iOS and
 * would pass as below 29.
 */
const needsWriteStorage = isAndroid && apiLevel < 29;

const writeStorage: Source = {
  async check() {
    if (!needsWriteStorage) return 'unavailable';
    // Android's check yields only a boolean, so a refusal for good also reads as "denied" here;
    // only a request can tell "blocked".
    return (await PermissionsAndroid.check(WRITE_STORAGE)) ? 'granted' : 'denied';
  },
  async request() {
    if (!needsWriteStorage) return 'unavailable';
    const answer = await PermissionsAndroid.request(WRITE_STORAGE);
    // The other two results, "granted" and "denied", are already words of PermissionAnswer and
    // pass unchanged.
    return answer === 'never_ask_again' ? 'blocked' : answer;
  },
};

const sources: Record<Permission, Source> = {
  camera: source(ImagePicker.getCameraPermissionsAsync, ImagePicker.requestCameraPermissionsAsync),
  microphone: source(getRecordingPermissionsAsync, requestRecordingPermissionsAsync),
  photos: source(ImagePicker.getMediaLibraryPermissionsAsync, ImagePicker.requestMediaLibraryPermissionsAsync),
  savePhotos: source(
    () => ImagePicker.getMediaLibraryPermissionsAsync(true),
    () => ImagePicker.requestMediaLibraryPermissionsAsync(true),
  ),
  notifications: source(Notifications.getPermissionsAsync, Notifications.requestPermissionsAsync),
  writeStorage,
};

export const checkPermission = (permission: Permission): Promise<PermissionAnswer> => sources[permission].check();

/**
 * Goes straight to the source's request without checking first what is already known.
 */
export const requestPermission = (permission: Permission): Promise<PermissionAnswer> => sources[permission].request();
