/*
 * Shows the member's reaction to an item and lets them change it. The settings decide between two
 * modes: a plain like, or reactions with a picker. A tap sends a request to the store, whose
 * loading set blocks further taps until the answer is in. A long press measures the button and
 * hands its place and the item to the reaction context, which shows the picker.
 */
import { useRef, type ComponentRef } from 'react';
import { View, type GestureResponderEvent, type StyleProp, type ViewStyle } from 'react-native';
import { isColorDark } from '@/lib/colors';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isTabletOrIPad } from '@/ui/device';
import { findGlyph, Icon, ReactionIcon } from '@/ui/icons';
import { WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { activityActions } from '../../actions';
import { setReactionVisibility } from '../../reactionSignals';
import { ReactionState, useReactionContext, type ReactionItem } from '../picker/context';
import { getReactionSettings } from '../selectors';
import { buttonSizes, FooterButton, type ButtonSize } from './FooterButton';

interface Props {
  reactionItem: ReactionItem;
  tintColor: { active?: string; inactive?: string };
  /** White on dark, as over a photo. */
  lightMode?: boolean;
  size?: ButtonSize;
  showReactionIcon?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
}

/**
 * Stands outside the component so that useActions gets the same object on every render.
 */
const creators = { favorite: activityActions.activityFavoriteRequest };

/** A tap likes, reacts or takes that back; where the site has reactions, a long press opens their picker. */
export function ReactionButton(props: Props) {
  const { reactionItem, tintColor, lightMode, size = 'small', showReactionIcon = true } = props;
  const { id, component, isFavorite } = reactionItem;
  const { t } = useLook();
  const { isReactionsEnabled, reactionEmotions, reactionEmotionsMap, reactionButton } =
    useAppSelector(getReactionSettings);
  const loading = useAppSelector(({ activities }) => activities.favorite.loading.has(id));
  const { favorite } = useActions(creators);
  const { setReactionState, setUnFocused } = useReactionContext();
  const wrapper = useRef<ComponentRef<typeof View>>(null);

  // Undefined when the member hasn't reacted, or when the reaction they chose is no longer in the
  // map. The button then looks and acts as if there were none.
  const currentReaction = isReactionsEnabled ? reactionEmotionsMap.get(reactionItem.reactions) : undefined;
  const initialReaction = isReactionsEnabled ? reactionEmotions[0] : undefined;

  // The order matters: an existing reaction is taken back before a new one is considered. Without
  // one, the first of the site's reactions is given. If the site has none to offer, or reactions
  // are off, the tap switches the plain like.
  function press() {
    if (loading) return;
    if (currentReaction) favorite(id, 'unreaction', true, currentReaction.id, component);
    else if (initialReaction) favorite(id, 'reaction', true, initialReaction.id, component);
    else favorite(id, isFavorite ? 'unfavorite' : 'favorite');
  }

  // Measuring answers later, through the callback, so the lists are told only once the position is
  // known. On a tablet the picker follows the finger: a press at 500 on a button 400 wide gives
  // 500 - 100 = 400. On a phone it stays near the edge: a button at 30 gives 20 + 10 = 30.
  function openPicker({ nativeEvent: { pageX } }: GestureResponderEvent) {
    wrapper.current?.measureInWindow((x, y, width) => {
      setReactionVisibility(true);
      const position = { x: isTabletOrIPad() ? pageX - width / 4 : 20 + x / 3, y };
      setReactionState(position, reactionItem, ReactionState.SHOWEN, lightMode);
    });
  }

  // Only for plain likes; with reactions on, the current reaction sets the colour and the selected
  // state.
  const isLiked = !isReactionsEnabled && Boolean(isFavorite);
  const color = currentReaction?.text_color ?? (isLiked ? tintColor.active : tintColor.inactive);
  const side = buttonSizes[size].icon;
  // The site's own glyph is used only with reactions on and if the icon font has it; otherwise it
  // is the thumb.
  const glyph = (isReactionsEnabled && findGlyph(reactionButton?.icon)) || 'thumbs-up';
  const icon = currentReaction ? (
    <ReactionIcon icon={currentReaction} style={{ width: side, height: side }} />
  ) : (
    <Icon fontIconName={glyph} weight={400} size={side} tintColor={color} />
  );
  // The wrapper must not be collapsed: Android could otherwise drop the plain View from the native
  // tree, and there would be nothing to measure.
  return (
    <View ref={wrapper} collapsable={false} style={props.containerStyle}>
      <FooterButton
        size={size}
        icon={showReactionIcon && icon}
        label={isReactionsEnabled ? (currentReaction?.icon_text ?? reactionButton?.text) : t('activities:like')}
        color={lightMode && isColorDark(color) ? WHITE_COLOR : color}
        aria-selected={isLiked || Boolean(currentReaction)}
        hitSlop={showReactionIcon ? 0 : 8}
        style={props.buttonStyle}
        onPress={press}
        {...(isReactionsEnabled && { delayLongPress: 300, onLongPress: openPicker, onPressOut: setUnFocused })}
      />
    </View>
  );
}
