import { answered, failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  media: ({ mediaErrorMessageCode }) => ({ upload: failed(mediaErrorMessageCode?.errorCode) }),
  videos: ({ mediaErrorMessageCode }) => ({ upload: failed(mediaErrorMessageCode?.errorCode) }),
  files: ({ documentErrorMessageCode }) => ({ upload: failed(documentErrorMessageCode) }),
  documents: ({ updatePost, createPost, deleteState, movingPath }) => ({
    update: answered(updatePost, movingPath ? 'moveDocumentSuccess' : 'updateDocumentSuccess'),
    create: answered(createPost, 'createDocumentSuccess'),
    delete: failed(deleteState?.error),
  }),
  photos: ({ updatePhoto }) => ({ update: failed(updatePhoto?.error) }),
  // The media viewer closes before the site has answered.
  globalPhotos: ({ deleteState }) => ({ delete: failed(deleteState?.error) }),
} satisfies ToastRows;
