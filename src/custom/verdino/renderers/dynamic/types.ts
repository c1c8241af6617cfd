import type { ComponentType } from 'react';
import type { MetaTexts } from '../../kit/seeAll';
import type { Restrictable, VerdinoBlockData } from '../../types';

export type FieldNumber = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10;

type Field =
  | 'title'
  | 'permalink'
  | 'featured_image'
  | 'username'
  | 'first_name'
  | 'last_name'
  | 'display_name'
  | 'author'
  | 'categories'
  | 'avatar'
  | `block_field_${FieldNumber}`
  | `image_field_${FieldNumber}`;

export type DynamicBlockItem = Partial<Record<Field, string>> & Restrictable;

export interface DynamicBlockData extends VerdinoBlockData<DynamicBlockItem[]>, MetaTexts {
  /** The title of the screen with all items. */
  post_name?: string;
  custom_see_all?: boolean;
  custom_see_all_link?: string;
}

export interface UserComponentEntry {
  /** Draws one item. It receives what `itemRecord` makes, `handlePress`, `posts`, `navigation` and the link handlers. */
  component: ComponentType<any>;
  wrapperType?: 'GridPosts' | 'HorizontalGridPosts' | 'SinglePost' | 'VerticalPostList' | 'HorizontalSinglePost';
  /** Of "GridPosts". */
  numColumns?: number;
  /** Of "HorizontalGridPosts". */
  numRows?: number;
}

/** By the `style_type` that they draw. */
export type UserComponents = Record<string, UserComponentEntry>;

/** What every view of a dynamic block's items receives. */
export interface ListProps {
  posts: DynamicBlockItem[];
  handlePress: (post: DynamicBlockItem) => void;
}

/** The built-in styles also get the block's settings. */
export type StyleProps = ListProps & { data: DynamicBlockData };
