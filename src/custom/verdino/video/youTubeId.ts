const youTubeLink = /youtu(?:be)?\.(?:com|be)(?:\/watch\/?\?v=|\/embed\/|\/)([^\s&?/#]+)/;

/** What follows YouTube's host. Of a link in another form that is some word, such as "watch" or "shorts". */
export const youTubeIdFromLink = (link: string): string | undefined => youTubeLink.exec(link)?.[1];
