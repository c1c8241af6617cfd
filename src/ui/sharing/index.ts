/** Files of the site on this phone, and what the phone must allow for them. */
export * from './permissions';
export { previewDocument } from './previewDocument';
export { shareToFiles } from './shareToFiles';
export { downloadSiteFile, findSiteFile } from './siteFiles';
