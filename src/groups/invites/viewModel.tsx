/*
 * Prepares an invitation for display and renders the sentence saying who sent it and when. The
 * first function reduces the record to plain texts, and the component joins whichever of them are
 * present, skipping each part that is empty.
 */
import { Text, type StyleProp, type TextStyle } from 'react-native';
import type { GroupInvite } from '@/api/records';
import type { Translate } from '@/i18n';
import { formatDate } from '@/lib/dates';
import { titleTrim } from '@/lib/text';

/**
 * Takes the configuration first, so the language is bound once and the returned function can
 * convert many invitations. Date and time are two formats of the same `date_modified`, and a
 * missing message becomes an empty text.
 */
export const groupInviteToViewModel =
  ({ config }: { config: { language: string } }) =>
  (invite: GroupInvite) => ({
    inviteMessage: invite.message?.raw ?? '',
    inviteDate: formatDate(config.language, false, 'll')(invite.date_modified),
    inviteTime: formatDate(config.language, false, 'LT')(invite.date_modified),
    inviterName: titleTrim(invite._embedded?.inviter?.[0]?.name),
  });

/**
 * Unwrapped twice because the converter returns a function.
 */
export type GroupInviteViewModel = ReturnType<ReturnType<typeof groupInviteToViewModel>>;

/** "Invited by Ada on Sep 4, 2026 at 8:30 PM", as far as it is known. */
export const groupInviteDescription = (
  { inviterName, inviteDate, inviteTime }: Partial<GroupInviteViewModel>,
  t: Translate,
  global: { helperText?: StyleProp<TextStyle>; widgetItemDescFat?: StyleProp<TextStyle> },
  style?: StyleProp<TextStyle>,
) => (
  <Text style={[global.helperText, { flex: 1, marginRight: 40 }, style]}>
    {inviterName ? (
      <>
        {`${t('group:invitedBy')} `}
        <Text style={global.widgetItemDescFat}>{`${inviterName} `}</Text>
        {`${t('common:on').toLowerCase()} `}
      </>
    ) : null}
    {inviteDate ? `${inviteDate} ` : null}
    {inviteTime ? `${t('common:at').toLowerCase()} ${inviteTime}` : null}
  </Text>
);
