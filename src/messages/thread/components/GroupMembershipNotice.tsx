/*
 * Tells in one line who has joined or left a group. The person behind the message is named first
 * and taken out of the others, who are then named or counted. With more than two members the line
 * also opens a sheet that lists them all.
 */
import { StyleSheet, Text, View } from 'react-native';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { ActionBottomSheet, ActionBottomSheetContext } from '@/ui/actionSheet';
import { BottomSheetHeader } from '@/ui/modals';
import { FontWeights, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { use } from 'react';
import { PersonRow } from '../../options/ChatPeopleSheet';
import type { ThreadMessageViewModel } from '../../viewModels';

/**
 * One shared array, so the sheet gets the same prop on every render.
 */
const noButtons: [] = [];

/** Who has joined or left the group of a thread. */
export function GroupMembershipNotice({ message }: { message: ThreadMessageViewModel }) {
  const { t, global, colors } = useLook();
  const sheet = use(ActionBottomSheetContext);
  const members = message.newOrExGroupMembers;
  const others = members.filter(({ user_id }) => !isSameId(user_id, message.user.user_id));
  // Any type other than 'join' reads as having left.
  const deed = message.groupMemberActionType === 'join' ? 'joined' : 'left';
  const strong = (text?: string) => (
    <Text style={{ color: colors.textColor, fontWeight: FontWeights.medium }}>{text}</Text>
  );

  // With one other person, both names appear with the `Group1` text. With three others, the first
  // name is followed by the `GroupMany` text and a count of 3. With no others, the first name
  // stands alone.
  const notice = (
    <Text style={[global.messageExcerpt, styles.notice, { color: colors.descTextColor }]}>
      {strong(message.name)}
      {others.length === 1 && t('messages:groupAnd')}
      {others.length === 1 && strong(titleTrim(others[0]?.name))}
      {t(others.length > 1 ? `messages:${deed}GroupMany` : `messages:${deed}Group1`)}
      {others.length > 1 && strong(t('messages:groupOther', { count: others.length }))}
    </Text>
  );
  // One or two members fit in the line itself, so it is returned without a sheet to open.
  if (members.length <= 2) return notice;

  const renderMembers = () => (
    <View>
      {members.map((person, at) => (
        <PersonRow
          key={person.user_id}
          person={person}
          isLast={at === members.length - 1}
          onPress={() => {
            // The sheet is told to close first, so that it doesn't stay over whatever the press
            // opens.
            sheet.closeBottomSheet();
            message.onNewOrExGroupMemberPress(person);
          }}
        />
      ))}
    </View>
  );
  return (
    <ActionBottomSheet
      object={message}
      actionButtons={noButtons}
      renderSheetHeader={(close) => (
        <BottomSheetHeader title={t('messages:groupMembersPopupHeaderTitle')} onClose={close} />
      )}
      renderInnerContent={renderMembers}
    >
      {notice}
    </ActionBottomSheet>
  );
}

const styles = StyleSheet.create({ notice: { paddingVertical: 12, paddingHorizontal: GUTTER, textAlign: 'center' } });
