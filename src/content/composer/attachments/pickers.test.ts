/*
 * Runs the gallery and the camera against a simulated phone and checks what is handed over and
 * which alert appears. Each test queues an answer with `willPick`, calls a picker and then reads
 * `shownAlert`.
 */
import { t } from '@/i18n';
import { playPhone, shownAlert } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { pickImage, takePicture } from './pickers';

/**
 * Megabytes are decimal here: 1 becomes 1,000,000 bytes.
 */
const item = (megabytes: number, mime = 'image/png') => ({
  path: 'a',
  mime,
  size: megabytes * 1e6,
  width: 1,
  height: 1,
});
const [small, large, video] = [item(1), item(9), item(1, 'video/mp4')];
const tooLarge = 'Please upload media within the size limit of 5 MB.';

// The first refusal of the camera is stored, so without clearing, an earlier run could make the
// silent case below show an alert.
beforeEach(async () => {
  playPhone.reset();
  await AppStorage.clear();
});

// The columns are name, limits, picked items, number handed over and alert. In "one too many", 1
// uploaded and 2 picked make 3 against a limit of 2, and nothing is handed over. In "one too
// large", the two small ones still arrive alongside the alert.
test.each([
  ['without limits', {}, [large, large], 2, undefined],
  [
    'one too many',
    { uploadLimit: 2, uploadedImagesCount: 1 },
    [small, small],
    0,
    'You are allowed to upload only 2 photos at a time.',
  ],
  ['one too large', { maxSize: 5 }, [small, large, small], 2, tooLarge],
  ['a video among photos', {}, [small, video], 0, 'Please try again later.'],
  ['a photo among videos', { type: 'video' }, [small], 0, 'Videos are currently not supported.'],
  ['videos, which are not counted', { type: 'video', uploadLimit: 1 }, [video, video], 2, undefined],
] as const)('the gallery: %s', async (_name, limits, items, count, message) => {
  const kept: unknown[] = [];
  const doneCallback = jest.fn();
  playPhone.willPick([...items]);
  await pickImage({ t, ...limits, doneCallback, handleSelection: (chosen: unknown[]) => kept.push(...chosen) });
  expect([kept.length, shownAlert()?.message]).toEqual([count, message]);
  // The callback must come exactly once, after a refusal as well as after a success.
  expect(doneCallback).toHaveBeenCalledTimes(1);
});

// With a single item nothing is left after the size check, so the handler must not be called at
// all, not even with undefined.
test('a single item that is too large is not handed over', async () => {
  const handleSelection = jest.fn();
  playPhone.willPick([large]);
  await pickImage({ t, maxSize: 5, config: { multiple: false }, handleSelection });
  playPhone.willPick([large]);
  await takePicture({ t, maxSize: 5, handleSelection });
  expect(handleSelection).not.toHaveBeenCalled();
  expect(shownAlert()?.message).toBe(tooLarge);
});

test('closing the camera and refusing it for the first time are silent; then the settings are offered', async () => {
  // Each round first checks that the rounds before it were silent. The second refusal is the last
  // code, so its alert is checked after the loop.
  for (const code of ['E_PICKER_CANCELLED', 'E_NO_CAMERA_PERMISSION', 'E_NO_CAMERA_PERMISSION'] as const) {
    expect(shownAlert()).toBeUndefined();
    playPhone.willPick(code);
    await takePicture({ t, handleSelection() {} });
  }
  expect(shownAlert()).toMatchObject({ title: 'Missing Permission', buttons: ['Not now', 'Enable access'] });
});
