import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { DebouncedTouchable } from '../buttons/DebouncedTouchable';
import { getFeatureParts } from '../featureParts';
import { Avatar } from '../images';
import { useLook, type Look } from '../theme/look';
import { BottomSheetHeader } from '../modals';

export interface ActionSheetHeaderProps extends Omit<Look, 't'> {
  /** Of the item. */
  id?: string | number;
  avatarSource?: ComponentProps<typeof Avatar>['source'];
  /** Like the description a short text that may hold HTML. */
  title?: string;
  description?: string;
  titleStyle?: StyleProp<TextStyle>;
  /** Draws what stands in the place of title and description. */
  renderHtml?: () => ReactNode;
  renderImageJSX?: () => ReactNode;
  /** Called when a press on the header has closed the sheet. */
  onClick?: () => unknown;
  closeBottomSheet: () => void;
  /** Of the whole row. */
  setRef?: ComponentProps<typeof BottomSheetHeader>['ref'];
}

/** Says whose actions the sheet holds. A press leads to that item. */
export const ActionSheetHeader = (props: ActionSheetHeaderProps) => {
  const { avatarSource, title, description, renderHtml, renderImageJSX, onClick, closeBottomSheet } = props;
  const { global, colors } = useLook(props);
  const { RichHtmlText } = getFeatureParts();

  const leave = () => {
    closeBottomSheet();
    onClick?.();
  };
  const renderTexts = () => (
    <>
      {title ? (
        <RichHtmlText richText={title} style={[global.actionSheetHeaderTitle, props.titleStyle]} colors={colors} />
      ) : null}
      {description ? (
        <RichHtmlText richText={description} numberOfLines={title ? 1 : 2} style={global.itemMeta} colors={colors} />
      ) : null}
    </>
  );
  const renderItem = () => (
    <DebouncedTouchable onPress={leave} style={styles.item}>
      {avatarSource && <Avatar size={40} source={avatarSource} />}
      {renderImageJSX?.()}
      <View style={styles.texts}>{(renderHtml ?? renderTexts)()}</View>
    </DebouncedTouchable>
  );
  const row = { ref: props.setRef, global, colors, onClose: closeBottomSheet };
  return <BottomSheetHeader {...row} renderContent={renderItem} />;
};

const styles = StyleSheet.create({
  item: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingEnd: 12 },
  texts: { flex: 1 },
});
