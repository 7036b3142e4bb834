import { DAY } from '#/core/days';
import { DISCOVERY, type DiscoveryEntry } from '#/data/profile/discovery';

/** An offer that was closed comes back after three weeks. */
export const DISCOVERY_SNOOZE_MS = 21 * DAY;

/** Whether an offer closed at that moment is still put off. */
export const isPutOff = (
  dismissedAt: number | undefined,
  now: number,
  forMs: number = DISCOVERY_SNOOZE_MS,
): boolean => dismissedAt !== undefined && now - dismissedAt < forMs;

/** The module that a section may suggest now. Closed in one section, it is put off in all of them. */
export function pickDiscovery({
  section,
  signal,
  activated = [],
  dismissed = {},
  now,
}: {
  section: DiscoveryEntry['section'];
  /** How much its user has done in the section. */
  signal: number;
  activated?: readonly string[];
  /** By route, when the offer was closed. */
  dismissed?: Readonly<Record<string, number>>;
  now: number;
}): DiscoveryEntry | null {
  return (
    DISCOVERY.find(
      (entry) =>
        entry.section === section &&
        signal >= entry.signal &&
        !activated.includes(entry.route) &&
        !isPutOff(dismissed[entry.route], now),
    ) ?? null
  );
}
