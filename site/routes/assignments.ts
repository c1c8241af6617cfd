import { now } from '../data/time.ts';
import { addComment, removeComment, showComment } from './blog.ts';
import { nextId, paged, signedIn, type Call, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { keepFile } from './uploads.ts';

const assignmentsOf = (call: Call) =>
  call.db.assignments.filter(({ step, author }) => step === Number(call.params.step) && author === call.viewer?.id);

export const assignments: Routes = {
  'GET tessarine-app/learndash/v1/assignments/:step': (call) => assignmentsOf(call),
  'POST tessarine-app/learndash/v1/assignments/:step/upload': (call) => {
    const { db, body, params } = call;
    const { name, url } = keepFile(db, body.attachment);
    const author = signedIn(call).id;
    const one = {
      id: nextId(db.assignments),
      step: Number(params.step),
      author,
      title: rendered(name),
      link: url,
      date_gmt: now(),
    };
    db.assignments.push(one);
    return one;
  },
  'DELETE tessarine-app/learndash/v1/assignments/:step/:id': (call) => {
    const gone = assignmentsOf(call).find(({ id }) => id === Number(call.params.id));
    call.db.assignments = call.db.assignments.filter((one) => one !== gone);
    return { deleted: Boolean(gone) };
  },
  'GET tessarine-app/learndash/v1/assignments/:step/comments/:id': (call) => {
    const about = call.db.comments.filter(({ post }) => post === Number(call.params.id));
    return paged(call, about).map((comment) => showComment(comment, call));
  },
  'POST tessarine-app/learndash/v1/assignments/:step/comments/:id': (call) => addComment(call, Number(call.params.id)),
  'DELETE tessarine-app/learndash/v1/assignments/:step/comments/:id/:comment': (call) =>
    removeComment(call, call.params.comment),
};
