/*
 * Leads from a thread to the question whether to block one of its participants. Without a preset
 * member it first shows the people sheet, where a button stores the chosen id; that id then mounts
 * the question. A preset member skips the list. Once the block is done, the thread is refreshed by
 * its id.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { ThreadRecipient } from '@/api/records';
import type { Id } from '@/lib/id';
import { BlockMemberModal } from '@/members/blocking/components/BlockMemberModal';
import { useBlockMember } from '@/members/blocking/useBlockMember';
import { AppButton } from '@/ui/buttons';
import { useLook } from '@/ui/theme/look';
import type { ThreadViewModel } from '../viewModels';
import { ChatPeopleSheet } from './ChatPeopleSheet';

/** Asks at once whether to block the member. */
function BlockQuestion({ memberId, onBlocked }: { memberId: Id; onBlocked: () => unknown }) {
  const { openBlockModal, sheet } = useBlockMember(memberId, onBlocked);
  // Asks on mount, and again if openBlockModal changes identity.
  useEffect(openBlockModal, [openBlockModal]);
  return <BlockMemberModal {...sheet} />;
}

interface Props {
  message: ThreadViewModel;
  /** Is asked about at once, without the list. */
  userSetForBlocking?: Id;
  refreshThread: (threadId: Id) => unknown;
}

/** The participants who can be blocked, then the question about the chosen one. It opens when it is mounted. */
export function BlockParticipantSheet({ message, userSetForBlocking, refreshThread }: Props) {
  const { t } = useLook();
  // This state and the next read the prop on mount only. To ask about another preset member, the
  // parent has to mount the sheet anew, for example with a new key.
  const [isListShown, setListShown] = useState(userSetForBlocking === undefined);
  // Also serves as the question's key, so choosing a different person mounts a new question, whose
  // effect opens it.
  const [chosen, setChosen] = useState(userSetForBlocking);

  const renderBlockButton = (person: ThreadRecipient, closeSheet: () => void) => {
    const { can_report, reported } = person.current_user_permissions ?? {};
    const choose = () => {
      // The list stays mounted while it closes; its onClosed removes it afterwards.
      closeSheet();
      setChosen(person.user_id);
    };
    // Missing permissions leave both flags undefined, so no button is shown.
    return can_report && !reported ? (
      <AppButton label={t('members:block')} style={styles.block} onPress={choose} />
    ) : null;
  };

  return (
    <>
      {isListShown && (
        <ChatPeopleSheet
          thread={message}
          filter="can_report"
          renderAction={renderBlockButton}
          onClosed={() => setListShown(false)}
        />
      )}
      {chosen !== undefined && (
        <BlockQuestion key={chosen} memberId={chosen} onBlocked={() => refreshThread(message.id)} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  block: { minHeight: 34, paddingVertical: 0, paddingHorizontal: 16 },
});
