/*
 * Checks the document helpers on their own first, and then the store against a simulated site. The
 * second group dispatches real actions, waits until the state settles and reads it through the
 * same selectors as the screens. Several tests hold a request or an answer back to fix the order
 * in which things arrive. The small helpers at the top of that group look up seeded items by title
 * and read the cache by key.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { documentActionButtons, renameRequest } from './actionButtons';
import { documentsActions as actions, profileDocumentsRequested } from './actions';
import { truncate } from '@/lib/text';
import { getIcon } from './helpers';
import { getDocumentById, getDocuments, getOwnerDocuments, listKeyOf } from './selectors';
import { documentToViewModel } from './viewModel';

test('names are shortened in the middle, and extensions are compared exactly', () => {
  // Six letters fit a limit of 6. With 5, the three dots leave room for two letters, one at each
  // end; with 4 there is room for one, and it goes to the front.
  expect([truncate('abcdef', 6), truncate('abcdefg', 5), truncate('abcdefg', 4)]).toEqual(['abcdef', 'a...g', 'a...']);
  // Capitals or a leading dot miss the match and give the plain file icon, while an empty
  // extension gives the folder icon.
  const icons = ['pdf', 'PDF', '.pdf', ''].map((extension) => getIcon(extension).fontIconName);
  expect(icons).toEqual(['file-pdf', 'file', 'file', 'folder-alt']);
});

// With edit_privacy 0 but edit_post_privacy set, the entry for the post's privacy takes the place
// of the document's own. A message document keeps just download and copy, although its other
// rights are granted too.
test.each([
  ['public', 1, ['download', 'copyUrl', 'rename', 'move', 'editPrivacy', 'delete']],
  ['public', 0, ['download', 'copyUrl', 'rename', 'move', 'editPostPrivacy', 'delete']],
  ['message', 1, ['download', 'copyUrl']],
] as const)('the menu of a %s document with edit_privacy %d', (privacy, edit_privacy, expected) => {
  const rights = { download: true, copy_download_link: true, rename: true, move: true, delete: true };
  const user_permissions = { ...rights, edit_privacy, edit_post_privacy: 7 };
  const call = jest.fn();
  const buttons = documentActionButtons({
    document: documentToViewModel({ id: 1, type: 'document', privacy, user_permissions }),
    isActivityComponentEnabled: true,
    navigation: { dispatch: call },
    handleClose: call,
    presentToast: call,
    openMoveModal: call,
    openPrivacyModal: call,
    openRenameModal: call,
  });
  expect(buttons.map(({ label }) => label.replace('documents:', ''))).toEqual(expected);
});

test('the day of a document has two digits', () => {
  // The single folder_id of 2 has to turn up as both parent and folderId.
  const document = documentToViewModel({ id: 1, type: 'document', date_created: '2023-03-07 10:00:00', folder_id: 2 });
  expect(document).toMatchObject({ dateCreatedFormatted: 'Mar 07, 2023', parent: 2, folderId: 2 });
});

describe('with the site', () => {
  const app = setUpApp();
  const state = () => app.store.getState();
  const cached = (key: string) => getDocumentById(state())(key);
  // Returns the site's own object, so a test can change it in place. The lookup uses the current
  // title: after a rename the old one finds nothing.
  const seeded = (title: string) => app.site.db.documents.find((one) => one.title === title)!;
  // The first letter of the type goes before the id, as in "d5" or "f5", so a document and a
  // folder with the same number stay apart.
  const keyOf = (title: string) => `${seeded(title).type[0]}${seeded(title).id}`;
  // Reads what is in the store and requests nothing, so a list that was never loaded comes out
  // empty.
  const titlesOf = (userId: number, folderId = 0) =>
    getOwnerDocuments(state(), 'profileDocuments', listKeyOf({ userId, folderId })).map(({ title }) => title);

  // With refresh the list starts over; with false the next page is added, and the titles of both
  // are returned.
  const loadDirectory = async (refresh = true) => {
    app.store.dispatch(actions.documentsRequested('all', { orderBy: 'title' }, refresh, ''));
    await waitFor(() => expect(state().documents.all.loadingState).toBe('idle'));
    return getDocuments(state(), 'all').map(({ title }) => title);
  };
  const loadMember = async (userId: number, folderId = 0) => {
    app.store.dispatch(profileDocumentsRequested('all', {}, true, '', userId, folderId));
    // The loading state is a collection here, and it is empty once no list is being loaded.
    await waitFor(() => expect(state().profileDocuments.all.loadingState.size).toBe(0));
  };
  beforeEach(async () => {
    await app.launch();
    await app.start();
    await app.logIn();
  });

  test('the directory comes in pages of ten, without what others keep to themselves', async () => {
    expect(await loadDirectory()).toHaveLength(10);
    const titles = await loadDirectory(false);
    expect(titles).toContain('What I owe the neighbours');
    expect(titles).not.toContain('Birthday surprise');
    expect(state().documents.all.isLastPage).toBe(true);
  });

  test("one member's tab never shows another member's documents", async () => {
    await loadMember(1);
    // Member 1's documents are in the store by now, so this fails if the lists aren't kept per
    // member.
    expect(titlesOf(4)).toEqual([]);
    await loadMember(4);
    expect(titlesOf(4)).toEqual(['Compost, a short guide', 'Frost dates since 1990']);
    expect(titlesOf(1)).toContain('Tomato diary');
  });

  test('a move changes both counts and marks the lists that are stale', async () => {
    const [plans, balcony, planters] = [seeded('Plans').id, seeded('Balcony').id, seeded('Rail planters').id];
    // The lists are loaded beforehand so that there are cached counts and titles for the move to
    // change.
    for (const folder of [plans, balcony, planters]) await loadMember(1, folder);
    // The way from the root down to the target folder. The update gets it along with the folder
    // that the document leaves.
    const path = ['0', String(plans), String(balcony)];
    app.store.dispatch(
      actions.documentUpdateRequest(seeded('Planter, cut list'), { folder_id: balcony }, path, planters),
    );
    await waitFor(() => expect(cached(`f${balcony}`)?.count).toBe(2));
    expect(cached(`f${planters}`)?.count).toBe(0);
    expect(titlesOf(1, planters)).toEqual([]);

    await loadMember(1, balcony);
    // Loading the balcony list takes its id off the path; the root and "Plans" are left, as their
    // lists haven't been loaded again.
    expect(state().documents.movingPath).toEqual(['0', String(plans)]);
  });

  test('a new name leaves a document where somebody has moved it meanwhile', async () => {
    await loadMember(1);
    const diary = seeded('Tomato diary');
    const known = documentToViewModel(cached(`d${diary.id}`)!);
    // Changed directly in the site's data, so the view model taken just before still has the old
    // folder.
    diary.folder = seeded('Plans').id;
    await app.store.dispatch(renameRequest(known, 'Diary'));
    // Until the rename arrives, the lookup of "Diary" finds nothing and throws, and waitFor simply
    // tries again.
    await waitFor(() => expect(seeded('Diary').folder).toBe(seeded('Plans').id));
  });

  test('what is renamed, moved or deleted while its list loads stays so', async () => {
    await loadMember(1);
    const before = titlesOf(1);
    const [diary, debts, list] = [seeded('Tomato diary'), seeded('What I owe the neighbours'), seeded('Plans')];
    // The answer to the list request is held until both updates have succeeded, so it lands last
    // and would bring back the old name and folder if it were taken as it is.
    const late = app.site.holdAnswer('GET tessarine/v1/document', 1);
    const loaded = loadMember(1);
    await late.arrived;
    const changes = [
      actions.documentUpdateRequest(diary, { title: 'Diary' }),
      actions.documentUpdateRequest(debts, { folder_id: list.id }, ['0', String(list.id)], 0),
    ];
    for (const change of changes) app.store.dispatch(change);
    await waitFor(() => expect(app.types.filter((type) => type === 'DOCUMENT_UPDATE_SUCCESS')).toHaveLength(2));
    await late.release();
    await loaded;
    // The moved document is gone and the renamed one keeps its place in the order.
    expect(titlesOf(1)).toEqual(
      before.filter((title) => title !== debts.title).map((title) => (title === 'Tomato diary' ? 'Diary' : title)),
    );
  });

  test('a second update or delete lets the first one finish', async () => {
    await loadMember(1);
    const [diary, debts] = [seeded('Tomato diary'), seeded('What I owe the neighbours')];
    // The first update is stopped on its way while the second is dispatched. If the later one
    // cancelled the earlier, the new privacy would never reach the cache.
    const update = app.site.hold('PATCH tessarine/v1/document/:id', 1);
    app.store.dispatch(actions.documentUpdateRequest(diary, { privacy: 'onlyme' }));
    await update.arrived;
    app.store.dispatch(actions.documentUpdateRequest(debts, { title: 'Paid' }));
    await update.release();
    await waitFor(() =>
      expect([cached(`d${diary.id}`)?.privacy, cached(`d${debts.id}`)?.title]).toEqual(['onlyme', 'Paid']),
    );

    // The same overlap for two deletes: both documents have to leave the cache.
    const removal = app.site.hold('DELETE tessarine/v1/document/:id', 1);
    app.store.dispatch(actions.deleteDocumentRequest(diary.id, 'document'));
    await removal.arrived;
    app.store.dispatch(actions.deleteDocumentRequest(debts.id, 'document'));
    await removal.release();
    await waitFor(() => expect([cached(`d${diary.id}`), cached(`d${debts.id}`)]).toEqual([undefined, undefined]));
  });

  test('a delete that the site does not confirm has failed', async () => {
    await loadMember(1);
    // The status is 200, so the failure can be told only from the body.
    app.site.fail('DELETE tessarine/v1/document/:id', { status: 200, body: { deleted: false } });
    app.store.dispatch(actions.deleteDocumentRequest(seeded('Tomato diary').id, 'document'));
    await waitFor(() => expect(state().documents.deleteState.error).toBeTruthy());
    expect(state().documents.deleteState.success).toBe(false);
    expect(titlesOf(1)).toContain('Tomato diary');
  });

  test('a report marks only the document that it is about, and a deleted post takes all its documents', async () => {
    await loadMember(4);
    const [guide, dates] = [keyOf('Compost, a short guide'), keyOf('Frost dates since 1990')];
    const report = (response: object) =>
      app.store.dispatch(makeAction(ActionTypes.REPORT_CONTENT_SUCCESS, { response }));
    // The report is about an activity that happens to have the same number as the guide, so
    // comparing ids without the type would mark the wrong item. The embedded document 999 must not
    // be added to the cache either.
    report({
      item_type: 'activity',
      item_id: cached(guide)?.id,
      hide_sitewide: true,
      _embedded: { document: [{ id: 999 }] },
    });
    report({ item_type: 'document', item_id: cached(dates)?.id, hide_sitewide: true });
    expect([cached(guide)?.reported, cached(dates)?.reported, cached('d999')]).toEqual([false, true, undefined]);

    // The answer to the deletion carries the post as it was, and its bp_documents name what has to
    // go. These two are the whole list of member 4, which therefore ends up empty.
    const previous = { id: 5, bp_documents: [cached(guide), cached(dates)] };
    app.store.dispatch(
      makeAction(ActionTypes.ACTIVITY_DELETE_SUCCESS, { id: 5, response: { deleted: true, previous } }),
    );
    expect(titlesOf(4)).toEqual([]);
  });
});
