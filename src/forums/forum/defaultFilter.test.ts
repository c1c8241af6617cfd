import { screen } from '@testing-library/react-native';
import { getExternalCodeSetup } from '@/hooks';
import type * as Testing from '../testing';

// The forums read these two once, when their state loads. So they are set before the app is loaded, as custom code does.
getExternalCodeSetup().forumsHooksApi.setForumsFiltersFilter((filters) => [...filters, 'mine']);
getExternalCodeSetup().forumsHooksApi.setDefaultFilter('mine');
const { app, start, open } = jest.requireActual<typeof Testing>('../testing').setUpForums();

test('the directory opens on the filter that custom code made the default', async () => {
  getExternalCodeSetup().forumsHooksApi.setFetchParamsFilter((query, { filter }) => ({ ...query, scope: filter }));
  await start();
  await open('HomeForumsScreen');
  await screen.findByText('Soil & compost');
  expect(app.site.sent('GET tessarine/v1/forums').map(({ query }) => query.scope)).toEqual(['mine']);
});
