/*
 * Follows one thing that needs doing, such as a bill, a car paper or a pet's worming, through a
 * run of mornings and checks that the places asking for it agree. Each case stores its thing in a
 * freshly loaded app, then a loop moves the faked clock to the next day, gathers the places that
 * still ask, and compares them. The tick happens at the end of one day, and from the next morning
 * every place must be silent. The cases share the module-level app, so their functions may only
 * run after the setup hook has filled it.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addDays, type DayKey, dayKey, daysBetween, lastDays } from '#/core/days';
import { normalizeReminder } from '#/rules/agenda/record';
import { isReminderDone, nextTimeOf } from '#/rules/agenda/reminder';
import { upcomingLifeDeadlines } from '#/rules/assistant/caseFile';
import { buildHomeAgenda } from '#/rules/home/agenda';
import { buildHogarState } from '#/rules/household/hogar';
import { normalizePayment } from '#/rules/household/payments';
import { readSchoolPayment } from '#/rules/household/school';
import { duesOf } from '#/rules/money/bills/dues';
import { readDebt, readSubscription } from '#/rules/money/record';
import { needsOf } from '#/rules/pets/next';
import { readPet } from '#/rules/pets/record';
import { roadsAhead } from '#/rules/vehicles/road';
import { dueName } from '#/rules/vehicles/words';
import { readAssignment } from '#/rules/work/record';
import { listScheduled } from '#/services/notifications/schedule';
import { reminders } from '#/services/reminders/registry';
import { addEvent, toggleEvent } from '#/state/actions/agenda';
import { bookExpenses, payCharge, payPayment, paySchool } from '#/state/actions/money';
import { toggleReminder } from '#/state/actions/reminders';
import { toggleAssignment } from '#/state/actions/study';
import { addMaintenance, addVehicle, finishReminder, saveDocument } from '#/state/actions/vehicles';
import { createRunningApp, type RunningApp } from '#/state/running';
import { Store } from '#/state/store';
import { vault } from '#/storage/vault';
import { everyArea } from '.';

/**
 * Day keys are compared as plain strings here, which works because year-month-day text sorts in
 * date order.
 */
const DUE = '2026-05-20';
type App = RunningApp['state'];

/** The tests share what is stored. */
const LISTS = [
  'setAgenda',
  'setAssignments',
  'setDebts',
  'setPayments',
  'setPets',
  'setReminders',
  'setSchool',
  'setSubscriptions',
  'setVehicles',
] as const;

/**
 * Replaced before each test. The functions in KINDS read it when called, so they act on the
 * current test's app.
 */
let app: App;
let leave: (() => void)[];
/**
 * A date-time without a zone is read as local time, so it is eight in the morning of that day
 * wherever the tests run.
 */
const wake = (day: DayKey) => vi.setSystemTime(new Date(`${day}T08:00`));

// Only Date is faked: the database and other awaited work still need real timers to finish. The
// lists are emptied after the load, since loading would otherwise bring in what an earlier test
// stored. An area without a reminders loader gives undefined and adds no sources.
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-06T08:00') });
  vi.stubGlobal('Notification', { permission: 'granted' });
  const running = createRunningApp(new Store(vault));
  await running.store.load();
  app = running.state;
  for (const list of LISTS) app[list](() => []);
  app.setBudget((budget) => ({ ...budget, expenses: [] }));
  const areas = await Promise.all(everyArea.map(({ reminders: load }) => load?.()));
  const sources = areas.flatMap((area) => Object.entries(area?.sources(running) ?? {}));
  leave = sources.map(([name, source]) => reminders.register(name, source));
});

// The sources were built from this test's app, so they are withdrawn before the next test
// registers its own under the same names.
afterEach(() => {
  for (const stop of leave) stop();
});

/** Who asks for a thing on this morning, by a word of its name. */
async function asking(word: string): Promise<string[]> {
  // Without the await on arm, the schedule read below might not yet reflect this morning's date
  // and state.
  const today = dayKey();
  await reminders.arm();
  // Only the text is lowered, so a word must be given in lower case and with its accents: 'itv'
  // finds 'ITV · Clio'. Missing text never matches.
  const has = (text?: string | null) => Boolean(text?.toLowerCase().includes(word));
  const notices = (await listScheduled()).filter(({ trigger, content }) => {
    // A notice with a time counts only on its own day, so one set for 20 May is ignored on the
    // 19th. One without a time counts every morning.
    const { at } = trigger as { at?: number };
    return has(content.body) && (at === undefined || dayKey(at) === today);
  });
  const household = buildHogarState({ ...app, visits: [] }, today);
  // There is no lower limit, so overdue things stay near: -3 and 14 pass, 15 and null do not.
  const near = (left: number | null) => left !== null && left <= 14;
  // Collects the names still open on each area's own page. The done check on reminders must come
  // before nextTimeOf, whose result is assumed to exist. Assignments have no window of days and
  // stay until done.
  const page = [
    ...roadsAhead(app, today).flatMap(({ dues }) =>
      dues.filter(({ daysLeft }) => near(daysLeft)).map(dueName),
    ),
    ...duesOf(app, today).flatMap(({ name, left, isTaken }) => (near(left) && !isTaken ? name : [])),
    ...app.reminders.flatMap((one) =>
      !isReminderDone(one, today) && near(daysBetween(today, dayKey(nextTimeOf(one)!))) ? one.title : [],
    ),
    ...app.pets.flatMap((pet) =>
      needsOf(pet, { ...app, meds: [], visits: [] }, new Date()).flatMap(({ name, day }) =>
        day <= addDays(today, 14) ? name : [],
      ),
    ),
    ...app.assignments.flatMap(({ title, done }) => (done ? [] : title)),
  ];
  // Events are left out of home because a ticking event bears the same word as the thing it
  // settles and would look like a request. Pet care in the household summary must also be near,
  // while its vehicle and payment count at any distance.
  const places = {
    home: buildHomeAgenda(app, today).some(
      // A renewed paper is still asked for its new date.
      ({ key, title, done, kind }) => has(title) && !done && kind !== 'event' && !key.startsWith('newDate:'),
    ),
    notice: notices.length > 0,
    page: page.some(has),
    hogar:
      has(household.nextVehicle?.title) ||
      (near(household.nextPetCare?.daysLeft ?? null) && has(household.nextPetCare?.title)) ||
      has(household.nextPayment?.title),
    deadlines: upcomingLifeDeadlines(app, { today, withinDays: 14 }).some(({ title }) => has(title)),
  };
  return Object.entries(places).flatMap(([place, asks]) => (asks ? place : []));
}

/**
 * Fields in more win over the defaults, so a line is dated today unless a case gives another date.
 */
const fromBank = (note: string, amount: number, more: object = {}) => ({
  ...{ amount, note, category: 'servicios', date: dayKey(), source: 'statement' },
  ...more,
});
const noon = `${DUE}T12:00`;
const car = (more: object) => addVehicle(app, { id: 'v', name: 'Clio', ...more });
/**
 * Adds an event for today and marks it done at once. With no source, only its title and date can
 * tie it to the thing.
 */
const event = (title: string, source?: string) =>
  toggleEvent(app, addEvent(app, { title, date: `${dayKey()}T10:00`, source })!.id);
/**
 * Returns a function so that the car is added inside the test, once app exists.
 */
const paper = (kind: 'itv' | 'insurance') => () => car({ documents: [{ id: 'd', kind, expiryISO: noon }] });
/**
 * The keys of ticks become test names, and each tick runs in its own test.
 */
const KINDS: Record<string, { word: string; add: () => unknown; ticks: Record<string, () => unknown> }> = {
  inspection: {
    word: 'itv',
    add: paper('itv'),
    ticks: {
      // The paper keeps its expiry of 20 May, so the recorded inspection alone has to silence it.
      service: () => addMaintenance(app, 'v', { type: 'inspection', dateISO: dayKey() }),
      typed: () => event('ITV del coche'),
      planned: () => event('ITV · Clio', 'vehicle:v:d'),
      // Reuses the id 'd' with a new expiry, far outside the 14 days that count as near.
      date: () => saveDocument(app, 'v', { id: 'd', kind: 'itv', expiryISO: '2028-05-20' }),
    },
  },
  insurance: {
    word: 'seguro',
    add: paper('insurance'),
    ticks: {
      planned: () => event('Seguro · Clio', 'vehicle:v:d'),
      typed: () => event('Renovar el seguro del coche'),
      date: () => saveDocument(app, 'v', { id: 'd', kind: 'insurance', expiryISO: '2027-05-20' }),
    },
  },
  oil: {
    word: 'aceite',
    // The last change was on 20 November 2025, six months to the day before DUE.
    add: () =>
      car({ maintenance: [{ type: 'oil', dateISO: '2025-11-20T12:00' }], announced: { oil: '2025-11-20' } }),
    ticks: {
      service: () => addMaintenance(app, 'v', { type: 'oil', dateISO: dayKey() }),
      typed: () => event('Cambio de aceite del coche'),
    },
  },
  'reminder of the car': {
    word: 'aceite',
    add: () => car({ reminders: [{ id: 'r', kind: 'oil', dueISO: DUE, dueOdo: null, note: null }] }),
    ticks: {
      done: () => finishReminder(app, 'v', 'r'),
      // Names no reminder: only the type 'oil' links this service to the one stored on the car.
      service: () => addMaintenance(app, 'v', { type: 'oil', dateISO: dayKey() }),
      planned: () => event('Aceite · Clio', 'vehicle:v:r'),
    },
  },
  bill: {
    word: 'luz',
    add: () => {
      // April's line carries the key of payment p. The bank tick in May has no key and never says
      // 'Luz', so it must be recognised by what it shares with this one.
      bookExpenses(app, [
        fromBank('IBERDROLA CLIENTES', 85, { date: '2026-04-20', billKey: 'auto:payment:p:2026-04-20' }),
      ]);
      app.setPayments(() => [
        normalizePayment({
          id: 'p',
          name: 'Luz',
          amount: 60,
          dueISO: DUE,
          recurrence: 'monthly',
          category: 'servicios',
        }),
      ]);
    },
    ticks: {
      tick: () => payPayment(app, 'p'),
      // It was expected to cost 60, and cost 85 last time.
      bank: () => bookExpenses(app, [fromBank('IBERDROLA CLIENTES', 96)]),
    },
  },
  subscription: {
    word: 'gimnasio',
    // Monthly from 20 April, so the next charge falls on DUE.
    add: () =>
      app.setSubscriptions(() => [
        readSubscription({
          id: 's',
          name: 'Gimnasio',
          amount: 35,
          cadence: 'monthly',
          anchorISO: '2026-04-20',
        })!,
      ]),
    ticks: {
      tick: () => payCharge(app, { kind: 'subscription', id: 's', day: DUE }),
      bank: () => bookExpenses(app, [fromBank('GIMNASIO', 35)]),
    },
  },
  debt: {
    word: 'préstamo',
    add: () =>
      app.setDebts(() => [
        readDebt({ id: 'x', name: 'Préstamo', balance: 900, minPayment: 100, dueDay: 20 })!,
      ]),
    ticks: { tick: () => payCharge(app, { kind: 'debt', id: 'x', day: DUE }) },
  },
  school: {
    word: 'comedor',
    add: () =>
      app.setSchool(() => [readSchoolPayment({ id: 'c', title: 'Comedor', amount: 90, dueDate: DUE })!]),
    ticks: { tick: () => paySchool(app, 'c') },
  },
  'yearly reminder': {
    word: 'ibi',
    // Dated a year early: the yearly repeat brings it to 20 May 2026.
    add: () =>
      app.setReminders(() => [
        normalizeReminder({ id: 'i', title: 'Pagar el IBI', repeat: 'yearly', dateISO: '2025-05-20T10:00' })!,
      ]),
    ticks: { tick: () => toggleReminder(app, 'i') },
  },
  reminder: {
    word: 'llaves',
    add: () =>
      app.setReminders(() => [
        normalizeReminder({ id: 'i', title: 'Devolver llaves', dateISO: '2026-05-20T10:00' })!,
      ]),
    ticks: { tick: () => toggleReminder(app, 'i') },
  },
  essay: {
    word: 'ensayo',
    add: () => app.setAssignments(() => [readAssignment({ id: 'a', title: 'Ensayo', dueISO: DUE })!]),
    ticks: { tick: () => toggleAssignment(app, 'a') },
  },
  worming: {
    word: 'desparasit',
    // Wormed at eight months.
    add: () =>
      app.setPets(() => [
        readPet({ id: 'n', name: 'Lola', species: 'dog', birthdateISO: addDays(DUE, -244) })!,
      ]),
    ticks: {
      typed: () => event('Desparasitar a Lola'),
      // Not marked done: the series itself must be enough. Starting on 1 May, it next falls on 1
      // June, after the last morning checked.
      series: () =>
        addEvent(app, {
          title: 'Desparasitar a Lola',
          date: '2026-05-01T10:00',
          recur: { freq: 'monthly', interval: 1 },
        }),
    },
  },
};

/**
 * Two days before DUE. The checks of a day come before its tick, so the 18th must still ask and
 * the 19th is the first silent morning.
 */
const TICKED = '2026-05-18';

// Adds a 'nobody' row to each kind. No tick has that name, so the thing stays open throughout.
test.each(
  Object.entries(KINDS).flatMap(([kind, { ticks }]) =>
    ['nobody', ...Object.keys(ticks)].map((tick) => [kind, tick] as const),
  ),
)('%s, seen to by %s: home, notices and its page agree each morning', async (kind, tick) => {
  const { word, add, ticks } = KINDS[kind]!;
  add();
  // The day sits on both sides of each comparison so that a failure shows which morning broke.
  // Once DUE has passed with nothing done, places may fall silent, but a notice still requires
  // home to ask too.
  for (const day of lastDays('2026-05-30', 14)) {
    wake(day);
    const places = await asking(word);
    const isSeen = day > TICKED && tick !== 'nobody';
    if (isSeen) expect([day, places]).toEqual([day, []]);
    else if (day <= DUE) expect([day, places]).toEqual([day, expect.arrayContaining(['home', 'page'])]);
    else if (places.includes('notice'))
      expect([day, places]).toEqual([day, expect.arrayContaining(['home'])]);
    if (day === TICKED) ticks[tick]?.();
  }
});
