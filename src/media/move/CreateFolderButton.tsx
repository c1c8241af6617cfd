import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { ActionTypes } from '@/store/actionTypes';
import { useRequest } from '@/store/react/useRequest';
import { AppButton } from '@/ui/buttons';
import { NativeModalTextInput, PromptModal } from '@/ui/widgets';

interface Props {
  label: string;
  placeholder: string;
  /** Sends the request. */
  create: (title: string) => unknown;
  onCreated: () => unknown;
  style?: StyleProp<ViewStyle>;
}

const successes = [
  ActionTypes.DOCUMENT_NEW_SUCCESS,
  ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS,
  ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS,
];

/** Asks for the name of a new folder or album. A cancelled or refused name is kept for the next time. */
export const CreateFolderButton = ({ label, placeholder, create, onCreated, style }: Props) => {
  const [isOpen, setIsOpen] = useState(false);
  const [name, setName] = useState('');
  const { send, isSending } = useRequest(successes, [], {
    onSuccess: () => {
      setName('');
      onCreated();
    },
  });
  const submit = () => {
    send(() => create(name));
    setIsOpen(false);
  };
  return (
    <>
      <AppButton
        isSecondary
        label={label}
        debounce={0}
        loading={isSending}
        disabled={isSending}
        onPress={() => setIsOpen(true)}
        style={style}
      />
      <PromptModal open={isOpen} title={label} hideModal={() => setIsOpen(false)} onOk={submit}>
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
