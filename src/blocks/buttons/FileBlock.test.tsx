/*
 * Presses a file block's link while a downloaded copy exists, and expects the phone to open that
 * copy instead of the address.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { playPhone } from '@/platform/testing';
import { getFeatureParts, installFeatureParts } from '@/ui/featureParts';
import { block } from '../../../site/data/blocks';
import { showBlocks } from '../testing';

const app = setUpApp();

test('the link to a downloaded file opens its copy, also where its name has other letters than English ones', async () => {
  await app.launch();
  // Kept to be put back, as the parts are installed for the whole app.
  const { findLocalAsset } = getFeatureParts();
  const copy = 'file:///documents/plan.pdf';
  installFeatureParts({ ...getFeatureParts(), findLocalAsset: async () => copy });
  Object.assign(getExternalCodeSetup().sqliteApi, { enabled: true });
  // Encoded, the name reads `Gr%C3%B6%C3%9Fe.pdf`, so comparing the two spellings as they stand
  // would fail.
  const file_url = `${app.site.url}/course-files/Größe.pdf`;
  await showBlocks(app.store, [block('core/file', { data: { file_url }, content: `<a href="${file_url}">Plan</a>` })]);
  const link = await screen.findByText('Plan');
  // Gives the look-up of the copy time to end before the press.
  await act(async () => {});
  installFeatureParts({ ...getFeatureParts(), findLocalAsset });
  await fireEvent.press(link);
  await waitFor(() => expect(playPhone.openedUrls).toEqual([copy]));
});
