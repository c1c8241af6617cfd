/*
 * Serves courses to a browser: HTML pages for a course and its steps, and PDFs made on request
 * from a single line of text. A locked step still gets a page, with the lock's message in place of
 * its text. The certificate needs a signed-in member who has earned it.
 */
import { strToU8 } from 'fflate';
import { Content, find, Refusal, signedIn, type Call, type Routes } from '../server/route.ts';
import { stepLock } from './courseRules.ts';
import { hasEarnedCertificate } from './courses.ts';
import { findPlace } from './courseSteps.ts';
import { pdfOf } from './documentFiles.ts';
import { fullName } from './members.ts';
import { webPage } from './pages.ts';

export const pdf = (line: string) => new Content('application/pdf', strToU8(pdfOf(line)));

function stepPage(call: Call) {
  // Both step routes share this handler and pass no kind, so the lookup goes by the step's id and
  // prefers the course in the path.
  const place = findPlace(call.db, call.params.step, undefined, call.params.id);
  const lock = stepLock(place, call);
  return webPage(call, place.step.title, lock ? `<p>${lock.message}</p>` : place.step.text);
}

/** The web pages and files of courses. */
export const coursePages: Routes = {
  'GET /courses/:id/': (call) => {
    const { title, about } = find(call.db.courses, call.params.id, 'course');
    return webPage(call, title, `<p>${about}</p>`);
  },
  'GET /courses/:id/lessons/:step/': stepPage,
  'GET /courses/:id/topics/:step/': stepPage,
  'GET /course-files/:name': ({ params }) => pdf(params.name.replace('.pdf', '')),
  'GET /certificates/:id': (call) => {
    const member = signedIn(call);
    const course = find(call.db.courses, call.params.id, 'course');
    if (!hasEarnedCertificate(course, call))
      throw new Refusal(403, 'learndash_json_no_certificate', 'Please complete the course first.');
    return pdf(`${fullName(member)}, ${course.title}`);
  },
};
