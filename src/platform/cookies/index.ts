import { phoneModule } from '../phoneModule';

/** Also those of the web views. */
export async function clearCookies(): Promise<void> {
  await phoneModule?.clearCookies();
}
