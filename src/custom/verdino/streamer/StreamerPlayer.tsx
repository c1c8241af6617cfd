import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { lockOrientation, useAppSelector } from '@/kit';
import { useStatusBar } from '../kit/useStatusBar';
import type { Texts } from '../types';
import { VideoPlayer, type Movie } from '../video/VideoPlayer';
import type { ScreenProps } from './records';

export interface PlayerParams extends Texts<'color' | 'bgColor' | 'iconColor'> {
  movie: Movie;
  collection_id?: number;
}

/** Some tablets refuse to be held. */
export const holdScreen = (orientation: Parameters<typeof lockOrientation>[0]) =>
  lockOrientation(orientation).catch(() => {});

/** The details screen beneath turns the phone upright again, however this one is left. */
export function StreamerPlayer({ navigation, route }: ScreenProps<PlayerParams>) {
  const { token, website = '', ...inputs } = route.params;
  const user = useAppSelector(({ auth }) => Number(auth.user?.user_id) || 0);
  // A notification can open another screen over the film.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    void holdScreen('landscapeLeft');
    return () => void holdScreen('portrait');
  }, [isFocused]);
  useStatusBar('light', '#000');
  const goBack = () => {
    navigation.goBack();
    void holdScreen('any');
  };
  return (
    <VideoPlayer {...inputs} isCovered={!isFocused} user={user} website={website} cdnToken={token} goBack={goBack} />
  );
}
