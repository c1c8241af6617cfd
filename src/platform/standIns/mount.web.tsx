import { createRoot } from 'react-dom/client';
import { StandIns } from './StandIns';

let mounted = false;

/** Stand-ins have a root of their own: they work before the app is drawn and after it crashed. */
export function mountStandIns() {
  if (mounted) return;
  mounted = true;
  const place = document.body.appendChild(document.createElement('div'));
  createRoot(place).render(<StandIns />);
}
