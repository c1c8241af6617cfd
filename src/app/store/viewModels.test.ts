/*
 * Feeds view models with records that have hardly more than an id and searches the result for
 * traces of absent values. All models go into one JSON text, so a single expression checks them
 * together.
 */
import { blogToViewModel, commentToViewModel } from '@/blog/viewModels';
import { forumToViewModel } from '@/forums/forum/viewModel';
import { replyToViewModel } from '@/forums/reply/viewModel';
import { topicToViewModel } from '@/forums/topic/viewModel';
import { groupInviteToViewModel } from '@/groups/invites/viewModel';
import { requestToViewModel } from '@/groups/requests/viewModel';
import { t } from '@/i18n';
import { _topicToViewModel, assignmentToViewModel, learnTopicToViewModel, lessonToViewModel } from '@/learn/viewModels';
import { documentToViewModel } from '@/media/documents/viewModel';
import { photoToViewModel } from '@/media/move/viewModel';
import { quizToViewModel } from '@/quiz/viewModel';
import { groupToViewModel, memberToViewModel } from '@/store/viewModels';

const config = { language: 'en_US' };
const id = 12;

// Where a record stands for a relation, as invites and requests do, the ids of its user or group
// are given too.
test('a record with nothing but an id has no gaps', () => {
  const models = [
    quizToViewModel({ id }),
    _topicToViewModel({ id }),
    lessonToViewModel({ id }),
    learnTopicToViewModel({ id }),
    assignmentToViewModel({ id }, config),
    memberToViewModel({ id }),
    groupToViewModel(t, { id }),
    groupInviteToViewModel({ config })({ id, user_id: 2, group_id: 3 }),
    requestToViewModel({ id, user_id: 2 }),
    forumToViewModel({ id }, { t }),
    topicToViewModel({ id }, { t }),
    replyToViewModel({ id }),
    commentToViewModel({ id }, config),
    blogToViewModel({ id }, config),
    documentToViewModel({ id, type: 'folder' }),
    photoToViewModel({ id }),
  ];
  const texts = JSON.stringify(models);
  // Finds gaps that were worked into a text, such as a count printed as `undefined`. `Invalid` is
  // how a date that can't be parsed prints, and 1970 is the year of a time of zero.
  expect(texts).not.toMatch(/undefined|NaN|Invalid|1970/);
});
