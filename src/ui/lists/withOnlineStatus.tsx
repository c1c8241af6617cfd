import type { ComponentType } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/state';

export const useOnline = (): boolean => useSelector(({ network }: RootState) => network.online);

/** Gives a component `online`: whether the phone has a connection. */
export const withOnlineStatus = <Props extends { online?: boolean }>(Component: ComponentType<Props>) => {
  const WithOnlineStatus = (props: Omit<Props, 'online'>) => <Component {...(props as Props)} online={useOnline()} />;
  WithOnlineStatus.displayName = `withOnlineStatus(${Component.displayName ?? Component.name})`;
  return WithOnlineStatus;
};
