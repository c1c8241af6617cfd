import type { Action, ActionOf, ActionType } from './action';
import { remember } from '@/lib/remember';

export interface Reducer<State> {
  (state: State | undefined, action: Action): State;
  /** The action types that the reducer handles, if known, so that `combine` can skip it for all others. */
  types?: ReadonlySet<string>;
}

export const answering = <Next extends Reducer<any>>(types: Iterable<string> | undefined, reducer: Next): Next =>
  Object.assign(reducer, { types: types && new Set(types) });

/** The state type of a table of reducers: `StateOf<typeof reducers>`. */
export type StateOf<Reducers> = { [Key in keyof Reducers]: Reducers[Key] extends Reducer<infer State> ? State : never };

declare const stateType: unique symbol;

/** Rows to spread into a slice's table. They are checked already, so the type keeps only which state they are for. */
export interface Rows<State> {
  [stateType]?: (state: State) => State;
}

/** A slice's table: each row gets the action of its type. */
export type Handlers<State> = Rows<State> & { [Type in ActionType]?: (state: State, action: ActionOf<Type>) => State };

/** A slice is a table from action type to next state. Any other action leaves the very same state. */
export const slice = <State>(initial: State, handlers: Handlers<State>): Reducer<State> => {
  const handlerOf = new Map(Object.entries(handlers as object)) as Map<string, (state: State, action: Action) => State>;
  return answering(handlerOf.keys(), (state = initial, action) => {
    const handler = handlerOf.get(action.type);
    return handler ? handler(state, action) : state;
  });
};

/**
 * Several types with one effect: `slice(initial, { ...on([A, B], next), [C]: other })`. It also takes types that the
 * app doesn't know, as those of custom code.
 */
export const on = <State, Type extends string>(
  types: readonly Type[],
  next: (state: State, action: ActionOf<Type>) => NoInfer<State>,
): Rows<State> => Object.fromEntries(types.map((type) => [type, next]));

/**
 * One reducer from a record of them; the state stays the same object while none of its fields changes. An action costs
 * what it concerns, however many fields there are.
 */
export const combine = <Reducers extends Record<string, Reducer<any>>>(reducers: Reducers) => {
  const entries = Object.entries(reducers);
  const concernedBy = remember((type: string) => entries.filter(([, { types }]) => types?.has(type) ?? true), 2000);
  /** The last state returned. Any other state (a restored one) may lack fields, so all reducers run on it. */
  let latest: unknown;

  const reducer = (state: Partial<StateOf<Reducers>> | undefined, action: Action): StateOf<Reducers> => {
    const before: Record<string, unknown> = state ?? {};
    let after = before;
    for (const [key, next] of before === latest ? concernedBy(action.type) : entries) {
      const value = next(before[key], action);
      if (value === before[key]) continue;
      if (after === before) after = { ...before };
      after[key] = value;
    }
    latest = after;
    return after as StateOf<Reducers>;
  };

  const types = entries.map(([, field]) => field.types);
  return answering(types.includes(undefined) ? undefined : types.flatMap((known) => [...known!]), reducer);
};
