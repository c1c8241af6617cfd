import { CommonActions } from '@react-navigation/native';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';

const app = setUpApp();
const open = setUpOpening(app);

test('a link opens its screen in view, also while a sheet or the photo viewer is open', async () => {
  await open();
  const press = async (name: string) => fireEvent.press((await screen.findAllByRole('button', { name }))[0]!);
  const follow = async (path: string, title: string) => {
    playPhone.openLink(`${app.site.url}${path}`);
    await screen.findByRole('heading', { name: title });
  };
  const goBack = () => getNavigationService().dispatch(CommonActions.goBack());
  await screen.findAllByRole('button', { name: 'Like' });

  await press('More');
  await screen.findByText('Report Post');
  expect(screen.queryByRole('button', { name: 'Like' })).toBeNull();
  await follow('/members/', 'Members');
  goBack();
  await screen.findAllByRole('button', { name: 'Like' });
  await waitFor(() => expect(screen.queryByText('Report Post')).toBeNull());

  await press('Photos 1/1');
  await screen.findByText('Morning in the beds');
  await follow('/groups/', 'Groups');
  expect(screen.queryByText('Morning in the beds')).toBeNull();
  goBack();
  await screen.findByText('Morning in the beds');
});
