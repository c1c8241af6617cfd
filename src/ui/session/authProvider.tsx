/*
 * Wraps a component so that it gets `auth` from the store and is drawn anew when that changes.
 */
import { createElement, type ComponentType } from 'react';
import { useAppSelector } from '@/store/react/useAppSelector';

interface WithAuth {
  auth: unknown;
}

/** Gives a component the session as `auth`. */
export const authProvider = <Props extends WithAuth>(Component: ComponentType<Props>) => {
  // `auth` comes after the spread props, so the store's value wins over one passed in.
  const Authenticated = (props: Omit<Props, 'auth'>) =>
    createElement(Component, { ...props, auth: useAppSelector((state: WithAuth) => state.auth) } as Props);
  Authenticated.displayName = `authProvider(${Component.displayName ?? Component.name})`;
  return Authenticated;
};
