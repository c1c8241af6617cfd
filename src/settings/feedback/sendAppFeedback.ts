/*
 * Sends a member's feedback or bug report as a form, together with details of the app and device.
 * The `send` action carries the whole message, and the epic adds name, address and versions from
 * the store and the platform. The outcome is announced by `sent` or `failed`, which the feedback
 * form waits for.
 */
import { toCancelable } from '@/api';
import { formOf, givenParts, type FormPart } from '@/api/forms';
import type { LocalFile } from '@/api/types';
import { model, systemVersion } from '@/platform/device';
import { os } from '@/platform/os';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';

export interface Feedback {
  type: 'feedback' | 'bug';
  message: string;
  /** Where answers go, if not to the member's own address. */
  email?: string;
  attachment?: LocalFile;
}

export const feedbackActions = {
  send: (feedback: Feedback) => makeAction(ActionTypes.APP_FEEDBACK_REQUEST, { feedback }),
  sending: () => makeAction(ActionTypes.APP_FEEDBACK_REQUEST_LOADING),
  // Carries no fields, since its type alone tells that the message arrived.
  sent: () => makeAction(ActionTypes.APP_FEEDBACK_REQUEST_SUCCESS),
  failed: (error: string) => makeAction(ActionTypes.APP_FEEDBACK_REQUEST_FAILURE, { error }),
};

/**
 * Merged into the store's own interface, so that the fields of these actions are typed wherever an
 * action is read.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof feedbackActions> {}
}

export const sendAppFeedback = createRequestEpic({
  ofType: ActionTypes.APP_FEEDBACK_REQUEST,
  loadingActionBuilder: feedbackActions.sending,
  // `email` is set only if the form asked for one, and otherwise the address of the account is
  // used.
  requestPromiseBuilder: ({ feedback: { type, message, email, attachment } }, { auth, config }, api) => {
    const parts: FormPart[] = givenParts({
      type,
      message,
      name: auth.user?.user_nicename,
      email: email ?? auth.user?.user_email,
      app_version: config.app_version,
      device: `${model} (${os} ${systemVersion})`,
    });
    // The file is added as a pair of field name and value, and only if there is one.
    if (attachment) parts.push(['attachment', attachment]);
    // What was sent is let arrive, also after a logout.
    return toCancelable(
      () => undefined,
      formOf(parts).then((form) => api.sendAppFeedback(form).promise),
    );
  },
  successActionBuilder: feedbackActions.sent,
  errorActionBuilder: (error) => errorToAction(error, feedbackActions.failed),
  afterModifications: untilLogout,
});
