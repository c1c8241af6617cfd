import type { SiteApiClient } from '@/api';
import { object, record } from './replies';

/** Never run: `tsc` fails when one of these mistakes compiles. */
export async function mistakes(api: SiteApiClient, read: (value: unknown) => void) {
  const forum = await api.fetchForum('token', { forumId: 1 }).promise;
  // @ts-expect-error a misspelt field of a record
  read(forum.titel);
  // @ts-expect-error … of a list with its headers
  read((await api.fetchTopicsFull().promise).data[0]?.forum);
  // @ts-expect-error … of that list's plain twin
  read((await api.fetchTopics().promise)[0]?.forum);
  // @ts-expect-error … of a record in the body's `data`
  read((await api.subscribeForum('token', 1).promise).titel);
  // @ts-expect-error … of the settings
  read((await api.loadSettings('app').promise).brandng);
  // @ts-expect-error … of a login
  read((await api.login({}).promise).data.acces_token);

  // @ts-expect-error a row that says nothing gives `unknown`
  read((await api.viewAsSwitch({}).promise).anything);
  // @ts-expect-error so does one that names no type
  read((await api.resetPasswordPassword({}).promise).anything);
  // @ts-expect-error and so does a request without a row
  read((await api.customRequest('path', 'get').promise).data.anything);

  // @ts-expect-error a type without an id is no record
  record('Menu');
  // @ts-expect-error the id of an object isn't checked, so it may be missing
  object('Forum').read({}).id.toString();
}
