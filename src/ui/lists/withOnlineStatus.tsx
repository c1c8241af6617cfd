import type { ComponentType } from 'react';
import { useOnline } from '@/store/react/useOnline';

/** Gives a component `online`: whether the phone has a connection. */
export const withOnlineStatus = <Props extends { online?: boolean }>(Component: ComponentType<Props>) => {
  const WithOnlineStatus = (props: Omit<Props, 'online'>) => <Component {...(props as Props)} online={useOnline()} />;
  WithOnlineStatus.displayName = `withOnlineStatus(${Component.displayName ?? Component.name})`;
  return WithOnlineStatus;
};
