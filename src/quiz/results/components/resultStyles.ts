import { StyleSheet } from 'react-native';
import { FontWeights } from '@/ui/theme';

/** Custom parts of the results get these as `styles`. */
export const resultStyles = StyleSheet.create({
  button: { width: '100%' },
  stats: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 4 },
  viewButton: {
    alignSelf: 'center',
    minHeight: 40,
    marginTop: 4,
    paddingHorizontal: 24,
    borderRadius: 20,
    borderWidth: 1,
    backgroundColor: 'transparent',
  },
  labelStyle: { fontWeight: FontWeights.medium },
});

export interface Styled {
  styles: typeof resultStyles;
}

/** The average is drawn this faintly beside the member's own score. */
export const AVERAGE_OPACITY = 0.19;
