import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Translate } from '@/i18n';
import { exitApp } from '@/platform/backButton';
import { CoverWindow } from '@/platform/coverWindow';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BlurLayer } from '@/ui/overlays/BlurLayer';
import { useAppCover } from './useAppCover';
import { useUnlockPrompt } from './useUnlockPrompt';

interface Props {
  /** Locks when it becomes true, as at the end of each start. */
  forceShow: boolean;
  t: Translate;
}

/** Android only tints what lies behind, which could still be read. */
const Cover = () => <View style={styles.cover}>{isIos && <BlurLayer over="#141414" />}</View>;

const Lock = ({ forceShow, t }: Props) => {
  const authenticating = useRef(false);
  const { cover, unlock } = useAppCover(forceShow, authenticating);
  const isLocked = cover === 'locked';
  useUnlockPrompt(isLocked, { unlock, authenticating, t });

  return (
    <>
      {/* The system takes a moment to open a window: until then this hides the app. */}
      {cover && (
        <View style={styles.first}>
          <Cover />
        </View>
      )}
      <CoverWindow visible={cover !== undefined} fades={!isLocked} onRequestClose={isLocked ? exitApp : undefined}>
        <Cover />
      </CoverWindow>
    </>
  );
};

/** Hides the app while it isn't in front, and keeps it hidden until the member has shown who they are. */
export const AppLockOverlay = (props: Props) => {
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  return isLoggedIn && <Lock {...props} />;
};

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: isIos ? undefined : '#141414' },
  first: { ...StyleSheet.absoluteFill, zIndex: 1000 },
});
