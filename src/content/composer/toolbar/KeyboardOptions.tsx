/*
 * Draws the composer's toolbar as two layers in one place: a scrolling row of buttons, and over it
 * a row of formats that slides up and fades in. One flag decides which layer is seen, which takes
 * touches and which is hidden from screen readers, so the two stay opposite. The flag comes from a
 * small hook that combines the member's own toggling with what the props force, and that tells the
 * parent about toggles.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { DEVICE_WIDTH } from '@/ui/theme';
import type { InputRef } from '../../editor/inputRef';
import { BAR_PADDING, RICH_TOOLBAR_HEIGHT } from '../sizes';
import { ButtonRow, type ButtonRowProps } from './ButtonRow';
import { FormattingRow } from './FormattingRow';

export interface KeyboardOptionsProps extends ButtonRowProps {
  textInputRef?: InputRef;
  /** The row of formats is always open. */
  persistRichTextToolbar?: boolean;
  onToggleRichTextToolbar?: (isOpen: boolean) => void;
  richTextToolbarStyle?: StyleProp<ViewStyle>;
  /** How far down the open row of formats is moved, and how it is moved after that. */
  richTextToolbarExtraOffset?: number;
  richTextToolbarTransform?: { translateX: number };
  richTextIconsColor?: string;
  backgroundColor?: string;
  disableHorizontalScroll?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  parentScrollViewStyle?: StyleProp<ViewStyle>;
}

const CLOSED_OFFSET = 80;

function useIsFormattingOpen(props: KeyboardOptionsProps) {
  // Holds just what was toggled here. A row held open by `persistRichTextToolbar` leaves this
  // false, so the parent is told nothing about it.
  const [isOpen, setOpen] = useState(false);
  // Setting state while rendering makes React render again before it shows anything, so no frame
  // has an open row that is disabled. The row also stays closed when it is enabled again later.
  if (isOpen && !props.isRichTextToolbarEnabled) setOpen(false);

  // As an effect event this calls the newest callback, and a parent that passes a new function on
  // each render doesn't run the effect again.
  const tell = useEffectEvent(() => props.onToggleRichTextToolbar?.(isOpen));
  // Starts equal to the state, so mounting reports nothing; after that only a real change from the
  // last reported value does.
  const told = useRef(isOpen);
  useEffect(() => {
    if (told.current !== isOpen) tell();
    told.current = isOpen;
  }, [isOpen]);
  // Without `richTextEnabled` the row counts as closed whatever else is set, because then it isn't
  // rendered at all.
  return [Boolean(props.richTextEnabled && (props.persistRichTextToolbar || isOpen)), setOpen] as const;
}

/** The composer's toolbar: the buttons for attachments, with the row of formats sliding in over them. */
export function KeyboardOptions(props: KeyboardOptionsProps) {
  const { richTextEnabled, isRichTextToolbarEnabled, richTextToolbarExtraOffset = 0, richTextToolbarTransform } = props;
  const [isOpen, setOpen] = useIsFormattingOpen(props);

  // An open row rests at the given offset without its fraction, so 12.7 becomes 12; a closed one
  // waits 80 further down.
  const translateY = isOpen ? Math.trunc(richTextToolbarExtraOffset) : CLOSED_OFFSET;
  const translateX = richTextToolbarTransform?.translateX ?? 0;
  // Opacity and the vertical move are timed, while `translateX` applies at once. It stands after
  // `translateY` in the list.
  const sliding = useAnimatedStyle(
    () => ({
      opacity: withTiming(isOpen ? 1 : 0),
      transform: [{ translateY: withTiming(translateY) }, { translateX }],
    }),
    [isOpen, translateX, translateY],
  );

  return (
    <View style={[styles.toolbar, Boolean(richTextEnabled) && styles.withFormats, props.containerStyle]}>
      <ScrollView
        horizontal
        scrollEnabled={!props.disableHorizontalScroll}
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        style={[isOpen && styles.covered, props.parentScrollViewStyle]}
        contentContainerStyle={styles.buttons}
      >
        <View aria-hidden={isOpen} style={styles.row}>
          <ButtonRow {...props} onToggleFormats={() => setOpen(!isOpen)} />
        </View>
      </ScrollView>
      {Boolean(richTextEnabled) && (
        <View pointerEvents="box-none" style={[styles.formats, !isOpen && styles.closed]}>
          <Animated.View
            aria-hidden={!isOpen}
            pointerEvents={isOpen ? 'auto' : 'none'}
            style={[props.richTextToolbarStyle, sliding]}
          >
            <FormattingRow
              textInputRef={props.textInputRef}
              visible={isRichTextToolbarEnabled}
              onClose={isRichTextToolbarEnabled && !props.persistRichTextToolbar ? () => setOpen(false) : undefined}
              iconColor={props.richTextIconsColor}
              backgroundColor={props.backgroundColor}
            />
          </Animated.View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  toolbar: { justifyContent: 'center' },
  // The row of formats is as wide as the screen, so it covers what stands beside the toolbar.
  withFormats: { height: RICH_TOOLBAR_HEIGHT, zIndex: 1 },
  buttons: { flexGrow: 1, alignItems: 'center' },
  row: { flexGrow: 1, flexDirection: 'row', alignItems: 'center' },
  covered: { opacity: 0 },
  formats: { position: 'absolute', bottom: 0, start: -BAR_PADDING, width: DEVICE_WIDTH },
  // The closed row waits below the screen, where a browser could scroll to it.
  closed: { overflow: 'hidden' },
});
