import { useEffect, useMemo, type ReactNode } from 'react';
import { DeviceEventEmitter, StyleSheet, View } from 'react-native';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Behind } from '@/ui/overlays/Behind';
import { activityActions } from '../../actions';
import { CLEAR_REACTIONS } from '../../reactionSignals';
import { getReactionSettings } from '../selectors';
import { createPicker, ReactionContext, ReactionState, usePicker } from './context';
import { ReactionPicker } from './ReactionPicker';

const never = () => false;

/** Alone it follows whether the picker is open, so that its children don't draw again. */
function BehindPicker({ children }: { children: ReactNode }) {
  const isOpen = usePicker(({ state }) => state !== ReactionState.HIDDEN);
  return <Behind isCovered={isOpen}>{children}</Behind>;
}

/** The app's one reaction picker, which lies over every screen. */
export function ReactionsProvider({ children }: { children: ReactNode }) {
  const { reactionEmotions } = useAppSelector(getReactionSettings);
  const { activityFavoriteRequest } = useActions(activityActions);
  const picker = useMemo(
    () =>
      createPicker(reactionEmotions, ({ id, component }, reaction) =>
        activityFavoriteRequest(id, 'reaction', true, reaction, component),
      ),
    [reactionEmotions, activityFavoriteRequest],
  );
  useEffect(() => {
    const subscription = DeviceEventEmitter.addListener(CLEAR_REACTIONS, picker.clearReactionState);
    return () => {
      subscription.remove();
      picker.clearReactionState();
    };
  }, [picker]);

  return (
    <ReactionContext value={picker}>
      {/* react-native-web never hands a touch from one button to the outermost responder while it is over another. */}
      <View style={styles.app} onStartShouldSetResponder={never}>
        {/* Around both the button and the bar: a slide begins on the one and goes on over the other. */}
        <View style={styles.app} {...picker.panResponder.panHandlers}>
          <BehindPicker>{children}</BehindPicker>
          <ReactionPicker reactionEmotions={reactionEmotions} />
        </View>
      </View>
    </ReactionContext>
  );
}

const styles = StyleSheet.create({ app: { flex: 1 } });
