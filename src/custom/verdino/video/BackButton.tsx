/*
 * Draws the round button that leaves a screen, as a chevron or, with `close`, as a cross.
 */
import { StyleSheet, TouchableOpacity } from 'react-native';
import { useTranslation, viewRTLStyleFix } from '@/kit';
import { BackChevron, CloseIcon } from '../kit/VerdinoIcons';

interface Props {
  goBack: () => void;
  backgroundColor?: string;
  color?: string;
  close?: boolean;
}

/**
 * `close` changes the icon and the spoken label, not the action. The press is wrapped so that
 * `goBack` gets no event as an argument.
 */
export function BackButton({ goBack, backgroundColor, color, close = false }: Props) {
  const { t } = useTranslation();
  const Icon = close ? CloseIcon : BackChevron;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={t(close ? 'common:close' : 'common:back')}
      activeOpacity={0.8}
      hitSlop={5}
      onPress={() => goBack()}
      style={[styles.button, { backgroundColor: backgroundColor || '#000' }, viewRTLStyleFix()]}
    >
      <Icon size={18} color={color || '#fff'} />
    </TouchableOpacity>
  );
}

/**
 * A radius above half the width, here 17, still gives a full circle.
 */
const styles = StyleSheet.create({
  button: { width: 34, height: 34, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
});
