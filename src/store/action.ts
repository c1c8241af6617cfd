import type { TableType } from './actionTypes';

/** Any action. Its fields are known once its type is: see `ActionOf`, `isOfType` and `ofType`. */
export type Action<Type extends string = string> = { type: Type };

/**
 * The fields of each action type. A feature adds its own beside their creators:
 * `declare module '@/store/action' { interface ActionFields extends FieldsOf<typeof forumsActions> {} }`
 */
export interface ActionFields {}

type MadeBy<Creator> = Creator extends (...args: never) => infer Made ? Made : never;
type Members<Creators> = Creators extends (...args: never) => unknown ? Creators : Creators[keyof Creators];
type TypeOf<Made> = Made extends Action<infer Type> ? (string extends Type ? never : Type) : never;

/** What creators make, by type. Takes a creator, a family or a record of them; several are joined with `|`. */
export type FieldsOf<Creators> = { [Made in MadeBy<Members<Members<Creators>>> as TypeOf<Made>]: Made };

/** Every type that the app knows. */
export type ActionType = TableType | keyof ActionFields;

type Declared<Type> = Type extends keyof ActionFields ? ActionFields[Type] & { type: Type } : { type: Type };
type FieldNames<Union> = Union extends unknown ? keyof Union : never;
/** Makes the compiler print an intersection as one record. */
type Flat<Fields> = { [Name in keyof Fields]: Fields[Name] } & {};
type Filled<Union, Names extends PropertyKey> = Union extends unknown
  ? Flat<Union & { [Name in Exclude<Names, keyof Union>]?: undefined }>
  : never;

/** The action of a type, or of one of several: a field that only some of them carry may be undefined. */
export type ActionOf<Type extends string> = Filled<Declared<Type>, FieldNames<Declared<Type>>>;

export const makeAction = <Type extends string, Payload extends object = {}>(type: Type, payload?: Payload) =>
  ({ ...payload, type }) as Flat<NoInfer<Payload> & { type: Type }>;

export const isOfType = <Type extends string>(action: Action, ...types: Type[]): action is Action & ActionOf<Type> =>
  (types as string[]).includes(action.type);
