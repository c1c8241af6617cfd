/*
 * A dialog that is opened through its ref: `setModalVisible` hands in a link, and `onDone` or
 * `onCancel` gives the outcome. State holds only what the fields start with, while typing goes
 * straight into a ref that `confirm` reads. Either button closes the dialog first and then calls
 * back; `onClosed` follows once it has gone.
 */
import { useEffect, useImperativeHandle, useRef, useState, type ComponentRef, type Ref } from 'react';
import { useWindowDimensions, type TextInput } from 'react-native';
import { select } from '@/platform/os';
import { useLook, type Look } from '@/ui/theme/look';
import { NativeModalTextInput, PromptModal } from '@/ui/widgets';
import type { Range } from './protocol';

export interface Link {
  title: string;
  url: string;
  /**
   * Handed back as it was given; the dialog doesn't read it.
   */
  rangeText: Range;
}

export interface InsertLinkHandle {
  setModalVisible(isVisible: boolean, title?: string, url?: string, range?: Range): void;
}

interface Props extends Look {
  ref?: Ref<InsertLinkHandle>;
  color?: string;
  placeholderColor?: string;
  onDone: (link: Link) => void;
  onCancel: () => void;
  /** It has disappeared. */
  onClosed?: () => void;
}

const FOCUS_DELAY = select({ android: 500, ios: 200 });

const absolute = (url: string) => (url && !url.startsWith('http') ? `http://${url}` : url);

/** Asks for a link's title and address. */
export function InsertLink({
  ref,
  color = '#000',
  placeholderColor = '#666',
  onDone,
  onCancel,
  onClosed,
  ...look
}: Props) {
  const { t } = useLook(look);
  const { height } = useWindowDimensions();
  const [open, setOpen] = useState(false);
  // The dialog is drawn through a portal, a moment after this component, so its fields keep their own text.
  const [given, setGiven] = useState({ title: '', url: '', opening: 0 });
  // Changes with each key without a redraw, which the fields don't need as they keep their own
  // text.
  const link = useRef<Link>({ title: '', url: '', rangeText: { index: 0, length: 0 } });
  const titleField = useRef<ComponentRef<typeof TextInput>>(null);
  const urlField = useRef<ComponentRef<typeof TextInput>>(null);

  // Without a dependency list the handle is renewed with each render. A fixed one would go on
  // counting from the first `given.opening`.
  useImperativeHandle(ref, () => ({
    // A call without a range keeps the last one, whereas title and address are emptied.
    setModalVisible(isVisible, title = '', url = '', rangeText = link.current.rangeText) {
      link.current = { title, url, rangeText };
      // The count is part of both fields' keys. A new number mounts them afresh, and only then
      // does `defaultValue` apply: without it, a second opening could show the text typed in the
      // first.
      setGiven({ title, url, opening: given.opening + 1 });
      setOpen(isVisible);
    },
  }));
  useEffect(() => {
    if (!open) return undefined;
    // Somebody quick may be typing the address already.
    const timer = setTimeout(() => !urlField.current?.isFocused() && titleField.current?.focus(), FOCUS_DELAY);
    // A dialog that closes within the delay no longer pulls the focus to its title.
    return () => clearTimeout(timer);
  }, [open]);

  const confirm = () => {
    setOpen(false);
    onDone({ ...link.current, url: absolute(link.current.url.trim()) });
  };
  const cancel = () => {
    setOpen(false);
    onCancel();
  };

  const field = { height: 30, autoCapitalize: 'none', placeholderTextColor: placeholderColor } as const;
  return (
    <PromptModal
      {...look}
      open={open}
      title={t('common:insertLink')}
      modalHeight={190}
      popupStyle={{ maxHeight: height - 20 }}
      modalProps={{ onClosed: () => !open && onClosed?.() }}
      onOk={confirm}
      hideModal={cancel}
    >
      <NativeModalTextInput
        key={`title${given.opening}`}
        {...field}
        ref={titleField}
        placeholder={t('common:enterTitle')}
        defaultValue={given.title}
        onChangeText={(title) => (link.current.title = title)}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => urlField.current?.focus()}
        style={{ color, paddingVertical: 0 }}
      />
      <NativeModalTextInput
        key={`url${given.opening}`}
        {...field}
        ref={urlField}
        placeholder={t('common:enterUrl')}
        defaultValue={given.url}
        onChangeText={(url) => (link.current.url = url)}
        inputMode="url"
        autoCorrect={false}
        onSubmitEditing={confirm}
        style={{ color, paddingVertical: 0 }}
      />
    </PromptModal>
  );
}
