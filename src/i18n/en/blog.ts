/**
 * English texts for blog posts; a category 'News' gives 'Published in News'.
 */
export const blog = {
  blog: {
    recommendationCount: '{{count}} recommendations',
    publishedIn: 'Published in {{category}}',
  },
};
