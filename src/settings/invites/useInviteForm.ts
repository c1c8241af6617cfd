import { use, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { getApi } from '@/api';
import type { InviteMessage, InviteProfileType } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { isEmailValid } from '@/lib/patterns';
import { encodeEnt, shortContent, stripHTMLTags } from '@/lib/text';
import { getPlatformSettings, Settings } from '@/store/config';
import { getErrorMessage } from '@/store/effects/errors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { createForm, type Form } from '@/ui/formFields';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { ToastContext } from '@/ui/toasts';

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

const newRecipient = (key: number) => {
  const control = createForm();
  for (const name of ['name', 'email_id']) control.register(name);
  return { key, control };
};

/** Who is to be invited and with what words, and the sending of it. */
export const useInviteForm = () => {
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  const config = useAppSelector((state) => state.config);
  const lastKey = useRef(0);
  const [recipients, setRecipients] = useState(() => [newRecipient(0)]);
  const { ownSubject, ownContent } = useInviteRules();
  const own: InviteMessage = { email_subject: ownSubject, email_content: ownContent };
  const [changed, setMessage] = useState<InviteMessage>({});
  const message = { ...own, ...changed };
  const [isSending, setIsSending] = useState(false);
  const [error, setError] = useState<string>();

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

  const deliver = async (asked: typeof recipients) => {
    const { data, message: reason } = await getApi(config).sendEmailInvite({
      fields: asked.map(({ control }) => entryOf(control)),
      email_subject: changedPart('email_subject'),
      email_content: changedPart('email_content'),
    }).promise;
    // The site skips people, such as its own members, and answers with those it has written to. Without their addresses
    // it doesn't say who was skipped, and an invitation that is taken for a skipped one would be sent twice.
    const isInvited = (control: Form) =>
      !Array.isArray(data) ||
      data.some(({ email }) => !email || email.toLowerCase() === textOf(control, 'email_id').toLowerCase());
    const skipped = asked.filter(({ control }) => !isInvited(control));
    setRecipients(skipped.length > 0 ? skipped : [newRecipient(++lastKey.current)]);
    if (skipped.length > 0) setError(shortContent(reason ?? '') || t('common:failDefaultMessage'));
    if (skipped.length < asked.length) showToast(t('emailInvites:inviteSuccess'));
  };

  const send = async () => {
    if (getExternalCodeSetup().appInitialisationApi.sandboxEnabled) {
      return AppAlert.alert(t('emailInvites:sendDisabled'), t('emailInvites:sendDisabledMessage'));
    }
    const filled = recipients.filter(({ control }) => !isBlank(control));
    const asked = filled.length > 0 ? filled : recipients;
    // With many recipients, the marked one may be out of sight.
    if (asked.filter(({ control }) => markProblems(control)).length > 0) {
      return setError(t('emailInvites:incompleteMessage'));
    }
    Keyboard.dismiss();
    setError(undefined);
    setIsSending(true);
    await deliver(asked).catch((failure: unknown) => setError(getErrorMessage(failure)));
    setIsSending(false);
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
