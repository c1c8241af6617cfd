import type { Id } from '@/lib/id';
import { getRouteId } from '../service';
import type { ScreenComponent } from './screenOptions';

/**
 * Gives each record a screen of its own: another one opens above it, and Back leads from one to the other. Without this,
 * the next record takes the place of the present one.
 */
export const perRecord = (screen: ScreenComponent, idOf: (params: any) => Id | null | undefined): ScreenComponent =>
  Object.assign(screen, {
    getId: (route: { params?: object }) => String(idOf(route.params ?? {}) ?? getRouteId(route) ?? ''),
  });
