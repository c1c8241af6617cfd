import type { AccessibilityActionEvent } from 'react-native';

export interface ReaderAction {
  label: string;
  onPress: () => unknown;
}

/**
 * Has a screen reader offer in a menu of its own what it can't reach: buttons in or behind a row, and drags. These are
 * props of the element that it reads as the row.
 */
export const readerActions = (actions: ReaderAction[]) => {
  // iPhones tell the label of what was chosen, not the name. So an equal one is numbered.
  const labels = actions.map(({ label }, at) => {
    const equals = actions.slice(0, at).filter((other) => other.label === label).length;
    return equals ? `${label} (${equals + 1})` : label;
  });
  return {
    accessibilityActions: labels.map((label) => ({ name: label, label })),
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      void actions[labels.indexOf(nativeEvent.actionName)]?.onPress(),
  };
};
