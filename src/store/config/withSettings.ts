import { connect } from 'react-redux';
import { getPlatformSettings, type WithConfig, type WithSettings } from './selectors';

/** Gives a screen the platform's options as `settings`. */
export const withSettings = connect((state: WithSettings & WithConfig) => ({ settings: getPlatformSettings(state) }));
