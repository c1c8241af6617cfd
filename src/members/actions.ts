/** Which picture changed, and what the site says of it now. */
export interface PictureChange {
  action: string;
  media?: { image?: string; warning?: string; full?: string; thumb?: string };
}

// Fields that other features already read. Whoever writes the creators replaces these rows with their `FieldsOf`.
declare module '@/store/action' {
  interface ActionFields {
    PROFILE_IMAGE_UPLOAD_SUCCESS: PictureChange;
    PROFILE_IMAGE_UPLOAD_FAILURE: { errorCode?: string };
    DELETE_PROFILE_PHOTO_SUCCESS: PictureChange;
    DELETE_PROFILE_PHOTO_FAILURE: { errorCode?: string };
  }
}
