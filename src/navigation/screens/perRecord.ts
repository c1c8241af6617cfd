import type { Id } from '@/lib/id';
import { getRouteId } from '../service';
import type { ScreenComponent } from './screenOptions';

type Params = Record<string, any>;

/** What a screen may be opened for, the closest first: a reply comes with its topic, and an album with its group. */
const RECORDS = ['reply', 'topic', 'forum', 'album', 'folder', 'group'];

const recordIn = (params: Params) =>
  RECORDS.flatMap((name) => {
    const id = params[`${name}Id`] ?? params[name]?.id;
    return id ? [`${name} ${id}`] : [];
  })[0];

/** Tells the screens of a route apart: what is begun for one record isn't taken over by the next one's screen. */
export const getScreenId = ({ params }: { params?: Params }): string | undefined =>
  getRouteId({ params }) ?? recordIn(params ?? {});

/**
 * Gives each record a screen of its own, and one to what is for no record: another one opens above it, and Back leads
 * from one to the other. `idOf` is for records that `getScreenId` doesn't know.
 */
export const perRecord = (screen: ScreenComponent, idOf?: (params: any) => Id | null | undefined): ScreenComponent =>
  Object.assign(screen, {
    getId: (route: { params?: Params }) => String(idOf?.(route.params ?? {}) ?? getScreenId(route) ?? ''),
  });
