/*
 * A button opens a prompt for a name and sends it through `create`. The typed name lives in state,
 * starts from the draft kept for `place` and is handed back to that draft as it changes.
 * Submitting closes the prompt at once, and the button shows the progress; only a success clears
 * the name and calls `onCreated`.
 */
import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { ActionTypes } from '@/store/actionTypes';
import { AppButton } from '@/ui/buttons';
import { NativeModalTextInput, PromptModal } from '@/ui/widgets';

interface Props {
  /** Where a draft belongs. */
  place: string;
  label: string;
  placeholder: string;
  /** Sends the request. */
  create: (title: string) => unknown;
  onCreated: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/**
 * One button serves documents, members' albums and group albums, so the success of each is listed.
 */
const successes = [
  ActionTypes.DOCUMENT_NEW_SUCCESS,
  ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS,
  ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS,
];

/** Asks for the name of a new folder or album. A refused name is kept for the next time. */
export const CreateFolderButton = ({ place, label, placeholder, create, onCreated, style }: Props) => {
  const [isOpen, setIsOpen] = useState(false);
  const kept = useDraft<string>(place);
  const [name, setName] = useState(kept.draft ?? '');
  // A refused album is told of where the request is sent.
  const { send, ...sending } = useFormRequest(
    successes,
    [ActionTypes.DOCUMENT_NEW_FAIL],
    () => {
      setName('');
      onCreated();
    },
    { hasToast: true },
  );
  // An empty name is passed as undefined, so '' doesn't count as a draft.
  useFormDraft(kept, name || undefined, sending);
  const submit = () => {
    send(() => create(name));
    setIsOpen(false);
  };
  // Cancelling drops the name, whereas `onRequestClose` below only hides the prompt and keeps what
  // was typed.
  const cancel = () => {
    setName('');
    setIsOpen(false);
  };
  return (
    <>
      <AppButton
        isSecondary
        label={label}
        debounce={0}
        loading={sending.isSending}
        disabled={sending.isSending}
        onPress={() => setIsOpen(true)}
        style={style}
      />
      <PromptModal
        open={isOpen}
        title={label}
        hideModal={cancel}
        onOk={submit}
        modalProps={{ onRequestClose: () => setIsOpen(false) }}
      >
        <NativeModalTextInput
          autoFocus
          autoCapitalize="none"
          height={30}
          placeholder={placeholder}
          defaultValue={name}
          onChangeText={setName}
        />
      </PromptModal>
    </>
  );
};
