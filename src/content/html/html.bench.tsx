/*
 * Draws one row 51 times and counts the parses through the onDocument visitor. The first drawing
 * parses the HTML and opens the frame. The 50 that follow must leave both the web view and its
 * source object as they were.
 */
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { HtmlRenderer } from './HtmlRenderer';
import { iframeRender } from './renderers';

const app = setUpApp();

test('a row that is drawn again with the same HTML parses nothing and reloads no frame', async () => {
  await app.launch();
  let parses = 0;
  // Each call builds new objects and functions with equal contents, so a renderer that compared
  // its props by identity would parse 51 times.
  const row = () => (
    <Provider store={app.store}>
      <HtmlRenderer
        source={{ html: '<p>Frost <a href="/frost/">tonight</a></p><iframe src="https://a.example/"></iframe>' }}
        allowedAllTags
        baseStyle={{ fontSize: 15 }}
        tagsStyles={{ a: { color: 'green' } }}
        ignoredDomTags={['form']}
        renderers={{ iframe: iframeRender('https://site.example') }}
        renderersProps={{ a: { onPress: () => {} } }}
        domVisitors={{ onDocument: () => void (parses += 1) }}
      />
    </Provider>
  );
  await render(row());
  const frame = await screen.findByTestId('web-view');
  const { source } = frame.props;
  for (let round = 0; round < 50; round++) await screen.rerender(row());

  console.log(`51 renders of a row: ${parses} parse`);
  expect(parses).toBe(1);
  expect(screen.getByTestId('web-view')).toBe(frame);
  expect(frame.props.source).toBe(source);
});
