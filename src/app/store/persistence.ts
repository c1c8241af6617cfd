/*
 * Describes what of the store is kept between starts: which slices, where, and how they are
 * converted for it. The config goes to `createPersistedStore` in the index as its default.
 * Converting is left to two transforms, one with rules for single slices and one for slices with
 * collections.
 */
import { persistorTransform as menuTransform } from '@/navigation/menuSettings';
import { persistorTransform as urlsTransform } from '@/navigation/links/urls';
import { persistorTransform as siteSettingsTransform } from '@/store/config';
import type { PersistorTransform } from '@/store/lists';
import { createCollectionTransform, createSliceTransform, type PersistConfig } from '@/store/persistence';
import { persistorTransform as sitesTransform } from '@/store/slices/sites';
import type { RootState } from '@/store/state';
import { AppStorage } from '@/store/persistence/storage';
import { fromFeatures } from '../features';

/**
 * Ties the lists below to the keys of the state, so that a misspelt slice doesn't compile.
 */
type Slices = (keyof RootState)[];

/**
 * A slice outside this list begins with its initial state after a start, as `repliesCache` and
 * `mediaCache` do.
 */
const whitelist: Slices = [
  'auth',
  'activities',
  'blog',
  'messages',
  'forums',
  'menuSettings',
  'user',
  'sites',
  'settings',
  'blockData',
  'blockLoadableDataCache',
  'activitiesCache',
  'usersCache',
  'topicCache',
  'forumsCache',
  'coursesCache',
  'groupsCache',
  'messagesCache',
  'blogCache',
  'socialGroups',
  'members',
  'localAuthentication',
  'urls',
  'inAppPurchases',
  'singleCourse',
  'accountSettings',
  'emailInvites',
  'globalPhotos',
  'bookmarks',
  'firebase',
];

/** Also those of slices that only custom code keeps. */
const ownTransforms: Partial<Record<keyof RootState, PersistorTransform>> = {
  menuSettings: menuTransform,
  settings: siteSettingsTransform,
  sites: sitesTransform,
  urls: urlsTransform,
  ...fromFeatures('transforms'),
};

/** Slices whose stored form holds maps, lists or sets that must come back as such. */
const withCollections: Slices = [
  'activities',
  'messages',
  'blog',
  'groups',
  'courses',
  'singleCourse',
  'singleLesson',
  'singleQuiz',
  'blockLoadableDataCache',
];

/**
 * The features' transforms are spread last, so one for `urls`, say, would replace the one imported
 * above.
 */
const sliceTransform = createSliceTransform(ownTransforms);
/**
 * Needed because JSON knows no maps or sets: `JSON.stringify` turns a Map into `{}`.
 */
const persistentCollectionTransform = createCollectionTransform(withCollections);

/** What outlives a start of the app. */
export const persistConfig: PersistConfig = {
  key: 'v5',
  storage: AppStorage,
  whitelist,
  transforms: [sliceTransform, persistentCollectionTransform],
};
