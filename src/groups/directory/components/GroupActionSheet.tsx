/*
 * Wraps the shared bottom sheet for one group, with its name and avatar as the header, its
 * description as the content and its actions as buttons. Visitors who aren't logged in get the
 * sheet without buttons. Props not used here, the children among them, go on to the shared sheet.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { GroupViewModel } from '@/store/viewModels';
import { ActionBottomSheet, ActionSheetHeader, type ActionButtonSpec } from '@/ui/actionSheet';
import { useLook, type Look } from '@/ui/theme/look';

export type OnLinkPress = (event: unknown, url: string) => unknown;

interface Props extends Look {
  group: GroupViewModel;
  actionButtons: ActionButtonSpec[];
  /** What is pressed to open the sheet. */
  children: ReactNode;
  disabled?: boolean;
  onLinkPress?: OnLinkPress;
  /** Off, the sheet has neither the group's name nor its description. */
  showContent?: boolean;
  withCancelButton?: boolean;
  touchableStyle?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

const renderSpace = () => <View style={styles.space} />;

/**
 * Created once, so that the prop keeps the same identity between renders.
 */
const noButtons: ActionButtonSpec[] = [];

export const GroupActionSheet = ({ group, actionButtons, onLinkPress, showContent = true, ...sheet }: Props) => {
  const { global, colors } = useLook(sheet);
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);

  const renderHeader = (close: () => void) => (
    <ActionSheetHeader title={group.title} avatarSource={{ uri: group.avatar }} closeBottomSheet={close} />
  );
  // Gaps between tags are removed only if they contain a line break. '</p>\n<p>' becomes
  // '</p><p>', but the space in '</b> <i>' stays, since it separates two words.
  const renderDescription = () => (
    <HtmlRenderer
      source={{ html: group.contentRendered.replace(/>\s+</g, (gap) => (gap.includes('\n') ? '><' : gap)) }}
      baseStyle={{ ...StyleSheet.flatten(global.text), lineHeight: 23 }}
      tagsStyles={{ a: { color: colors.linkColor } }}
      renderersProps={{ a: { onPress: (event, url) => onLinkPress?.(event, url) } }}
      containerStyle={styles.description}
    />
  );
  // Without `showContent` a 16-point space takes the header's place. An empty description is left
  // out altogether, so no blank block is rendered.
  return (
    <ActionBottomSheet
      {...sheet}
      object={group}
      actionButtons={isLoggedIn ? actionButtons : noButtons}
      renderSheetHeader={showContent ? renderHeader : renderSpace}
      renderInnerContent={showContent && group.contentRendered ? renderDescription : undefined}
    />
  );
};

const styles = StyleSheet.create({ space: { height: 16 }, description: { marginTop: -8 } });
