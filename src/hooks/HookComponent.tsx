import { memo, type ComponentType, type ReactNode } from 'react';

interface Parts<DefaultProps> {
  Default?: ComponentType<DefaultProps>;
  Custom?: ComponentType<any>;
  children?: ReactNode;
}

const Chosen = ({ Default, Custom, children, ...inputs }: Parts<object>) => {
  const Part = Custom || Default;
  if (!Part) return null;
  return children === undefined ? <Part {...inputs} /> : <Part {...inputs}>{children}</Part>;
};

/**
 * A replaceable part of a screen: renders `Custom`, the slot's component, or else the built-in `Default`.
 * It takes the props of `Default`, and any further ones that the slot promises to custom code.
 */
export const HookComponent = memo(Chosen) as <DefaultProps = unknown>(
  props: Parts<DefaultProps> & NoInfer<DefaultProps> & Record<string, unknown>,
) => ReactNode;
