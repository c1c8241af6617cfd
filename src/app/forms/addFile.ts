import { waitFor } from '@testing-library/react-native';
import { picked } from '@/content/composer/testing';
import { playPhone, waitForAlert } from '@/platform/testing';
import { answer, press } from '../testing/person';
import type { App } from './testForms';

const uploads = ({ types }: App) => types.filter((type) => type.endsWith('UPLOAD_SUCCESS')).length;

/** Chooses a picture, film or document that the phone has. An album's sheet asks first whether it is there. */
export const addFile =
  (name: string, source: string, ...buttons: string[]) =>
  async (app: App) => {
    const before = uploads(app);
    const file = await picked(name);
    playPhone.willPick([file]);
    playPhone.willPickDocuments([file]);
    for (const button of buttons) await press(button);
    await waitForAlert();
    await answer(source);
    await waitFor(() => expect(uploads(app)).toBe(before + 1));
  };
