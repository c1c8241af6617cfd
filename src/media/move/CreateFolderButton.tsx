import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { AppButton } from '@/ui/buttons';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { NativeModalTextInput, PromptModal } from '@/ui/widgets';

interface Props {
  label: string;
  placeholder: string;
  onCreate: (title: string) => unknown;
  createSuccess: unknown;
  style?: StyleProp<ViewStyle>;
}

/** Asks for the name of a new folder or album. A cancelled or refused name is kept for the next time. */
export const CreateFolderButton = ({ label, placeholder, onCreate, createSuccess, style }: Props) => {
  const [isOpen, setIsOpen] = useState(false);
  const [name, setName] = useState('');
  useWhenSet(createSuccess, () => setName(''));
  const create = () => {
    onCreate(name);
    setIsOpen(false);
  };
  return (
    <>
      <AppButton isSecondary label={label} debounce={0} onPress={() => setIsOpen(true)} style={style} />
      <PromptModal open={isOpen} title={label} hideModal={() => setIsOpen(false)} onOk={create}>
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
