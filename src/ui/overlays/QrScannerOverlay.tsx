/*
 * Draws the caller's content and, over it, a fading layer with the camera and a Cancel button. One
 * flag decides everything: it hides the content from screen readers, shows the layer and mounts
 * the camera. The content gets the controls as arguments of its render function; opening passes
 * through the permission question, while a read code, Cancel and a close request from the layer
 * all clear the flag.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import { hasNotch, isIos } from '@/platform/os';
import { requestPermission } from '@/platform/permissions';
import { QrScanner, type QrScannerProps } from '@/platform/qrScanner';
import { AppAlert } from './AppAlert';
import { Behind } from './Behind';
import { FadingLayer } from './FadingLayer';
import { signatureFont } from '../theme/signatureFont';
import { getBottomTabBarHeight } from '../tabBar';
import { DEVICE_WIDTH, TQ_SIGNATURE_ORANGE_COLOR, WHITE_COLOR } from '../theme';

export interface ScannerControls {
  /** Whether the camera may be used. */
  askPermission: () => Promise<boolean>;
  openScanner: () => Promise<void>;
  closeScanner: () => void;
}

interface Props {
  onScanCompleted: (scan: { type: string; data: string }) => void;
  /** "handled" leaves it to the caller when to ask for the camera. */
  askForPermission?: 'on-start' | 'handled';
  buttonTitleStyle?: StyleProp<TextStyle>;
  children?: (controls: ScannerControls) => ReactNode;
}

/** The camera goes on telling what it sees until it is gone from the screen. */
const OneCodeScanner = ({ onRead, style }: QrScannerProps) => {
  // A ref changes at once, whereas state would let a second reading through before the next
  // render. The scanner is unmounted on closing, so each opening starts with a fresh ref and can
  // read again.
  const hasRead = useRef(false);
  const readOnce = (text: string) => {
    if (hasRead.current) return;
    hasRead.current = true;
    onRead(text);
  };
  return <QrScanner onRead={readOnce} style={style} />;
};

/**
 * Any answer other than "granted" counts as a refusal.
 */
const askPermission = async () => (await requestPermission('camera')) === 'granted';

/** A page over which the camera opens to read one QR code. */
export const QrScannerOverlay = ({
  onScanCompleted,
  askForPermission = 'on-start',
  buttonTitleStyle,
  children,
}: Props) => {
  const [isScanning, setIsScanning] = useState(false);
  const closeScanner = () => setIsScanning(false);
  // Permission is asked at every opening, so a grant withdrawn since the start leads to the alert
  // and not to the camera.
  const openScanner = async () => {
    if (await askPermission()) setIsScanning(true);
    else
      AppAlert.openSettingsAlert(
        'Permission Error',
        "Can't access device's camera. Go to settings and grant access to the camera",
      );
  };

  // The answer is dropped here: a refusal at the start stays silent, and the alert comes only when
  // the scanner is opened.
  useEffect(() => {
    if (askForPermission === 'on-start') void askPermission();
  }, [askForPermission]);

  const onRead = (data: string) => {
    // Closing comes before telling the caller, so whatever the caller sets or opens in response is
    // not undone by it.
    closeScanner();
    onScanCompleted({ type: 'qr', data });
  };

  return (
    <>
      <Behind isCovered={isScanning}>{children?.({ openScanner, closeScanner, askPermission })}</Behind>
      <FadingLayer isShown={isScanning} onRequestClose={closeScanner} style={styles.layer}>
        {isScanning && (
          <>
            <OneCodeScanner onRead={onRead} style={styles.camera} />
            <Pressable
              accessibilityRole="button"
              onPress={closeScanner}
              style={[styles.button, { bottom: (isIos && hasNotch() ? 30 : 16) + getBottomTabBarHeight() }]}
            >
              <Text style={[styles.label, buttonTitleStyle]}>Cancel</Text>
            </Pressable>
          </>
        )}
      </FadingLayer>
    </>
  );
};

/**
 * The button's width is worked out once, when the module loads: a 375 wide screen gives 335, and
 * one of 500 stops at 400.
 */
const styles = StyleSheet.create({
  layer: { zIndex: 1 },
  camera: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
  button: {
    position: 'absolute',
    alignSelf: 'center',
    alignItems: 'center',
    width: Math.min(DEVICE_WIDTH - 40, 400),
    paddingVertical: 12,
    borderWidth: 2,
    borderColor: WHITE_COLOR,
    borderRadius: 12,
    backgroundColor: WHITE_COLOR,
  },
  label: {
    fontSize: 18,
    ...signatureFont(),
    fontWeight: 'bold',
    color: TQ_SIGNATURE_ORANGE_COLOR,
  },
});
