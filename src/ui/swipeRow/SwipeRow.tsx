import { Children, createContext, use, useState, type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import ReanimatedSwipeable from 'react-native-gesture-handler/ReanimatedSwipeable';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { isRtl } from '@/platform/layoutDirection';
import { libraryDirection } from '@/platform/layoutDirection/libraries';
import { Icon, type GlyphName } from '../icons';
import { useTheme } from '../theme';
import type { SwipeControls } from './useSwipeRow';

/** From 0, closed, to 1, open. */
export type SwipeProgress = SharedValue<number>;

/** Whether the actions are in view. Custom code may draw them in a row of its own, where screen readers find them. */
const OpenContext = createContext(true);

interface Props extends SwipeControls {
  renderRightActions: (progress: SwipeProgress) => ReactNode;
  /** Needs a background of its own, to cover the actions. */
  children: ReactNode;
}

/** A row of a list that is swiped aside to show its actions. */
export const SwipeRow = ({
  swipeRef,
  collapseExpandedItem,
  actionsExpandedCallback,
  thisRowCollapsed,
  setIsMoving,
  renderRightActions,
  children,
}: Props) => {
  const [isOpen, setOpen] = useState(false);
  return (
    <OpenContext value={isOpen}>
      <ReanimatedSwipeable
        ref={swipeRef}
        friction={2}
        overshootRight={false}
        rightThreshold={40}
        renderRightActions={renderRightActions}
        containerStyle={{ direction: libraryDirection }}
        childrenContainerStyle={{ direction: isRtl() ? 'rtl' : 'ltr' }}
        onSwipeableOpenStartDrag={() => {
          setIsMoving(true);
          collapseExpandedItem();
        }}
        onSwipeableWillOpen={() => {
          setOpen(true);
          actionsExpandedCallback();
        }}
        onSwipeableWillClose={() => {
          setOpen(false);
          thisRowCollapsed();
        }}
        onSwipeableOpen={() => setIsMoving(false)}
        onSwipeableClose={() => setIsMoving(false)}
      >
        {children}
      </ReanimatedSwipeable>
    </OpenContext>
  );
};

interface SlideProps {
  progress: SwipeProgress;
  from: number;
  children: ReactNode;
}

const Slide = ({ progress, from, children }: SlideProps) => {
  const motion = useAnimatedStyle(() => ({ transform: [{ translateX: from * (1 - progress.get()) }] }));
  return <Animated.View style={[styles.action, motion]}>{children}</Animated.View>;
};

/** The buttons behind a row, equally wide. Each slides in from the right; screen readers skip them while covered. */
export const SwipeActions = ({ progress, children }: Omit<SlideProps, 'from'>) => {
  const width = Math.min(useWindowDimensions().width / 2.4, 160);
  const buttons = Children.toArray(children);
  return (
    <View aria-hidden={!use(OpenContext)} collapsable={false} style={[styles.actions, { width }]}>
      {buttons.map((button, at) => (
        <Slide key={at} progress={progress} from={width * (1 - at / buttons.length)}>
          {button}
        </Slide>
      ))}
    </View>
  );
};

interface FaceProps {
  icon: GlyphName;
  label: string;
  /** On the link colour; any other stands on the border colour. */
  isMain?: boolean;
}

/** What a button behind a row looks like. Its touchable takes `swipeButtonStyle`. */
export const SwipeActionFace = ({ icon, label, isMain = false }: FaceProps) => {
  const { global, colors } = useTheme();
  const color = isMain ? colors.bodyFrontBg : colors.textColor;
  return (
    <View style={[styles.face, { backgroundColor: isMain ? colors.linkColor : colors.borderColor }]}>
      <Icon fontIconName={icon} size={22} tintColor={color} />
      <Text numberOfLines={1} style={[global.itemMeta, { color }]}>
        {label}
      </Text>
    </View>
  );
};

const styles = StyleSheet.create({
  actions: { flexDirection: libraryDirection === 'rtl' ? 'row-reverse' : 'row' },
  action: { flex: 1 },
  face: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', gap: 4 },
  button: { flex: 1, alignSelf: 'stretch', width: '100%' },
});

export const swipeButtonStyle = styles.button;
