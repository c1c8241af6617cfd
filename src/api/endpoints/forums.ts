import type { Id } from '@/lib/id';
import { get, patch, post, type Token } from '../call';
import { flatForm } from '../forms';
import { list, listResponse, record } from '../replies';
import type { Fields, Query, SiteRecord } from '../types';
import { clearEmptyObjects } from '../utils';

const forumsPath = 'wp-json/tessarine/v1/forums';
const topicsPath = 'wp-json/tessarine/v1/topics';
const repliesPath = 'wp-json/tessarine/v1/reply';

/** An edit sends nothing in the place of null, which leaves what is attached there. */
const idsOf = (ids: unknown) => (ids === null ? undefined : ids || []);

/** What topics and replies carry besides their text. */
const attachments = ({ gifUrl, gifMp4, tessarineMediaIds, tessarineVideoIds, tessarineDocIds }: SiteRecord) => ({
  bbp_media_gif: { url: gifUrl, mp4: gifMp4 },
  bbp_media: idsOf(tessarineMediaIds),
  bbp_videos: idsOf(tessarineVideoIds),
  bbp_documents: idsOf(tessarineDocIds),
});

const linkPreview = ({ link_url, link_title, link_description, link_image, link_embed }: SiteRecord) => ({
  link_url,
  link_title,
  link_description,
  link_image,
  link_embed,
});

const topicBody = (topic: SiteRecord) =>
  clearEmptyObjects({
    title: topic.title,
    content: topic.content,
    parent: topic.forumId,
    status: topic.topicStatus,
    type: topic.topicType,
    subscribe: topic.subscribe,
    topic_tags: topic.topic_tags,
    ...attachments(topic),
    ...linkPreview(topic),
  });

const replyBody = (reply: SiteRecord) =>
  clearEmptyObjects({
    ...attachments(reply),
    content: reply.content,
    subscribe: reply.subscribe,
    topic_id: reply.topicId,
    reply_to: reply.replyTo,
    tags: reply.tags,
    ...linkPreview(reply),
  });

type MergeSettings = {
  destinationTopicId?: Id;
  favoritesValue?: unknown;
  subscribersValue?: unknown;
  tagsValue?: unknown;
};

export const forumEndpoints = {
  fetchForumsFull: (params?: Query) => get(forumsPath, params, listResponse('Forum')),
  fetchForum: (
    accessToken: Token,
    { forumId, ...params }: { forumId: Id } & Query,
    appId?: string,
    appVersion?: string,
  ) => get(`${forumsPath}/${forumId}`, params, { ...record('Forum'), explicit: { accessToken, appId, appVersion } }),
  subscribeForum: (accessToken: Token, forumId: Id, appId?: string, appVersion?: string) =>
    post(
      `${forumsPath}/subscribe/${forumId}`,
      {},
      { ...record('Forum'), explicit: { accessToken, appId, appVersion }, returns: 'bodyData' },
    ),

  fetchTopicsFull: (params?: Query) => get(topicsPath, params, listResponse('ForumTopic')),
  fetchTopic: (
    accessToken: Token,
    { topicId, ...params }: { topicId: Id } & Query,
    appId?: string,
    appVersion?: string,
  ) =>
    get(`${topicsPath}/${topicId}`, params, { ...record('ForumTopic'), explicit: { accessToken, appId, appVersion } }),
  getTopic: (topicId: Id, appId?: string, appVersion?: string, accessToken: Token = null) =>
    get(
      `${topicsPath}/${topicId}`,
      { _embed: true },
      { ...record('ForumTopic'), explicit: { accessToken, appId, appVersion } },
    ),
  /** The topics that this one may be merged with or its replies moved to. */
  getRelatedTopics: (topicId: Id, accessToken: Token, appId?: string, appVersion?: string) =>
    get(
      `${topicsPath}/dropdown/${topicId}`,
      {},
      { ...list('ForumTopic'), explicit: { accessToken, appId, appVersion } },
    ),
  newTopic: (topic: SiteRecord) => post(topicsPath, topicBody(topic), record('ForumTopic')),
  updateTopic: ({ id, ...topic }: { id: Id } & SiteRecord) =>
    patch(`${topicsPath}/${id}`, topicBody(topic), record('ForumTopic')),
  topicAction: ({ id, ...fields }: { id: Id } & Fields) =>
    post(`${topicsPath}/action/${id}`, fields, record('ForumTopic')),
  mergeTopic: (
    accessToken: Token,
    { topicId, ...settings }: { topicId: Id } & MergeSettings,
    appId?: string,
    appVersion?: string,
  ) =>
    post(
      `${topicsPath}/merge/${topicId}`,
      flatForm({
        destination_id: settings.destinationTopicId,
        favorites: settings.favoritesValue,
        subscribers: settings.subscribersValue,
        tags: settings.tagsValue,
      }),
      { ...record('ForumTopic'), explicit: { accessToken, appId, appVersion } },
    ),
  splitReply: (
    accessToken: Token,
    {
      topicId,
      ...settings
    }: { topicId: Id; sourceReplyId?: Id; destinationTopicTitle?: string; splitOption?: string } & MergeSettings,
    appId?: string,
    appVersion?: string,
  ) =>
    post(
      `${topicsPath}/split/${topicId}`,
      flatForm({
        reply_id: settings.sourceReplyId,
        favorites: settings.favoritesValue,
        new_destination_title: settings.destinationTopicTitle,
        split_option: settings.splitOption,
        subscribers: settings.subscribersValue,
        tags: settings.tagsValue,
        destination_id: settings.destinationTopicId,
      }),
      { ...record('ForumTopic'), explicit: { accessToken, appId, appVersion } },
    ),

  fetchRepliesFull: (params?: Query) => get(repliesPath, params, listResponse('ForumReply')),
  newReply: (reply: SiteRecord) => post(repliesPath, replyBody(reply), record('ForumReply')),
  updateReply: ({ edit_reply_id, ...reply }: { edit_reply_id: Id } & SiteRecord) =>
    patch(`${repliesPath}/${edit_reply_id}`, replyBody(reply), record('ForumReply')),
  replyAction: ({ id, ...fields }: { id: Id } & Fields) =>
    post(`${repliesPath}/action/${id}`, fields, record('ForumReply')),
  moveReply: (
    accessToken: Token,
    { sourceReplyId, ...settings }: { sourceReplyId: Id; destinationTopicId?: Id; destinationTopicTitle?: string },
    appId?: string,
    appVersion?: string,
  ) =>
    post(
      `${repliesPath}/move/${sourceReplyId}`,
      flatForm({
        destination_topic_id: settings.destinationTopicId,
        destination_topic_title: settings.destinationTopicTitle,
        move_option: 'topic',
      }),
      { ...record('ForumTopic'), explicit: { accessToken, appId, appVersion } },
    ),
};
