import type { Id } from '@/lib/id';
import type { Action } from './action';
import { familyOf, type Family, type FamilyTypes, type TypesOf } from './actionTypes';
import type { ListRequest, LoadedPage } from './lists';

type Step = keyof FamilyTypes;

/** `create('loading', fields)` makes the family's action of that step. */
const stepsOf = <Stem extends Family>(family: Stem) => {
  const types = familyOf(family);
  return <Name extends Step, Fields extends object>(step: Name, fields: Fields) =>
    ({ ...fields, type: types[step] }) as Fields & { type: TypesOf<Stem>[Name] };
};

const under = <Field extends string, Value>(field: Field, value: Value) => ({ [field]: value }) as Record<Field, Value>;

/** The four action creators of a request on one item. */
export interface ItemFamily<Item> {
  requestType: string;
  itemOf: (request: Action) => Item;
  request: (item: Item) => Action;
  loading: (item: Item) => Action;
  success: (item: Item, before?: Item) => Action;
  failure: (item: Item, errorCode?: string) => Action;
}

/**
 * Names a kind of item and the field in which actions carry it, and returns a factory for its families:
 * `const topicFamily = itemFamily<ForumTopic, 'topic'>('topic')`, then `topicFamily('TOPIC_CLOSE')`.
 */
export const itemFamily =
  <Item, Field extends string>(field: Field) =>
  <const Stem extends Family>(family: Stem) => {
    const create = stepsOf(family);
    return {
      requestType: familyOf<Family>(family).request as string,
      itemOf: (request: Action) => (request as Action & Record<Field, Item>)[field] as Item,
      request: (item: Item) => create('request', under(field, item)),
      loading: (item: Item) => create('loading', under(field, item)),
      /** `before` is the item as it was known until then. */
      success: (item: Item, before?: Item) => create('success', { ...under(field, item), before }),
      failure: (item: Item, errorCode = 'default') => create('failure', { ...under(field, item), errorCode }),
    };
  };

type Families = Record<string, Record<Step, unknown>>;
type Suffixes = { request: ''; loading: 'Loading'; success: 'Success'; failure: 'Failure' };
type Named<All extends Families, Name extends Step> = {
  [Key in keyof All & string as `${Key}${Suffixes[Name]}`]: All[Key][Name];
};

/** Action creators by name: `closeTopic` gives `closeTopic`, `closeTopicLoading`, `…Success` and `…Failure`. */
export const creatorsOf = <All extends Families>(families: All) =>
  Object.fromEntries(
    Object.entries(families).flatMap(([name, { request, loading, success, failure }]) => [
      [name, request],
      [`${name}Loading`, loading],
      [`${name}Success`, success],
      [`${name}Failure`, failure],
    ]),
  ) as Named<All, 'request'> & Named<All, 'loading'> & Named<All, 'success'> & Named<All, 'failure'>;

interface ListOptions<Parent, ErrorField, Arguments extends unknown[], Extra> {
  /** The field with the parent's id, for lists that exist once per forum, group or member. */
  parent?: Parent;
  /** The field in which the failure carries its message; "error" unless said. */
  errorField?: ErrorField;
  /** Further fields of the request, from its last arguments: `(searchParams?: Query) => ({ searchParams })`. */
  extra?: (...args: Arguments) => Extra;
}

/**
 * The four actions of a paged list. `toFields` says how the success carries a page, mostly `normalized(schema)`.
 * `rules` are what `createListEpic` needs of the actions.
 */
export const listFamily = <
  const Stem extends Family,
  Item,
  Page extends object,
  Parent extends string = never,
  ErrorField extends 'error' | 'errorMessage' = 'error',
  Arguments extends unknown[] = [],
  Extra extends object = {},
>(
  family: Stem,
  toFields: (items: Item[]) => Page,
  { parent, errorField, extra }: ListOptions<Parent, ErrorField, Arguments, Extra> = {},
) => {
  type Owner = [Parent] extends [never] ? [] : [parentId: Id];
  type Request = ListRequest & Record<Parent, Id>;
  const create = stepsOf(family);
  const ownerFields = ([parentId]: readonly unknown[]) => (parent ? { [parent]: parentId } : {}) as Record<Parent, Id>;
  const afterOwner = (args: readonly unknown[]) => args.slice(parent ? 1 : 0);
  const ownerOf = (request: Request) => (parent ? [request[parent]] : []) as Owner;

  const creators = {
    requested: (
      filter: string,
      subfilters?: object,
      refresh?: boolean,
      searchTerm?: string,
      ...rest: [...Owner, ...Arguments]
    ) =>
      create('request', {
        filter,
        subfilters,
        refresh,
        searchTerm,
        ...ownerFields(rest),
        ...(extra?.(...(afterOwner(rest) as Arguments)) as Extra),
      }),
    loading: (filter: string, refresh?: boolean, ...owner: Owner) =>
      create('loading', { filter, refresh, ...ownerFields(owner) }),
    success: (
      items: Item[],
      filter: string,
      page: number,
      isLastPage: boolean,
      refresh?: boolean,
      count?: number,
      ...rest: [...Owner, searchTerm?: string]
    ) =>
      create('success', {
        ...toFields(items),
        filter,
        page,
        isLastPage,
        refresh,
        count,
        ...ownerFields(rest),
        searchTerm: afterOwner(rest)[0] as string | undefined,
      }),
    fail: (error: string, filter: string, ...owner: Owner) =>
      create('failure', { ...under((errorField ?? 'error') as ErrorField, error), filter, ...ownerFields(owner) }),
  };
  return {
    ...creators,
    rules: {
      request: familyOf(family).request as TypesOf<Stem>['request'],
      parentOf: parent && ((request: Request): Id => request[parent]),
      loading: (request: Request): Action => creators.loading(request.filter, request.refresh, ...ownerOf(request)),
      success: ({ items, page, isLastPage, count }: LoadedPage<Item>, request: Request): Action => {
        const { filter, refresh, searchTerm } = request;
        return creators.success(items, filter, page, isLastPage, refresh, count, ...ownerOf(request), searchTerm);
      },
      failure: (message: string, request: Request): Action =>
        creators.fail(message, request.filter, ...ownerOf(request)),
    },
  };
};
