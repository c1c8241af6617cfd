import { makeAction, type Action } from './action';
import { familyOf, type Family } from './actionTypes';

type OnItem = (item: any) => Action;
type OnFailure = (item: any, errorCode?: string) => Action;

/** The four actions of something done to one item, which each of them carries under `field`. */
export const itemFamily = (family: Family, field: string) => {
  const { request, loading, success, failure } = familyOf(family);
  const carry =
    (type: string): OnItem =>
    (item) =>
      makeAction(type, { [field]: item });
  const fail: OnFailure = (item, errorCode = 'default') => makeAction(failure, { [field]: item, errorCode });
  return {
    requestType: request,
    field,
    request: carry(request),
    loading: carry(loading),
    success: carry(success),
    failure: fail,
  };
};

export type ItemFamily = ReturnType<typeof itemFamily>;

type Creators<Name extends string> = Record<Name | `${Name}Loading` | `${Name}Success`, OnItem> &
  Record<`${Name}Failure`, OnFailure>;

/** Action creators by name: `closeTopic` gives `closeTopic`, `closeTopicLoading`, `…Success` and `…Failure`. */
export const creatorsOf = <Name extends string>(families: Record<Name, ItemFamily>) =>
  Object.fromEntries(
    Object.entries<ItemFamily>(families).flatMap(([name, { request, loading, success, failure }]) => [
      [name, request],
      [`${name}Loading`, loading],
      [`${name}Success`, success],
      [`${name}Failure`, failure],
    ]),
  ) as Creators<Name>;
