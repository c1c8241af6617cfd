/*
 * Renders the settings list with rows, headers and other parts, then checks the texts on the
 * screen and the callbacks that rows fire. `texts` lists texts in the order of the tree, so one
 * expected array proves both content and grouping. The last test changes the shared external code
 * setup and must put it back.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { SettingsList } from '.';

const { Header, Item } = SettingsList;
const emptyText = { title: 'No settings' };
const texts = () => screen.getAllByText(/./).map((text) => text.props.children);

test('a header starts a group, over whose rows other parts stand', async () => {
  await render(
    <SettingsList emptyText={emptyText}>
      <Item title="Profile" hasNavArrow={false} />
      {null}
      <Header headerText="Account" />
      {['Login', 'Privacy'].map((title) => (
        <Item key={title} title={title} titleInfo="On" hasNavArrow={false} />
      ))}
      <Text>Note</Text>
    </SettingsList>,
  );
  // 'Note' was given last but comes out above 'Account', because plain text is no row and stays
  // out of the header's group. The null child leaves no trace.
  expect(texts()).toEqual(['Profile', 'Note', 'Account', 'Login', 'On', 'Privacy', 'On']);
});

test('says when it has no rows, but not while it loads', async () => {
  await render(
    <SettingsList emptyText={emptyText}>
      <Header headerText="Account" />
    </SettingsList>,
  );
  // A header alone is no row, so the empty text still shows.
  expect(texts()).toEqual(['No settings', 'Account']);
  await render(<SettingsList emptyText={emptyText} online={false} />);
  expect(texts()).toContain('No Internet Connection');
  await render(<SettingsList emptyText={emptyText} loading />);
  expect(screen.queryByText('No settings')).toBeNull();
});

test('a busy row only hears long presses, and a switch is found in its row', async () => {
  const heard = jest.fn();
  await render(
    <SettingsList>
      <Item title="Privacy" loading onPress={() => heard('press')} onLongPress={() => heard('long')} />
      <Item title="Mentions" hasSwitch switchState switchOnValueChange={heard} />
    </SettingsList>,
  );
  const row = screen.getByRole('button', { name: 'Privacy' });
  await fireEvent.press(row);
  await fireEvent(row, 'longPress');
  await fireEvent(screen.getByLabelText('Mentions'), 'valueChange', false);
  // The short press on the busy row leaves no entry. `false` is the new value that the switch
  // passed on.
  expect(heard.mock.calls.flat()).toEqual(['long', false]);
});

test('custom code replaces titles and arrows where the screen names its hook object', async () => {
  const { socialGroupSingleApi } = getExternalCodeSetup();
  socialGroupSingleApi.setTabTitleComponent(({ title, index }: any) => <Text>{`${index}: ${title}`}</Text>);
  await render(
    <SettingsList hookApi="socialGroupSingleApi">
      <Item title="Members" hasNavArrow={false} />
    </SettingsList>,
  );
  expect(texts()).toEqual(['0: Members']);
  // The setup is shared, so the custom title would stay in it for whatever renders next.
  resetExternalCodeSetup();
});
