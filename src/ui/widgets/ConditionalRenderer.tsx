/*
 * Calls one of two render functions, depending on whether `condition` is truthy, with the
 * remaining props, children included, but without `condition` itself.
 */
import type { ReactNode } from 'react';

interface Props<Inputs> {
  condition?: unknown;
  renderCondition: (inputs: Inputs) => ReactNode;
  renderDefault: (inputs: Inputs) => ReactNode;
}

/** Puts its children into one of two frames. */
export const ConditionalRenderer = <Inputs extends { children?: ReactNode }>({
  condition,
  renderCondition,
  renderDefault,
  ...inputs
}: Props<Inputs> & Inputs) => (condition ? renderCondition : renderDefault)(inputs as unknown as Inputs);
