/**
 * English texts for photos, videos and documents. The quotes around `where` belong to the text, so
 * the caller passes the bare name of the album or folder. `uploadProgress` brings its own percent
 * sign: 40 gives '40% Uploaded'.
 */
export const media = {
  photos: {
    currentlyIn: "Photo is currently in '{{where}}'",
    willBeMovedTo: "Photo will be moved to '{{where}}'",
    itemsCount: '{{count}} Item',
    itemsCount_plural: '{{count}} Items',
    photoCount: '{{count}} Photo',
    photoCount_plural: '{{count}} Photos',
  },
  videos: {
    willBeMovedTo: "Video will be moved to '{{where}}'",
    currentlyIn: "Video is currently in '{{where}}'",
    videoCount: '{{count}} Video',
    videoCount_plural: '{{count}} Videos',
    uploadProgress: '{{progress}}% Uploaded',
  },
  documents: {
    willBeMovedTo: "Item will be moved to '{{where}}'",
    currentlyIn: "Item is currently in '{{where}}'",
    itemAlreadyThere: "Item is already in '{{where}}'",
  },
};
