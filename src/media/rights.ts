import { memberHasPermission } from '@/members/permissions';
import type { RootState } from '@/store/state';

// Only an explicit refusal of the site forbids.
export const mayCreatePhotos = (state: RootState) => memberHasPermission(state)('can_create_media') !== false;
export const mayCreateVideos = (state: RootState) => memberHasPermission(state)('can_create_video') !== false;
