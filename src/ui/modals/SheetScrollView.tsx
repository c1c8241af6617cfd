import { createContext, use, useImperativeHandle, useRef, useState, type ComponentRef, type Ref } from 'react';
import { Keyboard, TextInput, type ScrollView as NativeScrollView, type ScrollViewProps } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import type { Pull } from './usePull';

export const PullContext = createContext<Pull | undefined>(undefined);

export type Scroller = ComponentRef<typeof NativeScrollView>;

// A browser would take the finger for itself.
const leavesPullsToSheet: object = { touchAction: 'pan-down' };

const BELOW_FIELD = 16;

/** Scrolls the field that is typed in above the lower edge, which the keyboard has moved up. */
const revealField = (scroller: Scroller | null, offset: number) => {
  const field = Keyboard.isVisible() ? TextInput.State.currentlyFocusedInput() : undefined;
  field?.measureInWindow((_x, fieldTop, _width, fieldHeight) =>
    scroller?.measureInWindow((_left, top, _w, height) => {
      const hidden = fieldTop + fieldHeight + BELOW_FIELD - (top + height);
      if (hidden > 0) scroller.scrollTo({ y: offset + hidden, animated: false });
    }),
  );
};

interface Props extends ScrollViewProps {
  ref?: Ref<Scroller>;
}

/** Scrolls in a sheet. At its top a further pull moves the sheet. Lists take it as `renderScrollComponent`. */
export const SheetScrollView = ({ ref, onScroll, onLayout, ...others }: Props) => {
  const pull = use(PullContext);
  const scroller = useRef<Scroller>(null);
  const offset = useRef(0);
  const [isScrolledAway, setIsScrolledAway] = useState(false);
  useImperativeHandle(ref, () => scroller.current!);
  return (
    <ScrollView
      bounces={isScrolledAway}
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      // With "handled", the finger that scrolls on an iPhone would also press the row on which it began.
      keyboardShouldPersistTaps="always"
      {...others}
      contentContainerStyle={[others.contentContainerStyle, !isScrolledAway && leavesPullsToSheet]}
      ref={scroller as Ref<any>}
      simultaneousWith={pull?.pan}
      onLayout={(event) => {
        revealField(scroller.current, offset.current);
        onLayout?.(event);
      }}
      onScroll={(event) => {
        const { y } = event.nativeEvent.contentOffset;
        offset.current = y;
        pull?.scrolled.set(y);
        setIsScrolledAway(y > 0);
        // The finger moves one thing at a time.
        if (pull && pull.pulled.get() > 0) scroller.current?.scrollTo({ y: 0, animated: false });
        onScroll?.(event);
      }}
    />
  );
};
