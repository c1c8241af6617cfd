import { useEffect, useEffectEvent, useRef, type ComponentType } from 'react';
import { onBackPress } from '@/platform/backButton';

/**
 * Lets a screen answer Android's back button. The handler gets what the screen offers through its reference, and its
 * props; it says whether it dealt with the press.
 */
export const addBackHandling = <Props extends object>(
  Screen: ComponentType<Props>,
  handler: (instance: unknown, props: Props) => boolean = () => true,
) => {
  const WithBackHandling = (props: Props) => {
    const instance = useRef(null);
    const answer = useEffectEvent(() => handler(instance.current, props));
    useEffect(() => onBackPress(() => answer()), []);
    return <Screen {...props} ref={instance} />;
  };
  return WithBackHandling;
};
