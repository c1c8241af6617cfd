/*
 * Lays a menu over the app that opens when the phone is shaken. On each render the entries are
 * worked out from the external code setup, the kind of build, the site's developer access and the
 * development session. With no entries there is neither a shake listener nor a layer. Choosing an
 * entry closes the menu first and runs its action a frame later.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { getExternalCodeSetup } from '@/hooks';
import { navigateToRoute } from '@/navigation/service';
import { hasNotch, isIos } from '@/platform/os';
import { onShake } from '@/platform/shake';
import { Features, isTestApp, shouldFeatureBeEnabled } from '@/store/config';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Behind } from '@/ui/overlays/Behind';
import { FadingLayer } from '@/ui/overlays/FadingLayer';
import { TQ_SIGNATURE_ORANGE_COLOR, useTheme } from '@/ui/theme';
import { getDevSessionManager } from '../development';
import { useSessionInfo } from '../development/useSessionInfo';

/**
 * An entry may lack onPress, as 'Switch App' does when no handleResetAppSwitch was passed;
 * choosing it then just closes the menu.
 */
interface MenuItem {
  title: string;
  onPress?: () => unknown;
}

interface Situation {
  dispatch: Dispatch;
  /** Whether the site lets developers in. */
  hasDevAccess: boolean;
  hasActiveDevSession: boolean;
  /** Back to the screen where another app is chosen. */
  handleResetAppSwitch?: () => void;
}

const sessionItems = (): MenuItem[] => {
  const manager = getDevSessionManager();
  return [
    { title: 'Reload', onPress: () => manager.reload() },
    { title: 'End Session', onPress: () => manager.end() },
  ];
};

/**
 * Each step needs the one before: without developer access an active session adds nothing, so only
 * 'Switch Connected Site' is left. The session manager is asked for only when both flags hold.
 */
const developerItems = ({ dispatch, hasDevAccess, hasActiveDevSession }: Situation): MenuItem[] => [
  { title: 'Switch Connected Site', onPress: () => dispatch(navigateToRoute('DevelopmentSiteScreen')) },
  ...(hasDevAccess
    ? [{ title: 'Development Session', onPress: () => dispatch(navigateToRoute('DevelopmentSessionScreen')) }]
    : []),
  ...(hasDevAccess && hasActiveDevSession ? sessionItems() : []),
];

/**
 * The first rule that fits wins. A sandbox empties the list, custom entries included. An enabled
 * app switch replaces the developer entries, even in a test app with a session: 'Switch App,
 * Custom'. Otherwise a test app gets the developer entries and other builds only the custom ones,
 * which come last in either case.
 */
export const getShakeMenuItems = (situation: Situation): MenuItem[] => {
  const { appInitialisationApi, configApi, shakeManagerApi } = getExternalCodeSetup();
  if (appInitialisationApi.sandboxEnabled) return [];
  if (configApi.appSwitchEnabled)
    return [{ title: 'Switch App', onPress: situation.handleResetAppSwitch }, ...shakeManagerApi.menuItems];
  return [...(isTestApp() ? developerItems(situation) : []), ...shakeManagerApi.menuItems];
};

interface RowProps {
  title: string;
  onPress: () => void;
  isLast?: boolean;
  isCancel?: boolean;
}

/**
 * The cancel look wins over the divider, so isLast matters only for the entries, where the last
 * one has no line below it.
 */
const Row = ({ title, onPress, isLast, isCancel }: RowProps) => {
  const { colors } = useTheme();
  const color = getExternalCodeSetup().configApi.appSwitchEnabled ? TQ_SIGNATURE_ORANGE_COLOR : colors.primaryColor;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        isCancel ? styles.cancel : !isLast && styles.divided,
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.title, { color }, isCancel && styles.cancelTitle]}>{title}</Text>
    </Pressable>
  );
};

interface Props {
  handleResetAppSwitch?: () => void;
  children: ReactNode;
}

/** A shake of the phone opens what developers and custom code offer, above the whole app. */
export const ShakeMenu = ({ handleResetAppSwitch, children }: Props) => {
  const dispatch = useDispatch<Dispatch>();
  const hasDevAccess = useAppSelector((state) => shouldFeatureBeEnabled(Features.DEV_ACCESS, state));
  const { appConnected: hasActiveDevSession } = useSessionInfo();
  const [isOpen, setIsOpen] = useState(false);
  const menuItems = getShakeMenuItems({ dispatch, hasDevAccess, hasActiveDevSession, handleResetAppSwitch });
  const hasItems = menuItems.length > 0;

  // Depends on whether there are entries, not on the list, which is a new array on every render
  // and would renew the listener each time. What onShake returns serves as the clean-up.
  useEffect(() => (hasItems ? onShake(() => setIsOpen(true)) : undefined), [hasItems]);

  const close = () => setIsOpen(false);
  // Closing comes first, and the action waits for the next frame, so that it doesn't run within
  // the press that closes the menu. Its result is dropped.
  const choose = ({ onPress }: MenuItem) => {
    close();
    if (typeof onPress === 'function') requestAnimationFrame(() => void onPress());
  };

  // The children keep their place whether or not there are entries, so the app isn't mounted anew
  // when the first entry appears. The position in the key keeps two entries with the same title
  // apart.
  return (
    <>
      <Behind isCovered={isOpen}>{children}</Behind>
      {hasItems && (
        <FadingLayer isShown={isOpen} onRequestClose={close} style={styles.layer}>
          <View style={styles.items}>
            {menuItems.map((item, at) => (
              <Row
                key={`${at}-${item.title}`}
                title={item.title}
                isLast={at === menuItems.length - 1}
                onPress={() => choose(item)}
              />
            ))}
          </View>
          <Row isCancel title="Cancel" onPress={close} />
        </FadingLayer>
      )}
    </>
  );
};

/**
 * The entries clip their rows to the rounded corners; the cancel row stands outside that box and
 * so has a radius of its own. The bottom padding is 32 on an iOS phone with a notch and 20
 * elsewhere.
 */
const styles = StyleSheet.create({
  layer: {
    zIndex: 1000,
    justifyContent: 'flex-end',
    padding: 10,
    paddingBottom: isIos && hasNotch() ? 32 : 20,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  items: { borderRadius: 10, overflow: 'hidden' },
  row: { padding: 18, backgroundColor: '#ececec' },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: '#A4A4A4' },
  cancel: { marginTop: 6, borderRadius: 10, backgroundColor: '#ffffff' },
  pressed: { backgroundColor: '#D0D0CF' },
  title: { fontSize: 20, textAlign: 'center' },
  cancelTitle: { fontWeight: '600' },
});
