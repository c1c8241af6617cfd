import { Text, type TextProps } from 'react-native';
import { useSpoken } from '../react/useSpoken';

/** What went wrong, where it went wrong. It is read aloud: on phones the role alone doesn't do that. */
export const ErrorText = ({ children, ...props }: Omit<TextProps, 'children'> & { children?: string | null }) => {
  useSpoken(children);
  return (
    <Text role="alert" {...props}>
      {children}
    </Text>
  );
};
