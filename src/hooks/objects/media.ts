import { component, filter, hookObject } from '../hookObject';
import type { Params } from './types';

export class PhotosScreenApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
}) {}

export class DocumentsScreenApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
  DocumentItemComponent: component(),
}) {}
