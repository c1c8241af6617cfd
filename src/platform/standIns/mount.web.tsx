import { createRoot } from 'react-dom/client';
import '../backButton';
import { StandIns } from './StandIns';

let mounted = false;

/** Stand-ins have a root of their own: they work before the app is drawn and after it crashed. */
export function mountStandIns() {
  if (mounted) return;
  mounted = true;
  const place = document.body.appendChild(document.createElement('div'));
  Object.assign(place.style, { position: 'fixed', inset: '0 0 auto', zIndex: '10000' });
  createRoot(place).render(<StandIns />);
}
