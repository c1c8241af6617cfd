/** Form fields that are chosen from. */
export { withChoice } from './choices';
export { DatePicker } from './DatePicker';
export { LabeledPicker } from './LabeledPicker';
export { PickerBar } from './PickerBar';
export { PickerModal } from './PickerModal';
export { SelectPicker } from './SelectPicker';
