import { memo, type ComponentType, type ReactNode } from 'react';

type Props<Inputs> = Inputs & {
  Default?: ComponentType<any>;
  Custom?: ComponentType<any>;
  children?: ReactNode;
};

const Chosen = <Inputs extends object>({ Default, Custom, children, ...inputs }: Props<Inputs>) => {
  const Part = Custom || Default;
  if (!Part) return null;
  return children === undefined ? <Part {...inputs} /> : <Part {...inputs}>{children}</Part>;
};

/** A replaceable part of a screen: draws `Custom`, the slot's component, or else the built-in `Default`. */
export const HookComponent = memo(Chosen) as typeof Chosen;
