import { StyleSheet } from 'react-native';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { GUTTER, useTheme } from '@/ui/theme';

interface Props {
  label: string;
  onPress: () => unknown;
  isBusy?: boolean;
  debounce?: number;
}

/** Of the screens on which members see and edit their fields. The next word can be pressed at once. */
export const HeaderButton = ({ debounce = 300, ...props }: Props) => {
  const { global } = useTheme();
  return (
    <HeaderTextButton
      {...props}
      key={props.label}
      debounce={debounce}
      style={styles.button}
      textStyle={global.headerText}
    />
  );
};

const styles = StyleSheet.create({ button: { paddingHorizontal: GUTTER } });
