/*
 * Checks that a replaced part's own state follows its record and not the row that happens to show
 * it. Each test types a note into a part drawn through `drawCustomPart`, then changes the list,
 * and looks where the note has gone. The three cases differ in what identifies a record: its id in
 * a list that reuses rows, its place where there is no id, and its id in a conversation whose
 * places shift.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { CustomPartContext, HookComponent } from '@/hooks/HookComponent';
import { UpwardList } from '@/messages/thread/components/UpwardList';
import { VirtualizedList } from '@/ui/lists/listKinds';
import { drawCustomPart } from './CustomPart';

const app = setUpApp();

/**
 * The note lives in the part's own state, so it survives just as long as React keeps this
 * instance. The label shows which member the instance is now drawn for.
 */
const NoteOnMember = ({ member }: { member: { name: string } }) => {
  const [note, setNote] = useState('');
  return <TextInput aria-label={member.name} value={note} onChangeText={setNote} />;
};

test('what was typed in a replaced row stays with its record, also when the list reuses the row', async () => {
  await app.launch();
  const renderItem = ({ item }: { item: object }) => <HookComponent Custom={NoteOnMember} member={item} />;
  const list = (member: { id: number; name: string }) => (
    <Provider store={app.store}>
      <CustomPartContext value={drawCustomPart}>
        <VirtualizedList data={[member]} keyExtractor={({ id }) => String(id)} renderItem={renderItem} />
      </CustomPartContext>
    </Provider>
  );
  const { rerender } = await render(list({ id: 1, name: 'Ada' }));
  await fireEvent.changeText(screen.getByLabelText('Ada'), 'Owes me a book');
  // Same id, new name: the key stays 1, so the instance and its note must stay while the label
  // changes.
  await rerender(list({ id: 1, name: 'Ada L.' }));
  expect(screen.getByLabelText('Ada L.')).toHaveProp('value', 'Owes me a book');
  // Id 2 takes the only row. Without a new key React would keep the instance, and Ben would show
  // Ada's note.
  await rerender(list({ id: 2, name: 'Ben' }));
  expect(screen.getByLabelText('Ben')).toHaveProp('value', '');
});

test('records without an id are told apart by their places', async () => {
  await app.launch();
  const renderItem = ({ item }: { item: { name: string } }) => <HookComponent Custom={NoteOnMember} member={item} />;
  // Sixty rows make the list long enough for the first one to leave the drawn range after the
  // scroll.
  const data = Array.from({ length: 60 }, (_, at) => ({ name: `Guest ${at}` }));
  await render(
    <Provider store={app.store}>
      <CustomPartContext value={drawCustomPart}>
        <VirtualizedList testID="list" data={data} renderItem={renderItem} />
      </CustomPartContext>
    </Provider>,
  );
  await fireEvent.changeText(screen.getByLabelText('Guest 0'), 'Owes me a book');
  await fireEvent.scroll(screen.getByTestId('list'), { nativeEvent: { contentOffset: { x: 0, y: 3000 } } });
  expect(screen.queryByLabelText('Guest 0')).toBeNull();
  // Looks for the note under any name: a reused row would carry it to another guest, which the
  // check for Guest 0 alone wouldn't show.
  expect(screen.queryByDisplayValue('Owes me a book')).toBeNull();
});

test('what was typed in a replaced part of a message stays when the next message comes', async () => {
  await app.launch();
  const renderItem = ({ item }: { item: { id: number; name: string } }) => (
    <HookComponent Custom={NoteOnMember} member={item} />
  );
  const list = (...data: { id: number; name: string }[]) => (
    <Provider store={app.store}>
      <CustomPartContext value={drawCustomPart}>
        <UpwardList ref={null} data={data} keyExtractor={({ id }) => String(id)} renderItem={renderItem} />
      </CustomPartContext>
    </Provider>
  );
  const first = { id: 1, name: 'Ada' };
  const { rerender } = await render(list(first));
  await fireEvent.changeText(screen.getByLabelText('Ada'), 'Owes me a book');
  // The new message goes in front, so Ada moves from place 0 to place 1. A key made from the place
  // would lose her note or hand it to Ben.
  await rerender(list({ id: 2, name: 'Ben' }, first));
  expect(screen.getByLabelText('Ada')).toHaveProp('value', 'Owes me a book');
});
