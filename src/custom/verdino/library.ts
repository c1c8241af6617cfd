/** Set by `initialize`, for the life of the process. */
export const library: {
  /** Without a trailing slash. */
  website: string;
  /** Signs the links of videos on the delivery network. */
  token?: string;
} = { website: '' };
