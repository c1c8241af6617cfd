/*
 * Wraps an app component in a provider through which its descendants can show a short notice.
 * `showToast` stores the text in the wrapper's state and then presents the one TimedNotice drawn
 * beside the app, so a new text replaces the one before.
 */
import { createContext, memo, useMemo, useRef, useState, type ComponentType } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { TimedNotice, type TimedNoticeHandle } from '../overlays/TimedNotice';

interface ToastControls {
  showToast: (text: string) => void;
  setContainerStyle?: (style: StyleProp<ViewStyle>) => void;
  setTextStyle?: (style: StyleProp<TextStyle>) => void;
}

/** Lets a screen show a text of its own for a moment. */
export const ToastContext = createContext<ToastControls>({ showToast: () => {} });

export const withToastContext = <Props extends object>(Component: ComponentType<Props>) => {
  // The app itself doesn't draw again for a notice.
  const App = memo(Component) as unknown as ComponentType<Props>;

  const WithToastContext = (props: Props) => {
    const [title, setTitle] = useState('');
    const [containerStyle, setContainerStyle] = useState<StyleProp<ViewStyle>>();
    const [textStyle, setTextStyle] = useState<StyleProp<TextStyle>>();
    const notice = useRef<TimedNoticeHandle>(null);

    // Built once: the state setters and the ref keep their identity, so nothing here goes stale. A
    // new object on each draw would make the context's readers draw again with every notice.
    const controls = useMemo<ToastControls>(
      () => ({
        showToast: (text) => {
          setTitle(text);
          notice.current?.present();
        },
        setContainerStyle,
        setTextStyle,
      }),
      [],
    );
    return (
      <ToastContext value={controls}>
        <App {...props} />
        <TimedNotice ref={notice} title={title} style={containerStyle} textStyle={textStyle} />
      </ToastContext>
    );
  };
  return WithToastContext;
};
