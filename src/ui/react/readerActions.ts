import type { AccessibilityActionEvent } from 'react-native';

export interface ReaderAction {
  label: string;
  onPress: () => unknown;
}

/**
 * Has a screen reader offer in a menu of its own what it can't reach: buttons in or behind a row, and drags. These are
 * props of the element that it reads as the row.
 */
export const readerActions = (actions: ReaderAction[]) => ({
  accessibilityActions: actions.map(({ label }) => ({ name: label, label })),
  onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
    void actions.find(({ label }) => label === nativeEvent.actionName)?.onPress(),
});
