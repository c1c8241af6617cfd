import { StyleSheet, View } from 'react-native';
import { BlockTypes } from '@/store/records/contentBlocks';
import { getSizeWithUnit } from '@/ui/blockStyles';
import { INSET } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';

/** The editor leaves out the height that a new spacer has. */
const USUAL_GAP = 100;

/** A line, or for a spacer a gap. */
export function SeparatorBlock({ block: { type, style }, colors, wrapStyle }: BlockRenderProps) {
  if (type === BlockTypes.CORE_SPACER) return <View style={{ height: getSizeWithUnit(style?.height ?? USUAL_GAP) }} />;
  return <View style={[styles.line, { backgroundColor: style?.backgroundColor || colors.borderColor }, wrapStyle]} />;
}

const styles = StyleSheet.create({ line: { height: StyleSheet.hairlineWidth, marginHorizontal: INSET } });
