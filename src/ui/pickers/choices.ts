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
