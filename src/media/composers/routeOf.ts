/**
 * Picks the composer screen's route name, photos unless onlyVideos is truthy.
 */
export const composerRouteOf = (onlyVideos?: boolean) =>
  onlyVideos ? 'CreateNewVideosScreen' : 'CreateNewPhotosScreen';
