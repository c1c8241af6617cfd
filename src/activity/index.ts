export { activityReducers, activityTransforms } from './reducers';
export { reportAction, useReport, type Report } from './reporting';
export * from '@/ui/actionSheet';
