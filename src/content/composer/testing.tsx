/*
 * Gives composer tests a running app, a page with a real editor, and short ways to press and
 * answer. `setUpComposer` registers a `beforeEach`, so it has to be called where tests are
 * declared and not within one. Its `show` then renders the composer inside the store and the rich
 * text provider, and returns two arrays that go on filling: what was submitted, and what the page
 * was given at each render.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { cacheDirectory, writeFile } from '@/platform/files';
import { pressAlert, waitForAlert } from '@/platform/testing';
import type { EditorHandle } from '../editor/connection';
import { RichTextProvider } from '../editor/context';
import { RichTextEditor } from '../editor/RichTextEditor';
import { AttachmentStrip } from './attachments/AttachmentStrip';
import { ComposerContainer } from './ComposerContainer';
import { Header } from './Header';
import type { ComposerPageApi, ComposerProps, ComposerSubmission } from './types';

/** A file on the phone, as a picker gives it. */
export async function picked(name: string, size = 1000) {
  // The file contains just its own name. `size` is merely reported, so a test can have a huge file
  // without writing one.
  const path = cacheDirectory + name;
  await writeFile(path, name);
  // Every name that doesn't end in `.mp4` counts as a PNG, documents included.
  const mime = name.endsWith('.mp4') ? 'video/mp4' : 'image/png';
  return { path, uri: path, name, mime, size, width: 40, height: 30 };
}

export const press = async (name: string | RegExp) => fireEvent.press(await screen.findByRole('button', { name }));

/** Presses a button of the alert or the sheet that comes next. */
export async function answer(button: string) {
  // The alert may open some time after the press that causes it, so it is waited for before its
  // button is pressed.
  await waitForAlert();
  await act(async () => pressAlert(button));
}

/** A composer on a plain page, with the real store and a logged-in member. */
export function setUpComposer() {
  const app = setUpApp();
  beforeEach(async () => {
    // The site answers when it likes, not within the steps of a test.
    Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
    await app.launch();
    await app.start();
    await app.logIn();
  });

  const inApp = (children: ReactNode) => (
    <Provider store={app.store}>
      <RichTextProvider>{children}</RichTextProvider>
    </Provider>
  );

  async function show(props: Partial<ComposerProps> = {}, initialHtml?: string) {
    const editor = createRef<EditorHandle>();
    const submissions: ComposerSubmission[] = [];
    /** What the page was given each time it was drawn. */
    const pages: ComposerPageApi[] = [];

    function Screen(more: Partial<ComposerProps>) {
      // Held outside the composer because the container sets it and the header reads it.
      const [isUpdated, setIsUpdated] = useState(false);
      const renderPage = (api: ComposerPageApi) => {
        // Runs during rendering, so an entry belongs to one render and its callbacks see the state
        // of that render. Tests should take a fresh `page()` after each change.
        pages.push(api);
        return (
          <>
            <Header
              navigation={{ goBack() {} }}
              postLabel="Post"
              handleSubmit={api.handleSubmit}
              {...{ isEditComment: props.isEditComment, isUpdated }}
            />
            <RichTextEditor textInputRef={editor} placeholder="Write" initialHtml={initialHtml} />
            <AttachmentStrip api={api} />
            {api.defaultPreviewRenderer()}
          </>
        );
      };
      // Later spreads win: the defaults, then the props of `show`, then those of `change`.
      return (
        <ComposerContainer
          {...{ photosEnabled: true, videosEnabled: true, docsEnabled: true, mentionsEnabled: true }}
          {...{ textInputRef: editor, renderPage, isUpdated, setIsUpdated }}
          onSubmit={(submission) => submissions.push(submission)}
          {...props}
          {...more}
        />
      );
    }
    const { rerender, unmount } = await render(inApp(<Screen />));
    const field = () => screen.getByPlaceholderText('Write');
    return {
      submissions,
      pages,
      page: () => pages.at(-1)!,
      // Read from the field at the time of the call, so it follows what was typed.
      html: (): string => field().props.value,
      // Replaces the whole content; it doesn't add to it.
      type: (text: string) => fireEvent.changeText(field(), text),
      // Replaces the props of an earlier `change` and doesn't merge with them, while those given
      // to `show` stay.
      change: (more: Partial<ComposerProps>) => rerender(inApp(<Screen {...more} />)),
      close: unmount,
    };
  }
  return { app, show, inApp };
}
