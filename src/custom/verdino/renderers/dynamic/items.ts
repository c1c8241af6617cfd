import { withoutRestricted } from '../../kit/restrictedAccess';
import { listOf } from '../../kit/utils';
import type { DynamicBlockData, DynamicBlockItem } from './types';

export const shownItems = ({ block_data, access_control_filter }: DynamicBlockData) =>
  access_control_filter ? withoutRestricted(listOf(block_data)) : listOf(block_data);

/** A value between its prefix and suffix. Any of them may be missing; WordPress sends an unset one as `false`. */
export const lineOf = (...parts: (string | false | undefined)[]) => parts.filter((part) => part !== false).join('');

export const labelOf = (post: DynamicBlockItem, data: DynamicBlockData) =>
  lineOf(data.meta_text_prefix, post.block_field_1, data.meta_text_suffix);
