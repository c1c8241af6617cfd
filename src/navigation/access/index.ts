export { getAccess, getTQAccess, getTQAccessFromDeepLink, hasAccessHeader, PAGES } from './access';
export { AccessAuthWrapper, AccessWrapper } from './AccessWrapper';
