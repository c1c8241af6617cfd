import type { ComponentType } from 'react';

/**
 * A hook object holds slots: plain properties that the app reads whenever it needs them, each with a default and one
 * operation that changes it. A class states its slots, and the factory adds the operations:
 *
 *     export class ForumsHooksApi extends hookObject({
 *       showSearch: filter<boolean>(),                 // changed by `setShowSearch`
 *       isSorted: via('hideSorting', switchedOff()),   // changed by `hideSorting`
 *     }) {}
 */
export const hookObject = <Slots extends Record<string, AnySlot>>(slots: Slots) =>
  class {
    constructor() {
      // Operations are bound, since custom code likes to take them off the object before it calls them.
      const hooks = this as Record<string, unknown>;
      for (const [name, slot] of Object.entries(slots)) {
        hooks[name] = slot.initial;
        hooks[slot.operationName ?? setterName(name)] = slot.operation((change) => {
          hooks[name] = change(hooks[name]);
        });
      }
    }
  } as new () => HookObject<Slots>;

const setterName = <Name extends string>(slot: Name) =>
  `set${slot.charAt(0).toUpperCase()}${slot.slice(1)}` as SetterName<Name>;

type SetterName<Name extends string> = `set${Capitalize<Name>}`;

/** Replaces a slot's value by one made from it. A value is never changed in place: defaults are shared. */
type Update<Value> = (change: (current: Value) => Value) => void;

interface Slot<Value, Operation> {
  initial: Value;
  operation: (update: Update<Value>) => Operation;
  operationName?: string;
}

type AnySlot = Slot<any, (...input: any[]) => unknown>;

type OperationName<Name, S> = S extends { operationName: infer Given extends string }
  ? Given
  : SetterName<Name & string>;

type HookObject<Slots extends Record<string, AnySlot>> = {
  readonly [Name in keyof Slots]: Slots[Name]['initial'];
} & {
  readonly [Name in keyof Slots as OperationName<Name, Slots[Name]>]: ReturnType<Slots[Name]['operation']>;
};

/** Names the operation of a slot whose setter isn't simply called `set…`. */
export const via = <Name extends string, Value, Operation>(operationName: Name, slot: Slot<Value, Operation>) => ({
  ...slot,
  operationName,
});

/** Any value, replaced as it stands: the last call wins. */
export const value = <Value>(initial: Value): Slot<Value, (next: Value) => void> => ({
  initial,
  operation: (update) => (next) => update(() => next),
});

/** A value or a function that isn't there until custom code gives one. */
export const optional = <Value>() => value<Value | undefined>(undefined);

/** What a replaceable part receives: the inputs named here, and whatever else its screen hands on. */
export type Inputs<Name extends string = never> = { [Input in Name]: any } & { [input: string]: any };

/** A component shown in place of a built-in part, or where the app has none. */
export const component = <InputName extends string = never>() => optional<ComponentType<Inputs<InputName>>>();

/** Rewrites a value before the app uses it; by default the value stays as it is. */
export const filter = <Value = any, Context extends unknown[] = any[]>() =>
  value<(value: Value, ...context: Context) => Value>((unchanged, ..._context) => unchanged);

/** Answers a question about what it receives. */
export const predicate = <Subject extends unknown[] = any[]>(answer: boolean) =>
  value<(...subject: Subject) => boolean>(() => answer);

const flag = (initial: boolean, turned: boolean): Slot<boolean, () => void> => ({
  initial,
  operation: (update) => () => update(() => turned),
});

/** A flag whose operation takes no value: it only turns the flag on. */
export const switchedOn = () => flag(false, true);

/** The same, for a flag that is on until it is turned off. */
export const switchedOff = () => flag(true, false);

/** A collection: `add` makes the next one from the present one and the operation's input. */
export const registry = <Value, Input extends unknown[]>(
  initial: Value,
  add: (current: Value, ...input: Input) => Value,
): Slot<Value, (...input: Input) => void> => ({
  initial,
  operation:
    (update) =>
    (...input) =>
      update((current) => add(current, ...input)),
});

/** Values under keys: a later one under the same key replaces the earlier one. */
export const keyed = <Value, Key extends string = string>() =>
  registry<Readonly<Record<string, Value>>, [key: Key, value: Value]>({}, (entries, key, added) => ({
    ...entries,
    [key]: added,
  }));

/** Values in the order they were added. */
export const list = <Value>() => registry<readonly Value[], [added: Value]>([], (items, added) => [...items, added]);

/** A list whose operation returns a function that takes the added value out again. */
export const removable = <Value>(): Slot<readonly Value[], (added: Value) => () => void> => ({
  initial: [],
  operation: (update) => (added) => {
    let isPresent = true;
    update((items) => [...items, added]);
    return () => {
      if (!isPresent) return;
      isPresent = false;
      update((items) => items.filter((_, at) => at !== items.indexOf(added)));
    };
  },
});
