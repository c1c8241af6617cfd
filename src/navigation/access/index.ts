export { getAccess, getTQAccess, getTQAccessFromDeepLink, hasAccessHeader, PAGES, type AccessRecord } from './access';
export { AccessAuthWrapper, AccessWrapper } from './AccessWrapper';
