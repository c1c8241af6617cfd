/*
 * Passes the build configuration down the component tree through a context, and as a prop to
 * components wrapped with `withBuildConfig`.
 */
import { createContext, useContext, type ComponentType } from 'react';
import type { BuildConfig } from './buildConfig';

export const BuildConfigContext = createContext<Partial<BuildConfig>>({});

/** The component with `buildConfig` among its props. */
export function withBuildConfig<Props extends object>(
  Component: ComponentType<Props & { buildConfig: Partial<BuildConfig> }>,
) {
  // `buildConfig` follows the spread, so a prop of that name can't replace it.
  const WithBuildConfig = (props: Props) => <Component {...props} buildConfig={useContext(BuildConfigContext)} />;
  WithBuildConfig.displayName = `withBuildConfig(${Component.displayName || Component.name || 'Component'})`;
  return WithBuildConfig;
}
