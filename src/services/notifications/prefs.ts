import { isRecord, numberOr, readAmount, readMap, readText, recordOr } from '#/core/read';
import { createStored } from '#/storage/stored';

/** What the user wants to hear of, and when. */
export type NotifPrefs = {
  masterEnabled: boolean;
  schoolPayments: boolean;
  agendaEvents: boolean;
  selfcareDaily: boolean;
  selfcareDailyHour: number;
  selfcareDailyMinute: number;
  cleaningDaily: boolean;
  cleaningDailyHour?: number;
  cleaningDailyMinute?: number;
  exerciseDaily: boolean;
  exerciseDailyHour?: number;
  exerciseDailyMinute?: number;
  budgetLogDaily: boolean;
  budgetLogDailyHour: number;
  budgetLogDailyMinute: number;
  /** Hours in which wellness notices wait; everything else comes when it is due. */
  quietEnabled: boolean;
  quietStart: number;
  quietStartMinute?: number;
  quietEnd: number;
  quietEndMinute?: number;
  /** The most wellness notices of a day. */
  bienestarDailyCap: number;
};

export const DEFAULTS: Readonly<NotifPrefs> = {
  masterEnabled: true,
  schoolPayments: true,
  agendaEvents: true,
  selfcareDaily: true,
  selfcareDailyHour: 8,
  selfcareDailyMinute: 0,
  cleaningDaily: false,
  exerciseDaily: false,
  budgetLogDaily: false,
  budgetLogDailyHour: 21,
  budgetLogDailyMinute: 0,
  quietEnabled: true,
  quietStart: 22,
  quietEnd: 7,
  bienestarDailyCap: 3,
};

const CATEGORIES = [
  'schoolPayments',
  'agendaEvents',
  'selfcareDaily',
  'cleaningDaily',
  'exerciseDaily',
  'budgetLogDaily',
] as const;
export type NotifCategory = (typeof CATEGORIES)[number];

const DAILY = {
  selfcareDaily: { hour: 8, minute: 0 },
  exerciseDaily: { hour: 8, minute: 0 },
  cleaningDaily: { hour: 10, minute: 0 },
  budgetLogDaily: { hour: 21, minute: 0 },
} as const;

/** The reminders that come at a time the user picks. */
export type DailyCategory = keyof typeof DAILY;
export const isDailyCategory = (category: string): category is DailyCategory =>
  Object.hasOwn(DAILY, category);

type Clock = { hour: number; minute: number };

const upTo = (value: unknown, most: number, usual: number): number =>
  Number.isInteger(value) && (value as number) >= 0 && (value as number) <= most ? (value as number) : usual;

export const dailyTime = (prefs: NotifPrefs, category: DailyCategory): Clock => ({
  hour: upTo(prefs[`${category}Hour`], 23, DAILY[category].hour),
  minute: upTo(prefs[`${category}Minute`], 59, DAILY[category].minute),
});

/** Unknown fields of a later version stay; a field of the wrong type takes its default. */
function readPrefs(value: unknown): NotifPrefs {
  const known = Object.entries(recordOr(value)).filter(([name, field]) => {
    const usual = DEFAULTS[name as keyof NotifPrefs];
    const isNumber = /(Hour|Minute)$/.test(name);
    return usual === undefined ? !isNumber || typeof field === 'number' : typeof usual === typeof field;
  });
  return { ...DEFAULTS, ...Object.fromEntries(known) };
}

export const notifPrefs = createStored<NotifPrefs>({
  key: '@gavro:notifPrefs',
  initial: DEFAULTS,
  read: readPrefs,
});

export const getNotifPrefs = (): Promise<NotifPrefs> => notifPrefs.get();

export async function setNotifPrefs(patch: Partial<NotifPrefs>): Promise<NotifPrefs> {
  await notifPrefs.set((prefs) => ({ ...prefs, ...recordOr(patch) }));
  return notifPrefs.get();
}

/** With everything switched off no category is on. */
export async function isCategoryEnabled(category: NotifCategory): Promise<boolean> {
  const prefs = await getNotifPrefs();
  return CATEGORIES.includes(category) && prefs.masterEnabled && prefs[category];
}

/** A daily wellness notice: it takes up its slot on every day until it is cancelled. */
export type Standing = { id: string | null; atMs: number; kind: string | null };

/** What `wellnessGate.ts` needs to know: the wellness notices of the last days, and those that come every day. */
export type NotifGateState = { ledger: Record<string, number>; standing: Record<string, Standing> };

const readStanding = (value: unknown): Standing | null =>
  isRecord(value)
    ? { id: readText(value.id), atMs: numberOr(value.atMs, 0), kind: readText(value.kind) }
    : null;

/** Reads the stored state, whatever it holds. */
export function normalizeState(state: unknown): NotifGateState {
  const { ledger, standing } = recordOr(state);
  return { ledger: readMap(ledger, readAmount), standing: readMap(standing, readStanding) };
}

const gateState = createStored<NotifGateState>({
  key: '@gavro:notifLedger',
  initial: { ledger: {}, standing: {} },
  read: normalizeState,
});

export const getNotifState = (): Promise<NotifGateState> => gateState.get();

/** Every change starts from the latest state; null leaves everything as it is. */
export async function updateNotifState(
  change: (state: NotifGateState) => NotifGateState | null,
): Promise<NotifGateState> {
  await gateState.get();
  await gateState.set((state) => change(state) ?? state);
  return gateState.get();
}
