/*
 * Lets a member hand in files for a course step, list and delete them, and discuss them in
 * comments. The member's routes go through `handedIn`, which narrows the assignments to that
 * member and step, so another member's id is simply not found. An upload passes the checks on
 * place, number, type and size before the file is kept and an assignment is stored that points to
 * it. Comments are left to the shared comment functions, with the assignment's id as their `post`.
 */
import type { Assignment } from '../data/assignments.ts';
import { address } from '../data/index.ts';
import { now } from '../data/time.ts';
import { SentFile } from '../server/body.ts';
import { Content, find, newestFirst, nextId, paged, Refusal, signedIn } from '../server/route.ts';
import type { Call, Eyes, Routes } from '../server/route.ts';
import { renderedTitle } from '../server/wordpress.ts';
import { addComment, listComments, removeComment } from './comments.ts';
import { hasAccess, isLesson, stepLock } from './courseRules.ts';
import { findPlace } from './courseSteps.ts';
import { pdfOf } from './documentFiles.ts';
import { keepFile } from './uploads.ts';

/**
 * Lower ids are lifted to this number. Comments refer to posts and assignments through the same
 * `post` field, so an id used by both would mix their comments.
 */
const FIRST_ID = 9501;

/**
 * The step's number goes into `lesson` or `topic`, whichever it is, and the other one is 0.
 */
const showAssignment = ({ id, step, name, isApproved, created }: Assignment, { db }: Eyes) => ({
  id,
  title: renderedTitle(name),
  date_gmt: created,
  file_link: `${address}/assignments/${id}/${encodeURIComponent(name)}`,
  assignment_status: isApproved
    ? { status: 'approved', label: 'Approved' }
    : { status: 'waiting_review', label: 'Waiting Review' },
  can_comment: true,
  comments_count: String(db.comments.filter(({ post }) => post === id).length),
  ...(isLesson(findPlace(db, step)) ? { lesson: step, topic: 0 } : { lesson: 0, topic: step }),
});

/** What the member has handed in for the step that the path names. */
function handedIn(call: Call) {
  const member = signedIn(call).id;
  const { step } = findPlace(call.db, call.params.step);
  return call.db.assignments.filter((one) => one.step === step.id && one.author === member);
}

/**
 * Looks only among the member's own files for this step, and so doubles as the permission check of
 * the routes below.
 */
const findOwn = (call: Call) => find(handedIn(call), call.params.id, 'assignment');

const refusal = (message: string) => new Refusal(400, 'learndash_json_assignment_error', message);

function upload(call: Call) {
  const { db, body } = call;
  const earlier = handedIn(call);
  const place = findPlace(db, call.params.step);
  const rules = place.step.assignment;
  if (!rules || !hasAccess(place.course, call) || stepLock(place, call))
    throw refusal('You cannot hand anything in here.');
  const { upload_limit_count: limit, auto_approve: isApproved } = rules.grading_type;
  // A limit of 0 still allows one file. With a limit of 3, the fourth file is refused.
  if (earlier.length >= Math.max(1, limit)) throw refusal('You have reached the number of files allowed.');
  const file = body.attachment;
  if (file instanceof SentFile) {
    // Only the part after the last dot counts, in lower case: 'essay.final.PDF' gives 'pdf'. The
    // allowed extensions must therefore be in lower case.
    if (!rules.file_extensions.includes(file.name.split('.').at(-1)!.toLowerCase())) {
      throw refusal('This type of file is not allowed.');
    }
    // The limit is in units of 2 ** 20 bytes, so 2 means 2,097,152; a file of exactly that size
    // passes.
    if (file.data.length > Number(rules.file_size_limit) * 2 ** 20) throw refusal('This file is too large.');
  }
  // Comes after all the checks, so a refused file is not kept.
  const kept = keepFile(db, file);
  const one = {
    id: Math.max(FIRST_ID, nextId(db.assignments)),
    step: place.step.id,
    author: signedIn(call).id,
    name: kept.name,
    upload: kept.id,
    isApproved,
    created: now(),
  };
  db.assignments.push(one);
  return showAssignment(one, call);
}

function remove(call: Call) {
  const { db } = call;
  const gone = findOwn(call);
  if (gone.isApproved || !findPlace(db, gone.step).step.assignment?.grading_type.can_delete) {
    throw new Refusal(403, 'rest_cannot_delete', 'Sorry, you are not allowed to delete this assignment.');
  }
  // Built before anything is removed, because `comments_count` is counted from the comments still
  // in the database.
  const previous = showAssignment(gone, call);
  db.assignments = db.assignments.filter((one) => one !== gone);
  db.comments = db.comments.filter(({ post }) => post !== gone.id);
  return { deleted: true, previous };
}

const path = 'tessarine-app/learndash/v1/assignments/:step';

export const assignments: Routes = {
  [`GET ${path}`]: (call) => paged(call, handedIn(call).toSorted(newestFirst)).map((one) => showAssignment(one, call)),
  [`POST ${path}/upload`]: upload,
  [`DELETE ${path}/:id`]: remove,
  [`GET ${path}/comments/:id`]: (call) => listComments(call, [String(findOwn(call).id)]),
  [`POST ${path}/comments/:id`]: (call) => addComment(call, findOwn(call).id),
  // `findOwn` is called here for its refusal; what it finds is not used further.
  [`DELETE ${path}/comments/:id/:comment`]: (call) => findOwn(call) && removeComment(call, call.params.comment),
  'GET /assignments/:id/:name': ({ db, params }) => {
    const one = find(db.assignments, params.id, 'assignment');
    const file = db.uploads.find(({ id }) => id === one.upload);
    // An assignment without a stored upload is answered with a PDF made from its name.
    return file ? new Content(file.type, file.data) : new Content('application/pdf', pdfOf(one.name));
  },
};
