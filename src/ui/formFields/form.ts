import { useState, useSyncExternalStore } from 'react';

export type FormValues = Record<string, unknown>;

/** Says what is wrong with a value, if anything is. */
type Check = (value: any) => string | undefined;

interface Focusable {
  focus: () => void;
}

const isGiven = (value: unknown) => value !== undefined && value !== null && value !== '';

/**
 * What somebody fills in, by the names of the values. It outlives the fields: one that goes away and comes back finds
 * what was typed. Only registered names are checked and sent.
 */
export const createForm = (start: FormValues = {}) => {
  let values = start;
  const checks = new Map<string, Check>();
  const inputs = new Map<string, Focusable>();
  const listeners = new Set<() => void>();
  let errors: Record<string, string> = {};
  let submitCount = 0;

  const tell = () => listeners.forEach((listener) => listener());
  const problemOf = (name: string) => checks.get(name)?.(values[name]);

  const setErrors = (next: Record<string, string>) => {
    errors = next;
    tell();
  };
  const withProblem = (name: string, problem: string | undefined) => {
    const { [name]: _solved, ...others } = errors;
    return problem ? { ...others, [name]: problem } : others;
  };

  const form = {
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    get formState() {
      return { errors, submitCount };
    },

    register: (name: string, check: Check = () => undefined) => void checks.set(name, check),
    unregisterAll: () => checks.clear(),
    /** Sets what a field starts with, before it is first drawn; what somebody has changed stays. */
    seed: (given: FormValues) => {
      values = { ...given, ...values };
    },

    getValue: (name: string) => values[name],
    /** All values: one record, which is replaced only when something changes. */
    getAll: () => values,
    /** What was filled in, in the order of the form. */
    getValues: (): FormValues =>
      Object.fromEntries([...checks.keys()].flatMap((name) => (isGiven(values[name]) ? [[name, values[name]]] : []))),
    setValue: (name: string, value: unknown) => {
      values = { ...values, [name]: value };
      // Once the person was told of a mistake, they see at once when it is mended.
      if (submitCount > 0 || errors[name]) errors = withProblem(name, problemOf(name));
      tell();
    },

    setErrors,
    setError: (name: string, message: string) => setErrors(withProblem(name, message)),
    clearError: (name: string) => setErrors(withProblem(name, undefined)),

    /** Checks every value; the first problem, in the order of the form, goes to `onInvalid`. */
    submit: (onValid: (values: FormValues) => void, onInvalid?: (problem: string) => void) => {
      submitCount += 1;
      const problems = [...checks.keys()].flatMap((name): [string, string][] => {
        const problem = problemOf(name);
        return problem ? [[name, problem]] : [];
      });
      setErrors(Object.fromEntries(problems));
      if (problems[0]) onInvalid?.(problems[0][1]);
      else onValid(form.getValues());
    },

    /** Text fields say where they are, so that the keyboard leads from one to the next. */
    attach: (name: string, input: Focusable | null) => {
      if (input) inputs.set(name, input);
      else inputs.delete(name);
    },
    focusAfter: (name: string) => {
      const names = [...checks.keys()];
      const next = names.slice(names.indexOf(name) + 1).find((other) => inputs.has(other));
      if (next) inputs.get(next)?.focus();
      return Boolean(next);
    },
  };
  return form;
};

export type Form = ReturnType<typeof createForm>;

export const useForm = (start?: FormValues): Form => useState(() => createForm(start))[0];

export const useFormValue = (form: Form, name: string) =>
  useSyncExternalStore(form.subscribe, () => form.getValue(name)) as any;

export const useAllValues = (form: Form) => useSyncExternalStore(form.subscribe, form.getAll);

export const useFormError = (form: Form, name: string) =>
  useSyncExternalStore(form.subscribe, () => form.formState.errors[name]);

export const useSubmitCount = (form: Form) => useSyncExternalStore(form.subscribe, () => form.formState.submitCount);
