/*
 * Runs the document screens inside the whole app against a simulated site. Most tests hold a site
 * request, wait until it has arrived, act on a screen, and only then release the answer. Requests
 * dispatched straight to the store stand for work begun outside the screen under test. The outcome
 * is read from the screen, the current route, the recorded action types, and what the site
 * received or stored.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { answer, go, press } from '@/app/testing/person';
import { picked } from '@/content/composer/testing';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { documents } from '@/platform/testing/pickers.fake';
import { findSiteFile } from '@/ui/sharing';
import { documentToViewModel } from './viewModel';
import { documentsActions as actions } from './actions';
import { getDocuments } from './selectors';

// Each test answers late to what was asked before its screen opened.

const app = setUpApp();
const openAsMember = setUpOpening(app);
// Undoes the spy on `viewFile`, so that its calls do not carry over into another test.
afterEach(() => jest.restoreAllMocks());

const openRoute = () => getNavigationService().getCurrentRoute()?.name;

/** Two documents of the member. */
const ownDocuments = async () => {
  // Goes through the real list request, so the records in the store have the shape that the site
  // gives them.
  await act(async () => app.store.dispatch(actions.documentsRequested('all', { orderBy: 'title' }, true, '')));
  const [first, second] = await waitFor(() => {
    // Folders are left out, and the delete permission picks the documents that the member may
    // change.
    const own = getDocuments(app.store.getState(), 'all').filter(
      ({ type, user_permissions }) => type === 'document' && user_permissions?.delete,
    );
    // A failed expectation makes `waitFor` try again, so this waits until two documents are there,
    // which the destructuring below relies on.
    expect(own.length).toBeGreaterThan(1);
    return own;
  });
  return [first!, second!] as const;
};

beforeEach(() => openAsMember());

test('a folder from an earlier visit neither blocks the form nor closes it', async () => {
  const held = app.site.hold('POST tessarine/v1/document/folder', 1);
  // Dispatched past the form, so the form has to tell this request from its own.
  await act(async () => app.store.dispatch(actions.newDocumentRequest('folder', { title: 'Old' })));
  await held.arrived;
  await go('CreateFolder');
  // The name is still empty, so this press brings up the dialog that is answered with OK, although
  // the older request is under way.
  await press('Create');
  await answer('OK');
  await fireEvent.changeText(await screen.findByPlaceholderText('Enter Folder Name'), 'Seeds');
  await act(held.release);
  // Proves that the older success has reached the store while the form was open; the next press
  // works only if the form stayed.
  expect(app.types).toContain('DOCUMENT_NEW_SUCCESS');
  await press('Create');
  await waitFor(() => expect(screen.queryByPlaceholderText('Enter Folder Name')).toBeNull());
  // Exactly one folder: neither the older success nor the first press may have created or repeated
  // it.
  expect(app.site.db.documents.filter(({ title }) => title === 'Seeds')).toHaveLength(1);
});

test('documents are posted once all their files are uploaded', async () => {
  const UPLOAD = 'POST tessarine/v1/document/upload/';
  await go('CreateDocument');
  const pick = async (name: string) => {
    // The choice is prepared before the press, because the picker answers with it as soon as it
    // opens.
    playPhone.willPickDocuments([await picked(name)]);
    await press('Upload Files');
    await answer('Browse...');
  };
  await pick('first.pdf');
  // The first upload has to finish before the hold is set, or the hold could catch it instead of
  // the second.
  await waitFor(() => expect(app.store.getState().files.documentResult.size).toBe(1));
  const held = app.site.hold(UPLOAD, 1);
  await pick('second.pdf');
  await held.arrived;
  await press('Upload');
  // One file is ready and one is still uploading; posting now would leave the second one out.
  expect(app.types).not.toContain('DOCUMENT_NEW_REQUESTED');
  await act(held.release);
  await waitFor(() => expect(app.store.getState().files.documentResult.size).toBe(2));
  await press('Upload');
  await waitFor(() => expect(openRoute()).not.toBe('CreateDocument'));
  // Both ids have to be in the first post that was sent.
  expect(app.site.sent('POST tessarine/v1/document')[0]?.body.document_ids).toHaveLength(2);
});

test('a new description that is saved late is no move', async () => {
  const [document] = await ownDocuments();
  const held = app.site.hold('PATCH tessarine/v1/document/:id', 1);
  // No original parent is passed, which is what marks this update as an edit and not a move.
  const update = actions.documentUpdateRequest(documentToViewModel(document), { content: 'Read me' });
  await act(async () => app.store.dispatch(update));
  await held.arrived;
  await go('MoveDocumentScreen', { cacheId: `d${document.id}` });
  await screen.findByText('Create a Folder');
  await act(held.release);
  // Without this check the missing message below could simply mean that the answer had not come
  // yet.
  expect(app.types).toContain('DOCUMENT_UPDATE_SUCCESS');
  expect(screen.queryByText('Document was moved successfully')).toBeNull();
});

test('a document stays open when another one is deleted, and closes with its own deletion', async () => {
  const [shown, other] = await ownDocuments();
  const held = app.site.hold('DELETE tessarine/v1/document/:id', 1);
  // The deletion of the other document is under way before the screen opens, so its success
  // arrives while `shown` is displayed.
  await act(async () => app.store.dispatch(actions.deleteDocumentRequest(other.id, 'document')));
  await held.arrived;
  await go('DocumentSingleScreen', { cacheId: `d${shown.id}` });
  await screen.findByRole('heading', { name: shown.filename });
  await act(held.release);
  expect(app.types).toContain('DOCUMENT_DELETE_SUCCESS');
  expect(openRoute()).toBe('DocumentSingleScreen');
  // The same action with the id of the displayed document has to close the screen, which shows
  // that the first part did not pass because deletions go unnoticed.
  await act(async () => app.store.dispatch(actions.deleteDocumentRequest(shown.id, 'document')));
  await waitFor(() => expect(openRoute()).not.toBe('DocumentSingleScreen'));
});

test('a document that has loaded after it was closed opens over nothing', async () => {
  const [document] = await ownDocuments();
  const file = { url: document.download_url!, name: document.filename! };
  await go('DocumentSingleScreen', { cacheId: `d${document.id}` });
  const held = app.site.hold('GET /uploads/document-:id', 1);
  await press('Tap to view');
  await held.arrived;
  // Leaves the screen while its file is still being downloaded.
  await act(async () => getNavigationService().getNavigator()?.goBack());
  // Until it has slid out, the screen is still there, though hidden.
  const button = { name: 'Tap to view', includeHiddenElements: true };
  await waitFor(() => expect(screen.queryByRole('button', button)).toBeNull());
  const view = jest.spyOn(documents, 'viewFile');
  await act(held.release);
  // The file being found shows that the download went on to its end after the screen had closed.
  await waitFor(async () => expect(await findSiteFile(file)).toBeDefined());
  // An empty `act` lets pending promises settle, so a late call to the viewer would still be
  // caught below.
  await act(async () => {});
  expect(view).not.toHaveBeenCalled();
});

test('a name that is confirmed as it was leaves one that the document got elsewhere', async () => {
  const [document] = await ownDocuments();
  const onSite = app.site.db.documents.find(({ id }) => id === document.id)!;
  await go('DocumentSingleScreen', { cacheId: `d${document.id}` });
  // Changed only in the site's data, so the app still holds the old name when the dialog opens.
  onSite.title = 'Renamed elsewhere';
  await press('More');
  await fireEvent.press(await screen.findByText('Rename'));
  await screen.findByLabelText(/^Rename/);
  await press(/^ok$/i);
  // The dialog has to be gone first; counting requests earlier could miss one that was about to be
  // sent.
  await waitFor(() => expect(screen.queryByRole('button', { name: /^ok$/i })).toBeNull());
  expect(app.site.sent('PATCH tessarine/v1/document/:id')).toHaveLength(0);
});

test('nothing is moved before its folders are there', async () => {
  const [document] = await ownDocuments();
  const folder = app.site.db.documents.find(({ type, author }) => type === 'folder' && author === 1)!;
  // Puts the document into a folder in the store alone; the site's record keeps its place.
  await act(async () =>
    app.store.dispatch(actions.documentUpdateRequestSuccess({ ...document, folder_id: folder.id })),
  );
  const held = app.site.hold('GET tessarine/v1/document/folder/tree', 1);
  await act(async () => app.store.dispatch(actions.foldersTreeRequest({})));
  await go('MoveDocumentScreen', { cacheId: `d${document.id}` });
  // The folder tree is still held, so this press must not lead to an update request.
  await press('Move');
  expect(app.types).not.toContain('DOCUMENT_UPDATE_REQUEST');
  await act(held.release);
  await press('Move');
  expect(app.types).toContain('DOCUMENT_UPDATE_REQUEST');
});

test('the name of a folder that was cancelled while moving is gone', async () => {
  const [document] = await ownDocuments();
  await go('MoveDocumentScreen', { cacheId: `d${document.id}` });
  const openDialog = async () => {
    await press('Create a Folder');
    return screen.findByPlaceholderText('Enter Folder Name');
  };
  await fireEvent.changeText(await openDialog(), 'Seeds');
  // The screen may have a Cancel button of its own, so the last one found is taken for the
  // dialog's.
  await fireEvent.press(screen.getAllByRole('button', { name: 'Cancel' }).at(-1)!);
  await waitFor(() => expect(screen.queryByPlaceholderText('Enter Folder Name')).toBeNull());
  // The field shows its starting text through `defaultValue`, so that is where a leftover name
  // would appear.
  expect((await openDialog()).props.defaultValue).toBe('');
});

test("a description is not edited from that of the folder with the document's number", async () => {
  const [{ id }] = await ownDocuments();
  // Both records have the same id and differ in type, and the folder comes first in the answer. A
  // lookup by id alone would take the folder's description.
  const found = (type: string) => ({ id, type, description: `Of the ${type}`, title: 'Seeds' });
  await go('DocumentSingleScreen', { cacheId: `d${id}` });
  app.site.fail('GET tessarine/v1/document', { body: [found('folder'), found('document')] });
  await press('Edit description');
  expect(await screen.findByDisplayValue(/^Of the/)).toHaveDisplayValue('Of the document');
});
