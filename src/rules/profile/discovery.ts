import { DAY } from '#/core/days';
import { DISCOVERY, type DiscoveryEntry } from '#/data/profile/discovery';

/** An offer that was closed comes back after three weeks. */
const DISCOVERY_SNOOZE_MS = 21 * DAY;

/** Whether an offer closed at that moment is still put off. */
const isPutOff = (dismissedAt: number | undefined, now: Date): boolean =>
  dismissedAt !== undefined && now.getTime() - dismissedAt < DISCOVERY_SNOOZE_MS;

/** The module that a section may suggest now. Closed in one section, it is put off in all of them. */
export function pickDiscovery({
  section,
  signal,
  activated = [],
  dismissed = {},
  now = new Date(),
}: {
  section: DiscoveryEntry['section'];
  /** How much its user has done in the section. */
  signal: number;
  activated?: readonly string[];
  /** By route, when the offer was closed. */
  dismissed?: Readonly<Record<string, number>>;
  now?: Date;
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
