/** What a failed pick is rejected with. */
export type PickerErrorCode =
  | 'E_PICKER_CANCELLED'
  | 'E_NO_CAMERA_PERMISSION'
  | 'E_PICKER_CANNOT_RUN_CAMERA_ON_SIMULATOR';

export class PickerError extends Error {
  readonly code: PickerErrorCode;
  constructor(code: PickerErrorCode) {
    super(code);
    this.code = code;
  }
}
