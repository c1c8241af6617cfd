/*
 * Draws the top bar of a composer that fills the screen. `Header` places the cancel button and the
 * title itself and hands all of its props on to `PostButton`, which adds two facts of its own: the
 * network state from the store and whether the editor's context reports text. A press on either
 * form of the post button passes the connection check before it reaches `handleSubmit`. Nothing is
 * kept in state, so busy and disabled looks follow directly from the props, the store and the
 * editor.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { isColorDark } from '@/lib/colors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { Icon } from '@/ui/icons';
import { isMainNavigator } from '@/ui/tabBar';
import { DEVICE_WIDTH } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useRichTextIsActive } from '../editor/context';

export interface HeaderProps {
  navigation: { goBack: () => void };
  route?: { params?: object };
  title?: string;
  cancelLabel?: string;
  postLabel?: string;
  showBackArrow?: boolean;
  /** "secondary" is a filled button, which is never disabled. */
  rightButtonType?: 'secondary';
  handleSubmit: () => void;
  submitLoading?: boolean;
  /** What still uploads would be left behind. */
  isUploading?: boolean;
  isEditComment?: boolean;
  isUpdated?: boolean;
  /** Whether there is something to post even without text. */
  isFormValid?: boolean;
  headerRightOptions?: () => ReactNode;
  /** Keeps the buttons at their full width, with the title between them instead of in the middle. */
  hasWideButtons?: boolean;
}

function PostButton(props: HeaderProps) {
  const { postLabel = '', submitLoading, isFormValid = true } = props;
  const { global, colors } = useLook();
  const online = useAppSelector(({ network }) => network.online);
  const hasText = useRichTextIsActive();
  // The connection is checked at the press as well, because the filled button has no disabled
  // state. Offline, its press does nothing.
  const submit = () => online && props.handleSubmit();

  // This return comes after the hooks, so their order stays the same if the type changes between
  // renders. The filled form leaves out `headerRightOptions` and ignores the upload, edit and form
  // conditions below.
  if (props.rightButtonType === 'secondary') {
    return (
      <Pressable role="button" hitSlop={8} onPress={submit} style={[global.headerRightButton, styles.row]}>
        <Text style={global.headerRightButtonText}>{postLabel}</Text>
        {submitLoading && <ActivityIndicator color={colors.headerBg} />}
      </Pressable>
    );
  }
  // Only an edit can count as unchanged. A new comment passes even when `isUpdated` isn't given.
  const isUnchanged = props.isEditComment && !props.isUpdated;
  // Text matters only to callers that pass `isFormValid` as false, since it defaults to true:
  // false with text enables the button, false without text disables it.
  const isDisabled = !online || props.isUploading || isUnchanged || (!isFormValid && !hasText);
  const disabledColor = isColorDark(colors.headerBg) ? colors.searchPlaceholderLightColor : colors.greyColor;
  return (
    <View style={styles.row}>
      {props.headerRightOptions?.()}
      <HeaderTextButton
        label={postLabel}
        isBusy={submitLoading}
        disabled={isDisabled}
        onPress={submit}
        textStyle={isDisabled && { color: disabledColor }}
      />
    </View>
  );
}

/** Of a composer that fills the screen: cancel, title and post. */
export function Header(props: HeaderProps) {
  const { navigation, route, title, cancelLabel = '', showBackArrow, hasWideButtons } = props;
  const { global, colors } = useLook();
  // Where `isMainNavigator` accepts the route, this button is left out and the left side stays
  // empty.
  const cancel = (
    <HeaderTextButton
      isFirst
      label={cancelLabel}
      onPress={() => navigation.goBack()}
      style={[styles.cancel, showBackArrow && styles.withArrow]}
    >
      {showBackArrow && <Icon fontIconName="angle-left" weight={400} tintColor={colors.headerIconColor} />}
    </HeaderTextButton>
  );
  return (
    <FakeHeader
      global={global}
      style={[global.header, global.headerBorder]}
      headerLeft={isMainNavigator(route) ? null : cancel}
      titleStyle={[styles.title, hasWideButtons && styles.shrinking]}
      headerLeftStyle={hasWideButtons && styles.wide}
      headerRightStyle={hasWideButtons && styles.wide}
      headerTitle={
        // An empty heading would be where a screen reader begins.
        Boolean(title) && (
          <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
            {title}
          </Text>
        )
      }
      headerRight={<PostButton {...props} />}
    />
  );
}

/**
 * The title gets at most 0.45 of the device's width, so 180 of 400. With wide buttons, each side
 * starts at the width of its content and may grow but not shrink, so a long title is what gives
 * way.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { maxWidth: 0.45 * DEVICE_WIDTH },
  cancel: { maxWidth: '100%' },
  withArrow: { paddingStart: 0 },
  shrinking: { flexShrink: 1 },
  wide: { flex: 0, flexGrow: 1, flexShrink: 0, flexBasis: 'auto' },
});
