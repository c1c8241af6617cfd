export { activityReducers, activityTransforms } from './reducers';
export * from '@/ui/actionSheet';
