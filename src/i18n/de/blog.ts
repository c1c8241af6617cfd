/**
 * German for the label in front of the person a reply is addressed to.
 */
export const blog = {
  blog: {
    replyTo: 'Antwort an',
  },
};
