export interface Choice {
  value: string;
  label: string;
}

export interface ChoicePickerProps {
  isOpen: boolean;
  choices: readonly Choice[];
  chosen?: string;
  onChoose: (value: string) => void;
  onCancel: () => void;
  doneText: string;
  cancelText: string;
  disableSwipe?: boolean;
}

/** What a screen reader says for a control that shows what is chosen: what it chooses, and the choice. */
export const withChoice = (name?: string, choice?: string) => [name, choice].filter(Boolean).join(', ');
