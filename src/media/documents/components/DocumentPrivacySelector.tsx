/*
 * Shows the chosen privacy as a chip and opens the picker when pressed. Only the open state is
 * kept here: the choice belongs to the parent, which gets it through onSelectPrivacy and passes it
 * back as privacy.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { capitalizeString } from '@/lib/text';
import type { SheetOption } from '@/ui/filters';
import { Icon } from '@/ui/icons';
import { withChoice } from '@/ui/pickers';
import { useLook } from '@/ui/theme/look';
import { getDocumentPrivacyIcon } from '../../privacy/icons';
import { DocumentPrivacyPicker } from './DocumentPrivacyPicker';

interface Props {
  /** Until the member chooses, the site decides. */
  privacy?: SheetOption;
  onSelectPrivacy: (option: SheetOption) => unknown;
}

/**
 * Only for display. The parent isn't told of this value, so its own privacy stays undefined until
 * the member picks one.
 */
const initial = { value: 'public', text: 'Public' };

/** The chip that says who will see a new document or folder. */
export const DocumentPrivacySelector = ({ privacy: chosen = initial, onSelectPrivacy }: Props) => {
  const { t, global, colors } = useLook();
  const text = capitalizeString(chosen.text);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Pressable
        role="button"
        aria-label={withChoice(t('activities:audience'), text)}
        hitSlop={6}
        onPress={() => setIsOpen(true)}
        style={[styles.chip, { borderColor: colors.borderColor }]}
      >
        <Icon icon={getDocumentPrivacyIcon(chosen.value)} size={15} tintColor={colors.textColor} />
        <Text style={[global.text, styles.text]}>{text}</Text>
      </Pressable>
      <DocumentPrivacyPicker
        visible={isOpen}
        selectedPrivacy={chosen.value}
        onPrivacySelect={onSelectPrivacy}
        onRequestClose={() => setIsOpen(false)}
      />
    </>
  );
};

/**
 * The radius is half the minimum height, 16 of 32, which rounds the ends fully. With a hitSlop of
 * 6 above and below, the touch height comes to 44.
 */
const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
  },
  text: { fontSize: 14 },
});
