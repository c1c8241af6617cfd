import { createElement, type ComponentType } from 'react';
import { useSelector } from 'react-redux';

interface WithAuth {
  auth: any;
}

/** Gives a component the session as `auth`. */
export const authProvider = <Props extends WithAuth>(Component: ComponentType<Props>) => {
  const Authenticated = (props: Omit<Props, 'auth'>) =>
    createElement(Component, { ...props, auth: useSelector((state: WithAuth) => state.auth) } as Props);
  Authenticated.displayName = `authProvider(${Component.displayName ?? Component.name})`;
  return Authenticated;
};
