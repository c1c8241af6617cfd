/*
 * Lays out the body of the sheet: optional content on top, one entry for each action, and an
 * optional cancel button. The look is resolved once here and handed down to the entries. Each
 * entry also gets `closeBottomSheet`, so the sheet's owner decides what closing means, and the
 * list keeps no state.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { AppButton } from '../buttons';
import { useLook, type Look } from '../theme/look';
import type { ActionButtonSpec } from './actions';
import { ActionSheetButton } from './ActionSheetButton';

/**
 * The look is `Required` here because `useLook` has already filled in what the caller left out.
 */
interface ActionItem<Item> extends Required<Look> {
  index: number;
  button: ActionButtonSpec<Item>;
  /** The item that the button acts on. */
  onPressParam: Item;
  closeBottomSheet: () => void;
}

export interface ActionListProps<Item = any> extends Look {
  actionButtons: ActionButtonSpec<Item>[];
  object: Item;
  closeBottomSheet: () => void;
  errorMessage?: unknown;
  /** Stands above the buttons. */
  renderInnerContent?: () => ReactNode;
  innerContentStyle?: StyleProp<ViewStyle>;
  /**
   * Called as a plain function and not mounted as a component, so hooks belong in a component that
   * it returns, not in its own body.
   */
  renderActionButtonItem?: (item: ActionItem<Item>) => ReactNode;
  withCancelButton?: boolean;
}

/** What the sheet holds below its header. */
export const ActionList = (props: ActionListProps) => {
  const { actionButtons, object, closeBottomSheet, errorMessage, renderActionButtonItem } = props;
  const look = useLook(props);
  const { global, colors, t } = look;

  // No `first` is passed, so `ActionSheetButton` draws a plain row. The line is on top of every
  // row but the first: three buttons have two lines between them, and none at the edges.
  const renderRow = (button: ActionButtonSpec, index: number) => (
    <ActionSheetButton
      {...look}
      button={button}
      object={object}
      error={errorMessage}
      closeBottomSheet={closeBottomSheet}
      textColor={colors.textColor}
      textStyle={styles.label}
      style={[styles.row, index > 0 && { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor }]}
    />
  );

  // Labels serve as keys, so two buttons of one list must not share a label.
  return (
    <View style={styles.content}>
      {props.renderInnerContent && (
        <View style={[styles.innerContent, props.innerContentStyle]}>{props.renderInnerContent()}</View>
      )}
      <View style={global.actionSheetContent}>
        {actionButtons.map((button, index) => (
          <View key={button.label}>
            {renderActionButtonItem
              ? renderActionButtonItem({ ...look, index, button, onPressParam: object, closeBottomSheet })
              : renderRow(button, index)}
          </View>
        ))}
      </View>
      {props.withCancelButton && (
        <>
          <View style={{ height: 1, marginVertical: 8, backgroundColor: colors.borderColor }} />
          <AppButton label={t('common:cancel')} onPress={closeBottomSheet} isSecondary />
        </>
      )}
    </View>
  );
};

/**
 * `row` reaches the button as its `style`, which comes last there, so these values win over the
 * shared row style and the button's own. Its start padding adds to that of `content`: symbols
 * begin 32 from the edge.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: 12 },
  innerContent: { marginVertical: 8 },
  row: { minHeight: 56, paddingStart: 16, paddingEnd: 8 },
  label: { fontSize: 17 },
});
