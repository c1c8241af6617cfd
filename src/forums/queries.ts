import type { ListQuery } from '@/store/effects';

/** What a request for forums, topics or replies sends unless it says otherwise. */
export const defaultForumGetParam: ListQuery = { _embed: false, per_page: 10, search: '', page: 1 };

export const defaultTopicGetParam: ListQuery = {
  _embed: false,
  per_page: 10,
  search: '',
  page: 1,
  orderby: 'activity',
  order: 'desc',
  parent: 0,
  advance_filter: 'none',
  show_stickies: true,
  'filter[post_status]': ['publish', 'closed'],
};

export const defaultReplyGetParam: ListQuery = {
  _embed: false,
  per_page: 10,
  search: '',
  order: 'desc',
  orderby: 'date',
  parent: [],
  advance_filter: 'none',
};

/** The site may say how many come to a page. */
export const withPageSize = (query: ListQuery, setting: unknown): ListQuery =>
  setting ? { ...query, per_page: Number(setting) } : query;
