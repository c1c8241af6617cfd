export type Os = 'ios' | 'android';

/** What a native module or object has: values, functions, and functions that answer with a promise. */
export type Members = Map<string, 'value' | 'function' | 'promise'>;
