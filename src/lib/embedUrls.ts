/** Asks the site for a page without its own header and menus. */
const embedded = (link: string): string => `${link}${link.includes('?') ? '&' : '?'}mobile-view-content=1`;

export const buildQuizEmbedUrl = embedded;
export const buildLessonEmbedUrl = embedded;
export const buildLearnTopicEmbedUrl = embedded;
export const buildCourseEmbedUrl = embedded;
export const buildPostEmbedUrl = embedded;
