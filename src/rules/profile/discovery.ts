import { DAY } from '#/core/days';
import { fold } from '#/core/text';
import { DISCOVERY, type DiscoveryEntry, NAMED } from '#/data/profile/discovery';

/** An offer that was closed comes back after three weeks. */
const DISCOVERY_SNOOZE_MS = 21 * DAY;

/** Whether an offer closed at that moment is still put off. */
const isPutOff = (dismissedAt: number | undefined, now: Date): boolean =>
  dismissedAt !== undefined && now.getTime() - dismissedAt < DISCOVERY_SNOOZE_MS;

type Named = {
  habits: readonly { name: string }[];
  reminders: readonly { title: string }[];
  agenda: readonly { title: string }[];
  payments: readonly { name: string }[];
  budget: { expenses: readonly { note?: string }[] };
};

/** Of ten years only the latest are read. */
const LATEST = 100;

/** Whether somebody seems to have a pet or a car, by what they have written down. */
export function isNamed(
  route: DiscoveryEntry['route'],
  { habits, reminders, agenda, payments, budget }: Named,
): boolean {
  const words = NAMED[route];
  const written = () => [
    ...[...habits, ...payments].map(({ name }) => name),
    ...[...reminders, ...agenda.slice(-LATEST)].map(({ title }) => title),
    ...budget.expenses.slice(-LATEST).map(({ note }) => note ?? ''),
  ];
  return !words || written().some((text) => words.test(fold(text)));
}

/** The module that a section may suggest now. Closed in one section, it is put off in all of them. */
export function pickDiscovery({
  section,
  signal,
  activated = [],
  dismissed = {},
  concerns = () => true,
  now = new Date(),
}: {
  section: DiscoveryEntry['section'];
  /** How much its user has done in the section. */
  signal: number;
  activated?: readonly string[];
  /** By route, when the offer was closed. */
  dismissed?: Readonly<Record<string, number>>;
  /** Whether somebody has what the module is for. */
  concerns?: (route: DiscoveryEntry['route']) => boolean;
  now?: Date;
}): DiscoveryEntry | null {
  return (
    DISCOVERY.find(
      (entry) =>
        entry.section === section &&
        signal >= entry.signal &&
        !activated.includes(entry.route) &&
        !isPutOff(dismissed[entry.route], now) &&
        concerns(entry.route),
    ) ?? null
  );
}
