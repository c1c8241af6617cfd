/*
 * Shows a local image in a bottom modal, with a header to close it or share it. The uri controls
 * everything: the modal is visible while there is one, and the parent closes it by clearing the
 * uri in onClose. A share that is rejected is ignored, and the preview stays open.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { isColorDark } from '@/lib/colors';
import { isIos } from '@/platform/os';
import { share } from '@/platform/share';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { IconButton } from '@/ui/icons';
import { useImageSize } from '@/ui/images';
import { BottomModal } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';

interface Props {
  /** A file on the phone; without one the preview is closed. */
  uri?: string;
  title?: string;
  onClose: () => void;
}

/**
 * The bar behind a light header: see-through on iOS, nearly white elsewhere.
 */
const LIGHT_BAR = isIos ? 'transparent' : 'rgba(250, 250, 250, 1)';

/** Shows a small image at its own size; the phone's viewer would blow it up. */
export const ImagePreview = ({ uri, title, onClose }: Props) => {
  const { t, global, colors } = useLook();
  // Nothing is drawn until the size is known. It then sets the width and height of the image, and
  // the maximum of 100% in the styles shrinks one that is larger than the body, with "contain"
  // keeping its proportions.
  const size = useImageSize(uri, false);
  return (
    <BottomModal visible={Boolean(uri)} onRequestClose={onClose} modalProps={{ style: styles.sheet }}>
      <FakeHeader
        // A dark header's texts are light, and would be lost on the light bar.
        headerBgColor={isColorDark(colors.headerBg) ? colors.headerBg : LIGHT_BAR}
        style={global.bottomBorder}
        headerLeft={<HeaderTextButton isFirst hitSlop={12} label={t('common:done')} onPress={onClose} />}
        headerTitle={
          <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
            {title}
          </Text>
        }
        headerRight={
          <IconButton
            icon={{ fontIconName: 'share-square', weight: 400 }}
            tintColor={colors.headerIconColor}
            accessibilityLabel={t('common:share')}
            pressHandler={() => share({ title: 'Share file', url: uri }).catch(() => {})}
          />
        }
      />
      <View style={styles.body}>
        {uri && size ? <Image source={{ uri }} resizeMode="contain" style={[size, styles.image]} /> : null}
      </View>
    </BottomModal>
  );
};

const styles = StyleSheet.create({
  sheet: { flexGrow: 1, backgroundColor: '#fff' },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  image: { maxWidth: '100%', maxHeight: '100%' },
});
