import { flagEnabled, refreshFlags, routeVisible } from '../modules';
import { isProxyConfigured } from '../proxy';

/** Whether there is an AI to ask. A server that doesn't mention one in its flags has one. */
export const hasAI = (): boolean => isProxyConfigured() && flagEnabled('server.ai');

/** Whether a quick action does anything here: without an AI nobody reads the photos of the camera. */
export const isUsable = (route?: string | null): boolean =>
  routeVisible(route) && (route !== 'SmartCapture' || hasAI());

/** Somebody has tapped, and waits. */
const FLAGS_MS = 5000;

/** The same for a tap that needs one: somebody may have connected it since the server was last asked. */
export async function findAI(): Promise<boolean> {
  if (!hasAI() && isProxyConfigured()) await refreshFlags({ timeoutMs: FLAGS_MS });
  return hasAI();
}
