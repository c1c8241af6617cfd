/*
 * Defines the actions that ask for and deliver the blog's lists, its categories and the months
 * that have posts, together with the rules that the list effects build on.
 */
import type { BlogArchiveMonth, BlogCategory } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { blogsSchema, normalized } from '@/store/records/schemas';

export const blogList = listFamily('BLOG', normalized(blogsSchema));
/**
 * Keeps a separate list for each member, told apart by `userId`.
 */
export const profileBlogList = listFamily('PROFILE_BLOG', normalized(blogsSchema), { parent: 'userId' });
export const blogCategoriesList = listFamily('BLOG_CATEGORIES', (categories: BlogCategory[]) => ({ categories }));

export const blogDetailsActions = {
  requested: () => makeAction(ActionTypes.BLOG_DETAILS_REQUEST),
  loaded: (months: BlogArchiveMonth[]) => makeAction(ActionTypes.BLOG_DETAILS_REQUEST_SUCCESS, { months }),
  failed: (error: string) => makeAction(ActionTypes.BLOG_DETAILS_REQUEST_FAILURE, { error }),
};

/**
 * Adds the fields of these actions to the store's types, so a new family or action group has to
 * join this union for reducers to read its fields with types.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof blogList | typeof profileBlogList | typeof blogCategoriesList | typeof blogDetailsActions
  > {}
}
