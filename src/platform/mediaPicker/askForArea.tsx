/*
 * Turns the crop screen into a promise: choosing resolves it with the area, and cancelling rejects
 * it with the same code as a pick that was called off.
 */
import { showWindow } from '../standIns/ask';
import type { PickedMedia, PickOptions } from './index';
import type { Area } from './CropScreen';
import { PickerError } from './pickerError';

/** Opens the crop screen, which is loaded when it is first needed. */
export async function askForArea(photo: PickedMedia, options: PickOptions): Promise<Area> {
  const { CropScreen } = await import('./CropScreen');
  return new Promise((resolve, reject) => {
    // The handlers use `close` only on a later press, when `showWindow` has already returned it.
    const close = showWindow(
      <CropScreen
        photo={photo}
        options={options}
        onChoose={(area) => {
          close();
          resolve(area);
        }}
        onCancel={() => {
          close();
          reject(new PickerError('E_PICKER_CANCELLED'));
        }}
      />,
    );
  });
}
