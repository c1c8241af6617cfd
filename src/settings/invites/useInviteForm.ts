import { use, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { getApi } from '@/api';
import type { InviteMessage, InviteProfileType } from '@/api/records';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { isEqual } from '@/lib/equality';
import { isEmailValid } from '@/lib/patterns';
import { encodeEnt, shortContent, stripHTMLTags } from '@/lib/text';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { createForm, type Form, type FormValues } from '@/ui/formFields';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { ToastContext } from '@/ui/toasts';
import { inviteActions } from './actions';

/** The site's text may hold tags, while members write plain lines. Without a text of its own, the site sends false. */
const asLines = (html: unknown): string => {
  if (typeof html !== 'string') return '';
  const lines = html
    // Whoever changes the text must not lose the link by which the invitation is accepted.
    .replace(/<a\s[^>]*?href=["']([^"'<>]+)["'][^>]*>([^<]*)<\/a>/gi, (_, href: string, text: string) =>
      text.includes(href) ? text : `${text} ${href}`,
    )
    .replace(/<(br\s*\/?|\/(li|div|h\d))>\s*/gi, '\n')
    .replace(/<\/p>\s*/gi, '\n\n');
  return encodeEnt(stripHTMLTags(lines)).trim();
};

/** What the site lays down for invitations: its own words, and what members may change. */
export const useInviteRules = () => {
  const options = useAppSelector(getPlatformSettings);
  // In spite of the keys' names, what is on is allowed. A site that doesn't say allows it.
  const isAllowed = (key: string) => ![false, 0, '0', ''].includes(options[key] ?? true);
  return {
    ownSubject: asLines(options[Settings.EMAIL_INVITE_SUBJECT]),
    ownContent: asLines(options[Settings.EMAIL_INVITE_CONTENT]),
    canChangeSubject: isAllowed(Settings.ENABLE_EMAIL_INVITE_SUBJECT_EDIT),
    canChangeContent: isAllowed(Settings.ENABLE_EMAIL_INVITE_CONTENT_EDIT),
    canChooseType: isAllowed(Settings.ENABLE_EMAIL_INVITE_MEMBER_TYPE),
  };
};

/** The member types that an invitation may give. Without them it is sent all the same. */
export const useProfileTypes = () => {
  const server_url = useAppSelector(({ config }) => config.server_url);
  const { canChooseType } = useInviteRules();
  const [types, setTypes] = useState<InviteProfileType[]>([]);
  useEffect(() => {
    if (!canChooseType) return undefined;
    const { promise, cancel } = getApi({ server_url }).getEmailInvitesProfileTypes();
    promise.then(setTypes, () => undefined);
    return cancel;
  }, [server_url, canChooseType]);
  return canChooseType ? types : [];
};

const textOf = (control: Form, name: string) => {
  const value = control.getValue(name);
  return typeof value === 'string' ? value.trim() : '';
};

const entryOf = (control: Form) => ({
  name: textOf(control, 'name'),
  email_id: textOf(control, 'email_id'),
  profile_type: textOf(control, 'profile_type') || undefined,
});

const isBlank = (control: Form) => !textOf(control, 'name') && !textOf(control, 'email_id');

const newRecipient = (key: number, values?: FormValues) => {
  const control = createForm(values);
  for (const name of ['name', 'email_id']) control.register(name);
  return { key, control };
};

interface Begun {
  recipients: FormValues[];
  changed: InviteMessage;
}

/** Who is to be invited and with what words, and the sending of it. */
export const useInviteForm = () => {
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  const kept = useDraft<Begun>('invitations by e-mail');
  const [recipients, setRecipients] = useState(() =>
    (kept.draft?.recipients ?? [{}]).map((one, at) => newRecipient(at, one)),
  );
  const lastKey = useRef(recipients.length);
  const { ownSubject, ownContent } = useInviteRules();
  const own: InviteMessage = { email_subject: ownSubject, email_content: ownContent };
  const [changed, setMessage] = useState(kept.draft?.changed ?? {});
  const message = { ...own, ...changed };
  const [asked, setAsked] = useState(recipients);
  const [error, setError] = useState<string>();
  const leftOver = useRef<Begun>(undefined);

  const markProblems = (control: Form) => {
    const { name, email_id } = entryOf(control);
    control.setErrors({
      ...(!name && { name: t('emailInvites:nameError') }),
      ...(!isEmailValid(email_id) && { email_id: t('emailInvites:emailError') }),
    });
    return Object.keys(control.formState.errors).length > 0;
  };

  /** The site puts in its own words where there are no others, with their links and paragraphs. */
  const changedPart = (part: keyof InviteMessage) => {
    const text = message[part]?.trim();
    return text === own[part] ? undefined : text || undefined;
  };

  const {
    send: post,
    isSending,
    getPending,
  } = useFormRequest(
    [ActionTypes.EMAIL_INVITE_SEND_REQUEST_SUCCESS],
    [ActionTypes.EMAIL_INVITE_SEND_REQUEST_FAILURE],
    ({ response: { data, message: reason } }) => {
      // The site skips people, such as its own members, and answers with those it has written to. Without their
      // addresses it doesn't say who was skipped, and an invitation that is taken for a skipped one would be sent twice.
      const isInvited = (control: Form) =>
        !Array.isArray(data) ||
        data.some(({ email }) => !email || email.toLowerCase() === textOf(control, 'email_id').toLowerCase());
      const skipped = asked.filter(({ control }) => !isInvited(control));
      setRecipients(skipped.length > 0 ? skipped : [newRecipient(++lastKey.current)]);
      if (skipped.length > 0) {
        setError(shortContent(reason ?? '') || t('common:failDefaultMessage'));
        leftOver.current = { recipients: skipped.map(({ control }) => control.getAll()), changed };
      }
      // It was written for those who are invited now.
      else setMessage({});
      showToast(t('emailInvites:inviteSuccess'));
    },
    { showRefusal: setError },
  );
  const getBegun = (): Begun | undefined => {
    const filled = recipients.filter(({ control }) => !isBlank(control));
    const hasChanged = Boolean(changedPart('email_subject') || changedPart('email_content'));
    if (!filled.length && !hasChanged) return undefined;
    const begun = { recipients: (filled.length ? filled : recipients).map(({ control }) => control.getAll()), changed };
    // Whom the site has skipped is kept only if changed: the words for them would go to whoever is invited next.
    return isEqual(begun, leftOver.current) ? undefined : begun;
  };
  useFormDraft(kept, getBegun, { getPending });

  const send = () => {
    if (getExternalCodeSetup().appInitialisationApi.sandboxEnabled) {
      return AppAlert.alert(t('emailInvites:sendDisabled'), t('emailInvites:sendDisabledMessage'));
    }
    const filled = recipients.filter(({ control }) => !isBlank(control));
    const now = filled.length > 0 ? filled : recipients;
    // With many recipients, the marked one may be out of sight.
    if (now.filter(({ control }) => markProblems(control)).length > 0) {
      return setError(t('emailInvites:incompleteMessage'));
    }
    Keyboard.dismiss();
    setError(undefined);
    setAsked(now);
    return post(
      inviteActions.send({
        fields: now.map(({ control }) => entryOf(control)),
        email_subject: changedPart('email_subject'),
        email_content: changedPart('email_content'),
      }),
    );
  };

  return {
    recipients,
    addRecipient: () => setRecipients([...recipients, newRecipient(++lastKey.current)]),
    removeRecipient: (key: number) => setRecipients(recipients.filter((one) => one.key !== key)),
    message,
    setMessage,
    isSending,
    error,
    send,
  };
};
