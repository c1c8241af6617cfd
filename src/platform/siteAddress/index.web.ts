/** One local gateway serves the app and the site's REST routes. */
export const siteAddress = (): string | undefined => window.location.origin;
