import type { TextStyle } from 'react-native';
import { hasFont } from '@/platform/fonts';
import { FontWeights, TQ_SIGNATURE_FONT_FAMILY } from './index';

/** For what shows in no site's look; where the font isn't built in, the phone's own comes next to it. */
export const signatureFont = (): TextStyle =>
  hasFont(TQ_SIGNATURE_FONT_FAMILY.medium)
    ? { fontFamily: TQ_SIGNATURE_FONT_FAMILY.medium }
    : { fontWeight: FontWeights.medium };
