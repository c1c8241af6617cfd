/*
 * A text field that turns typed text into chips. Only the unfinished text is state here; the tags
 * belong to the owner, and each addition or removal hands onChange a whole new array without
 * touching the old one. A separator or the end of editing runs parse, while a press on a chip or
 * Backspace in an empty field removes a tag.
 */
import { useRef, useState, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import type { StyleProp, TextInputInstance, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import { shadeColor } from '@/lib/colors';
import { Icon } from '@/ui/icons';
import { passedByReaders } from '@/ui/react/passedByReaders';
import { textRTLStyleFix } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';

export const DEFAULT_SEPARATORS = [',', ';', '\n'];
/**
 * A replacement needs the g flag too: without it, match returns the capture groups next to the
 * match, and they would become tags as well.
 */
export const DEFAULT_TAG_REGEX = /(.+)/gi;
export const DEFAULT_TAG_TEXT_COLOR = '#272C44';

interface Props<Tag> extends Omit<Look, 't'> {
  value: readonly Tag[];
  /** New tags are texts, also among records. */
  onChange: (tags: (Tag | string)[]) => void;
  /** Hears what is typed for as long as it is no tag. */
  onTyping?: (text: string) => void;
  /** Each match in the typed text becomes a tag. */
  regex?: RegExp;
  /**
   * Single characters, because only the last character typed is compared with them.
   */
  separators?: readonly string[];
  parseOnBlur?: boolean;
  /** Of tags that are records: the field that a chip shows. */
  labelKey?: string;
  tagTextColor?: string;
  inputColor?: string;
  inputProps?: TextInputProps;
  renderIcon?: () => ReactNode;
  tagContainerStyle?: StyleProp<ViewStyle>;
  tagTextStyle?: StyleProp<TextStyle>;
}

/** Turns what is typed into chips. Its owner holds the tags. */
export function TagInput<Tag extends string | Record<string, unknown>>(props: Props<Tag>) {
  const { value, onChange, regex = DEFAULT_TAG_REGEX, separators = DEFAULT_SEPARATORS, labelKey = '' } = props;
  const { tagTextColor = DEFAULT_TAG_TEXT_COLOR, inputColor = DEFAULT_TAG_TEXT_COLOR } = props;
  const { global, colors } = useLook(props);
  const input = useRef<TextInputInstance>(null);
  const [text, setText] = useState('');

  // Reads the text from before the latest keystroke, so the separator never ends up in a tag:
  // after "leeks" a comma yields "leeks". The Set drops equal strings but compares records by
  // reference. The result tells the caller whether anything was found.
  const parse = () => {
    const found = text.match(regex);
    if (!found) return false;
    setText('');
    onChange([...new Set([...value, ...found])]);
    return true;
  };
  // When a separator completes a tag, the typed string is discarded and onTyping is not called. If
  // there was nothing to parse, the separator is kept as ordinary text.
  const type = (typed: string) => {
    if (separators.includes(typed.slice(-1)) && parse()) return;
    setText(typed);
    props.onTyping?.(typed);
  };

  // Removal goes by position and not by label, so of two chips with the same label only the
  // pressed one disappears. The index is the tag's place in value, although the chips are shown in
  // reverse.
  const renderChip = (tag: Tag, index: number) => {
    const label = typeof tag === 'string' ? tag : String(tag[labelKey]);
    return (
      <Pressable
        key={index}
        role="button"
        aria-label={label}
        hitSlop={8}
        onPress={() => onChange(value.filter((_, at) => at !== index))}
        style={[styles.chip, { backgroundColor: shadeColor(colors.textColor, 0.5) }, props.tagContainerStyle]}
      >
        <Text style={[global.topicTagText, { color: tagTextColor }, props.tagTextStyle]}>{label}</Text>
        <View style={styles.remove}>
          <Icon fontIconName="times" weight={400} size={12} tintColor="#fff" />
        </View>
      </Pressable>
    );
  };

  // A press beside the text focuses the field. inputProps come last and replace any default,
  // including handlers: an onEndEditing passed there stops parsing at that point. Backspace looks
  // at the text from before the key, so deleting the last letter does not also remove a chip. Taps
  // persist in the chip list, so a chip reacts to the first press while the keyboard is open.
  return (
    <Pressable {...passedByReaders} onPress={() => input.current?.focus()}>
      <View style={global.row}>
        {props.renderIcon?.()}
        <TextInput
          ref={input}
          autoCapitalize="none"
          autoCorrect={false}
          placeholder="Start typing"
          returnKeyType="done"
          value={text}
          onChangeText={type}
          onKeyPress={({ nativeEvent }) => nativeEvent.key === 'Backspace' && !text && onChange(value.slice(0, -1))}
          onEndEditing={parse}
          onBlur={props.parseOnBlur ? parse : undefined}
          style={[global.itemText, styles.input, textRTLStyleFix(), { color: inputColor }]}
          {...props.inputProps}
        />
      </View>
      {value.length > 0 && (
        <ScrollView
          horizontal
          keyboardShouldPersistTaps="always"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.chips}
        >
          {value.map(renderChip).reverse()}
        </ScrollView>
      )}
    </Pressable>
  );
}

/**
 * The radii are half the heights, 14 of 28 and 8 of 16, which gives round ends and a round remove
 * mark; change them together.
 */
const styles = StyleSheet.create({
  input: { flex: 1, minWidth: 0, minHeight: 44, padding: 0 },
  chips: { gap: 6, paddingBottom: 10 },
  chip: {
    minHeight: 28,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingStart: 12,
    paddingEnd: 6,
    borderRadius: 14,
  },
  remove: {
    width: 16,
    height: 16,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.35)',
  },
});
