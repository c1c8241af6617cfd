/** Form fields that are chosen from. */
export { LabeledPicker } from './LabeledPicker';
export { PickerBar } from './PickerBar';
export { PickerModal } from './PickerModal';
export { SelectPicker } from './SelectPicker';
export { Wheel } from './WheelPicker';
