import type { FormValues } from '@/ui/formFields';

let typed: FormValues | undefined;

/** What was typed by somebody who has paid already, should their account need a second try on a new screen. */
export const keepTypedForm = (values: FormValues) => {
  typed = values;
};

export const getTypedForm = () => typed;

export const forgetTypedForm = () => {
  typed = undefined;
};
