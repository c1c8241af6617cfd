import type { FormPart } from '../forms';

const image = (uri: string): FormPart => ['file', { uri, type: 'image/jpg', name: 'image.jpg' }];

/** How members and groups get a new photo. */
export const avatarParts = (imageUri: string): FormPart[] => [['action', 'bp_avatar_upload'], image(imageUri)];
export const coverParts = (imageUri: string): FormPart[] => [['action', 'bp_cover_image_upload'], image(imageUri)];
