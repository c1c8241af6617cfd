import { Gradient } from './pictures';

/** Keeps white words readable on a light picture. */
export const Shade = () => <Gradient colors={['transparent 50%', 'rgba(0, 0, 0, 0.65)']} />;
