/** What screens dispatch, reducers read and effect handlers filter: a type and whatever fields that type carries. */
export interface Action<Type extends string = string> {
  type: Type;
  [field: string]: any;
}

export const makeAction = <Type extends string, Payload extends object = object>(type: Type, payload?: Payload) =>
  ({ ...payload, type }) as Payload & { type: Type };
