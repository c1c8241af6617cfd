/*
 * Lets a member pick whom a new message is for: chosen people stand as tags in a strip, a text
 * field follows them, and suggestions may show below. The chosen people, the search text and the
 * suggestions all come in through `recipients`; the picker itself only remembers which tag is
 * selected. Typed text goes out to `recipients.search`, a tapped suggestion to
 * `recipients.choose`, and Backspace either selects a tag or removes the selected one.
 */
import { useEffect, useRef, useState, type ComponentRef, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { titleTrim } from '@/lib/text';
import { IconButton } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { ChosenRecipient } from '../types';
import { SuggestionList } from './SuggestionList';
import type { Recipients } from './useRecipients';

/** The line above a new message that says whom it is for. It grows to a few lines, and scrolls from there. */
export function RecipientStrip({
  hasLabel = true,
  button,
  children,
}: {
  hasLabel?: boolean;
  /**
   * Stands beside the scroller and not in it, so it stays in view however far the tags scroll.
   */
  button?: ReactNode;
  children: ReactNode;
}) {
  const { t, global, colors } = useLook();
  // Each change of the content's size scrolls to the end through this ref. Without that, the text
  // field, which comes last, would slip out of sight once the tags wrap beyond the scroller's
  // maximum height of 80.
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  return (
    <View style={[global.bottomBorder, styles.strip]}>
      <ScrollView
        ref={scroller}
        keyboardShouldPersistTaps="always"
        onContentSizeChange={() => scroller.current?.scrollToEnd()}
        style={styles.scroller}
        contentContainerStyle={styles.tags}
      >
        {hasLabel && <Text style={[global.text, { color: colors.descTextColor }]}>{t('messages:sendToLabel')}</Text>}
        {children}
      </ScrollView>
      {button}
    </View>
  );
}

interface TagProps {
  person: ChosenRecipient;
  hasComma: boolean;
  isSelected?: boolean;
  /**
   * Without a handler the tag is disabled and merely shows the name.
   */
  onPress?: () => void;
}

export function RecipientTag({ person, hasComma, isSelected = false, onPress }: TagProps) {
  const { global, colors } = useLook();
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={isSelected}
      disabled={!onPress}
      hitSlop={6}
      onPress={onPress}
      style={[styles.tag, isSelected && { backgroundColor: colors.linkColor }]}
    >
      <Text numberOfLines={1} style={[global.text, { color: isSelected ? colors.bodyFrontBg : colors.linkColor }]}>
        {titleTrim(person.text)}
        {hasComma && ','}
      </Text>
    </Pressable>
  );
}

interface Props {
  recipients: Recipients;
  focusOnCreate?: boolean;
  showsSuggestions: boolean;
}

export function RecipientPicker({ recipients, focusOnCreate, showsSuggestions }: Props) {
  const { t, global, colors } = useLook();
  const { chosen, text } = recipients;
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  // The field keeps the focus, and with it the keyboard, while a tag is selected.
  const [selected, setSelected] = useState<ChosenRecipient>();

  useEffect(() => {
    if (!focusOnCreate) return undefined;
    // The focus waits 50 ms after mounting, and the cleanup drops it if the picker goes away
    // sooner.
    const timer = setTimeout(() => field.current?.focus(), 50);
    return () => clearTimeout(timer);
  }, [focusOnCreate]);

  // Removing a tag by key takes two presses. With no text and [Ann, Bob] chosen, the first press
  // selects Bob, and the second removes him and clears the selection. With nobody chosen, `at(-1)`
  // is undefined and nothing gets selected. The key event comes before `onChangeText`, so `text`
  // still holds the character about to be deleted, and deleting the last character doesn't select
  // a tag as well.
  const onBackspace = () => {
    // `remove` compares by reference, so `selected` has to be the very object that stands in
    // `chosen`, not a copy.
    if (selected) recipients.remove(selected);
    setSelected(selected || text ? undefined : chosen.at(-1));
  };

  // Builds a press handler and does not run anything itself. The field is focused first because
  // Backspace reaches a selected tag only through the field's key events.
  const focusFor = (then: () => void) => () => {
    field.current?.focus();
    then();
  };

  const addButton = (
    <IconButton
      aria-label={t('messages:addRecipient')}
      fontIconName="plus"
      size={24}
      hitSlop={8}
      tintColor={colors.linkColor}
      pressHandler={focusFor(recipients.addMore)}
    />
  );

  return (
    <>
      <RecipientStrip button={chosen.length > 0 && addButton}>
        {chosen.map((person) => (
          <RecipientTag
            key={person.id}
            person={person}
            hasComma={text !== '' || person !== chosen.at(-1)}
            isSelected={person === selected}
            onPress={focusFor(() => setSelected(person))}
          />
        ))}
        <TextInput
          ref={field}
          aria-label={t('common:recipient_plural')}
          autoCorrect={false}
          value={text}
          onChangeText={(next) => {
            // Typing gives up the selected tag, so that the next Backspace is about the text
            // again.
            setSelected(undefined);
            recipients.search(next);
          }}
          onKeyPress={({ nativeEvent }) => nativeEvent.key === 'Backspace' && onBackspace()}
          onBlur={() => setSelected(undefined)}
          style={[global.text, styles.field]}
        />
      </RecipientStrip>
      {showsSuggestions && (
        <SuggestionList
          suggestions={recipients.suggestions}
          isLoading={recipients.isLoading}
          onChoose={recipients.choose}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: GUTTER },
  scroller: { maxHeight: 80 },
  tags: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    minHeight: 48,
    paddingVertical: 8,
  },
  tag: { maxWidth: '100%', paddingHorizontal: 3, paddingVertical: 2, borderRadius: 4 },
  field: {
    flexGrow: 1,
    flexBasis: 60,
    minWidth: 60,
    minHeight: 30,
    paddingVertical: 0,
    paddingHorizontal: 3,
  },
});
