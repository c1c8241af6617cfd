import type { Course } from '@/api/records';

/** What a course's status means for its buttons. */
export function seatsOf(status: Course['course_status']) {
  const { is_seats_available: seats, btn_text } = (Array.isArray(status) ? null : status) ?? {};
  const areClosed = seats !== undefined && !seats;
  return {
    areClosed,
    /** A course without a status can be studied, but neither taken nor bought. */
    areOnOffer: Boolean(status) && !areClosed,
    /** The site has its own words for a course that is full. */
    labelFor: (usual: string) => (areClosed ? (btn_text ?? '') : usual),
  };
}
