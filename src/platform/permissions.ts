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

export async function checkPermission(_permission: Permission): Promise<PermissionAnswer> {
  throw new Error('Being written');
}

export async function requestPermission(_permission: Permission): Promise<PermissionAnswer> {
  throw new Error('Being written');
}
