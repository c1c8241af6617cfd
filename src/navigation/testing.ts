import type { NavigationAction } from '@react-navigation/native';
import { getRouteId, type Container } from './service';

export interface Opened {
  name: string;
  params?: object;
  key?: string;
}

/** A container without screens, which notes what it is told to open. */
export const createContainer = () => {
  const opened: Opened[] = [];
  const dispatch = ({ payload }: NavigationAction) => {
    const { name, params } = payload as Opened;
    const { routeKey: _key, ...others } = (params ?? {}) as { routeKey?: string };
    opened.push({ name, params: params && others, key: getRouteId({ params }) });
  };
  // Inside the app, on no screen in particular.
  const getRootState = () => ({ index: 0, routes: [{ name: 'noAuth' }] });
  return { opened, container: { dispatch, getRootState, getCurrentRoute: () => undefined } as unknown as Container };
};
