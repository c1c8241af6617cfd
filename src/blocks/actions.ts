import type {
  Activity,
  AppPage,
  AppPageBlock,
  BlogPost,
  Course,
  Forum,
  ForumTopic,
  Group,
  MemberRecord,
  NotificationRecord,
} from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** How a load was asked for. */
export interface LoadFlags {
  /** Also loads what is cached. */
  isPullToRefresh?: boolean;
  /** Widgets show their placeholders meanwhile, in place of their earlier lists. */
  isLoaderDisplayed?: boolean;
}

export const pageActions = {
  blockDataRequest: (id: Id, isPullToRefresh = false, isLoaderDisplayed = true) =>
    makeAction(ActionTypes.BLOCK_DATA_REQUEST, { id, isPullToRefresh, isLoaderDisplayed }),
  blockDataLoading: (id: Id) => makeAction(ActionTypes.BLOCK_DATA_REQUEST_LOADING, { id }),
  blockDataSuccess: (id: Id, data: AppPage, { isPullToRefresh, isLoaderDisplayed }: LoadFlags) =>
    makeAction(ActionTypes.BLOCK_DATA_REQUEST_SUCCESS, { id, data, isPullToRefresh, isLoaderDisplayed }),
  blockDataFailure: (id: Id, ex: unknown) => makeAction(ActionTypes.BLOCK_DATA_REQUEST_FAILURE, { id, ex }),
  /** The page's screen is closed. */
  blockDataExit: (id: Id) => makeAction('BLOCK_DATA_EXIT', { id }),
};

/** A block while its records are loaded. */
export type LoadedBlock = AppPageBlock & LoadFlags & { isBlockGroup?: boolean };

/** A widget's records by their kind and id, and the ids in the site's order. */
export interface BlockContent {
  result: Id[];
  entities: {
    activities: Record<string, Activity>;
    courses: Record<string, Course>;
    forums: Record<string, Forum>;
    groups: Record<string, Group>;
    notifications: Record<string, NotificationRecord>;
    post: Record<string, BlogPost>;
    topics: Record<string, ForumTopic>;
    users: Record<string, MemberRecord>;
  };
}

const contentFamily = <Stem extends 'BLOCK_CONTENT_DATA' | 'GROUP_BLOCK_CONTENT_DATA'>(stem: Stem) => {
  const about = (block: LoadedBlock) => ({ block, blockId: String(block.generatedId) });
  return {
    loading: (block: LoadedBlock) =>
      makeAction(`${stem}_LOADING` as const, { ...about(block), isLoaderDisplayed: block.isLoaderDisplayed }),
    /** `filter` is the scope of an activity widget. */
    success: (block: LoadedBlock, response: BlockContent, filter?: string) =>
      makeAction(`${stem}_SUCCESS` as const, { ...about(block), response, filter }),
    failure: (block: LoadedBlock, errorCode: string | number, e: unknown) =>
      makeAction(`${stem}_FAILURE` as const, { ...about(block), errorCode, e }),
  };
};

export const blockContent = {
  /** Asks for the widgets in one chunk of a cached page. */
  request: (pageId: Id, index = 0) => makeAction(ActionTypes.BLOCK_CONTENT_DATA_REQUEST, { pageId, index }),
  ...contentFamily('BLOCK_CONTENT_DATA'),
};

/** Asks for the widgets among the blocks within a block. */
export const groupBlockContent = {
  request: (content: AppPageBlock[], { isPullToRefresh, isLoaderDisplayed }: LoadFlags) =>
    makeAction(ActionTypes.GROUP_BLOCK_CONTENT_DATA_REQUEST, { data: { content }, isPullToRefresh, isLoaderDisplayed }),
  ...contentFamily('GROUP_BLOCK_CONTENT_DATA'),
};

/** What an audio block's page reports, for custom code to hear. */
export const updateMediaState = (state: string, id: Id) => makeAction('MEDIA_UPDATE_STATE', { state, id });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof pageActions | typeof blockContent | typeof groupBlockContent> {}
}
