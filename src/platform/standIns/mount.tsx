import type { ReactNode } from 'react';
import { AppRegistry } from 'react-native';
import { StandIns } from './StandIns';

const AppWithStandIns = ({ children }: { children: ReactNode }) => (
  <>
    {children}
    <StandIns />
  </>
);

// Phones draw stand-ins only beside a registered root, so this has to run before the root component does.
AppRegistry.setWrapperComponentProvider(() => AppWithStandIns);

export function mountStandIns() {}
