/** Where the site's REST routes are reached in place of the configured address; none on phones. */
export const siteAddress = (): string | undefined => undefined;
