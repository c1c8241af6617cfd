/*
 * Gathers the effects of the media features into one flat object. Whole groups are spread in, and
 * single effects are added under their own names.
 */
import { albumEffects } from './albums/effects';
import { documentEpics } from './documents/effects';
import { loadGifs } from './gifs/effects';
import { hostedEffects } from './hosted/effects';
import { ownerEffects } from './owners/effects';
import { photoCommentEffects } from './photos/comments';
import { photoEffects } from './photos/effects';
import { siteWideEffects } from './siteWide/effects';
import { uploadEffects } from './uploads/effects';
import { changeVideoThumb, deleteVideoThumb } from './videos/posters';
import { loadVideoApi } from './videos/videoApi';

/**
 * A later entry replaces an earlier one of the same name, so names have to be unique across the
 * features.
 */
export const effects = {
  ...uploadEffects,
  ...documentEpics,
  loadGifs,
  ...photoEffects,
  ...photoCommentEffects,
  ...siteWideEffects,
  ...ownerEffects,
  ...hostedEffects,
  ...albumEffects,
  changeVideoThumb,
  deleteVideoThumb,
  loadVideoApi,
};
