import { forums } from './forums';

export const endpoints = { ...forums };
export type Endpoints = typeof endpoints;

/** Lists whose method in `…Full` gives the whole response: these give the body alone. */
export const plainTwins = ['fetchForums', 'fetchTopics', 'fetchReplies'] as const;
export type PlainTwin = (typeof plainTwins)[number];
