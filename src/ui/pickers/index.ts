/** Form fields that are chosen from. */
export { LabeledPicker } from './LabeledPicker';
export { PickerBar } from './PickerBar';
export { PickerModal, type PickerOption } from './PickerModal';
export { SelectPicker, type SelectPickerProps } from './SelectPicker';
export { Wheel } from './WheelPicker';
