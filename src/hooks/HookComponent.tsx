import { createContext, memo, use, type ComponentType, type ReactNode } from 'react';

interface Parts<DefaultProps> {
  Default?: ComponentType<DefaultProps>;
  Custom?: ComponentType<any>;
  children?: ReactNode;
}

/**
 * Draws what custom code has put into a slot. The app gives such a part more than its place hands over, and a context
 * brings that here, since the hooks know neither the store nor the navigation.
 */
export const CustomPartContext = createContext((Part: ComponentType<any>, inputs: object): ReactNode => (
  <Part {...inputs} />
));

const Chosen = ({ Default, Custom, ...inputs }: Parts<object>) => {
  if (Custom) return use(CustomPartContext)(Custom, inputs);
  return Default ? <Default {...inputs} /> : null;
};

/**
 * A replaceable part of a screen: renders `Custom`, the slot's component, or else the built-in `Default`.
 * It takes the props of `Default`, and any further ones that the slot promises to custom code.
 */
export const HookComponent = memo(Chosen) as <DefaultProps = unknown>(
  props: Parts<DefaultProps> & NoInfer<DefaultProps> & Record<string, unknown>,
) => ReactNode;
