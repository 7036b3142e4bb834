/*
 * Builds the table of write tools through which an assistant adds work, study, vehicle, travel,
 * record-book and note data to the app state. A tool's `plan` reads the arguments through `asked`,
 * settles which existing record is meant, and returns a `say` sentence together with a `run`
 * closure. The state-changing calls sit in `run`, which reuses what `plan` resolved and ends by
 * handing `done` a Spanish and an English message and the id of the new record. The helpers above
 * the table choose a default record, name a service and turn a loose plan into a full trip.
 */
import { recordId } from '#/core/ids';
import { withFirst } from '#/core/lists';
import { isRecord, readNumber, readText, recordsOf, round, textList, textOr } from '#/core/read';
import { facts } from '#/core/text';
import { MAINTENANCE_TYPES } from '#/data/vehicles/services';
import { dayName } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { RegistroBook } from '#/rules/records/record';
import type { Trip } from '#/rules/travel/record';
import { addEntry, addRegistro } from '../actions/books';
import { addRecording } from '../actions/notes';
import { saveAssignment, saveCourse } from '../actions/study';
import { addMaintenance, updateVehicle } from '../actions/vehicles';
import { addTask, logHours } from '../actions/work';
import type { AppState } from '../running';
import { type Asked, done, meant, refuse, type WriteTool } from './tool';

// Work, study, vehicles, travel, record books and notes.

/** The record that is named; the first one where none is. */
function ownerOf<T extends { id?: string }>(
  list: readonly T[],
  id: string,
  nameOf: (record: T) => unknown,
  { why, unknown }: { why: string; unknown: string },
): T {
  // `meant` also gets the case of an empty list without an id, so `list[0]` is reached only when
  // the list has at least one record. That is what makes the non-null assertion hold.
  return id || !list.length ? meant(list, { id }, nameOf, { why, unknown }) : list[0]!;
}

/**
 * A vehicle id may be left out, in which case the first vehicle is taken. Callers vary only `why`,
 * the text that goes with having no vehicle to act on.
 */
const vehicleOf = (asked: Asked, app: AppState, why: string) =>
  ownerOf(app.vehicles, asked.text('vehicleId'), ({ name }) => name, { why, unknown: 'vehicle not found' });

/**
 * A key that is not in `MAINTENANCE_TYPES` is shown as it came. Reminders depend on this, since
 * their `kind` is a free string rather than one of the listed services.
 */
const serviceName = (type: string): string => {
  const known = MAINTENANCE_TYPES.find(({ key }) => key === type);
  return known ? t(known.labelKey) : type;
};

/** The AI is told these keys, so that an oil change is logged under the key from which the next one is reckoned. */
const SERVICES = `enum:${MAINTENANCE_TYPES.map(({ key }) => key)
  .filter((key) => key !== 'other')
  .join('|')}` as const;

/**
 * An itinerary row whose type is not in this list is stored as `activity`, so a new type has to be
 * added here before a plan can use it.
 */
const ITINERARY_TYPES = ['flight', 'hotel', 'activity', 'food', 'transport'];

/**
 * Optional text fields that `tripOf` copies under the same name, and only when they are not empty.
 * A field added here must also be declared in the `params` of `travel.createTrip` for the tool to
 * advertise it.
 */
const TRIP_TEXTS = [
  'tripType',
  'transport',
  'accommodation',
  'notes',
  'pace',
  'foodieLevel',
  'budgetLevel',
  'mobility',
] as const;

/** A whole trip out of a plan; what a plan leaves open is no field of it. */
function tripOf(asked: Asked, dest: string): Trip {
  // Items may be plain text or records. In a record `label` wins, and `name` is used only when
  // `label` is null or undefined. Empty labels are dropped before ids are given out, so
  // `['Passport', { name: 'Charger' }, '']` gives two unticked items.
  const ticks = (name: string) =>
    asked
      .list(name)
      .map((item) => textOr(isRecord(item) ? (item.label ?? item.name) : item))
      .filter(Boolean)
      .map((label) => ({ id: recordId('ck'), label, done: false }));
  // Places without a readable name are dropped; the others keep all the fields they came with.
  const places = (name: string) => asked.records(name).filter((place) => readText(place.name));
  const budget = asked.record('budget');
  // The two numbers are treated differently below: a target of 0 is left off the trip like a
  // missing one, while `travelers` is left off only when it is null.
  const [target, travelers] = [asked.number('budgetTarget'), asked.number('travelers')];
  // An itinerary row without a day takes its position in the plan, counted from 1. Untitled rows
  // are removed after that numbering, so if the second of three undated rows has no title, the
  // remaining rows keep days 1 and 3.
  return {
    id: recordId('trip'),
    dest,
    startISO: asked.dayOrNone('startISO') ?? '',
    endISO: asked.dayOrNone('endISO') ?? '',
    itinerary: asked
      .records('itinerary')
      .map(({ day, type, title }, at) => ({
        id: recordId('itin'),
        day: round(readNumber(day) ?? at + 1),
        type: ITINERARY_TYPES.includes(String(type)) ? String(type) : 'activity',
        title: textOr(title),
      }))
      .filter(({ title }) => title),
    budget: {
      categories: recordsOf(budget.categories).map(({ name, amount }) => ({
        id: recordId('cat'),
        name: textOr(name),
        amount: readNumber(amount) ?? 0,
      })),
    },
    packing: ticks('packing'),
    checklist: ticks('checklist'),
    ...(target && { budgetTarget: target }),
    ...(travelers !== null && { travelers }),
    ...Object.fromEntries(TRIP_TEXTS.flatMap((name) => (asked.text(name) ? [[name, asked.text(name)]] : []))),
    interests: textList(asked.list('interests')),
    place: null,
    segments: [],
    aiItinerary: asked.has('aiItinerary') ? asked.record('aiItinerary') : null,
    hotels: places('hotels'),
    restaurants: places('restaurants'),
    attractions: places('attractions'),
    placeReasons: asked.record('placeReasons'),
    source: 'coach',
    createdAt: new Date().toISOString(),
  };
}

/**
 * The keys are the tool names and `params` declares the arguments with their types. Checks that
 * can turn a request down belong in `plan`, so that they come before `run` touches the state.
 */
export const records: Record<string, WriteTool> = {
  'work.addTask': {
    module: 'work',
    name: { es: 'Añadir una tarea', en: 'Add a task' },
    params: { title: 'string', projectId: 'string' },
    // A project id that is given goes through `meant`. Without one, the first active project is
    // used, then the first project of any status; with no projects at all the task is added
    // without a project.
    plan(asked, app) {
      const title = asked.need('title', 'task title required');
      const id = asked.text('projectId');
      const project = id
        ? meant(app.projects, { id }, ({ name }) => name, {
            why: 'project not found',
            unknown: 'project not found',
          })
        : (app.projects.find(({ status }) => status === 'active') ?? app.projects[0]);
      return {
        say: pick(`Tarea: ${title}`, `Task: ${title}`) + (project?.name ? ` · ${project.name}` : ''),
        run() {
          const task = addTask(app, title, project?.id, 'coach');
          return done(`Tarea "${title}" añadida`, `Task "${title}" added`, task?.id);
        },
      };
    },
  },
  'work.logHours': {
    module: 'work',
    name: { es: 'Registrar horas de trabajo', en: 'Log working hours' },
    params: { hours: 'number', date: 'date', label: 'string' },
    plan(asked, app) {
      // Rounding comes before the limit, so the test applies to the figure that is logged: 24.04
      // becomes 24 and passes, while 24.06 becomes 24.1 and is refused.
      const hours = round(asked.above0('hours', 'hours must be > 0'), 1);
      if (hours > 24) refuse('a day has 24 hours at most');
      const [day, label] = [asked.day(), asked.text('label')];
      return {
        say:
          pick(`${figure(hours, 1)} h de trabajo`, `${figure(hours, 1)} h of work`) +
          ` · ${facts(label, dayName(day))}`,
        run() {
          // The id reported afterwards is read from the last entry of `app.timeBlocks`, so this
          // call must come first and must leave the new block at the end of that list. Both
          // languages are written out in the result, hence the explicit `es` and `en` for the
          // figures.
          logHours(app, { hours, day, ...(label && { label }) });
          return done(
            `${figure(hours, 1, 'es')} h registradas`,
            `${figure(hours, 1, 'en')} h logged`,
            app.timeBlocks.at(-1)?.id,
          );
        },
      };
    },
  },
  'university.addAssignment': {
    module: 'university',
    name: { es: 'Añadir una entrega', en: 'Add an assignment' },
    params: { title: 'string', courseId: 'string', dueDate: 'date', weightPct: 'number' },
    plan(asked, app) {
      const title = asked.need('title', 'assignment title required');
      // Unlike a task, which falls back to a project, an assignment without a course id stays
      // without a course. Guessing one would file it under the wrong subject.
      const course = asked.has('courseId')
        ? meant(app.courses, { id: asked.text('courseId') }, ({ name }) => name, {
            why: 'course not found',
            unknown: 'course not found',
          })
        : null;
      const due = asked.dayOrNone('dueDate');
      return {
        say: facts(pick(`Entrega: ${title}`, `Assignment: ${title}`), course?.name, due && dayName(due)),
        run() {
          const weightPct = asked.number('weightPct');
          // Course, due date and weight are spread in only when present, so the saved assignment
          // carries no empty fields. A weight of 0 counts as absent here.
          const id = saveAssignment(app, {
            title,
            source: 'coach',
            ...(course && { courseId: course.id }),
            ...(due && { dueISO: due }),
            ...(weightPct && { weightPct }),
          });
          return done(`Entrega "${title}" añadida`, `Assignment "${title}" added`, id);
        },
      };
    },
  },
  'university.addClass': {
    module: 'university',
    name: { es: 'Añadir una materia', en: 'Add a course' },
    params: { name: 'string', credits: 'number' },
    plan(asked, app) {
      const name = asked.need('name', 'course name required');
      return {
        say: pick(`Materia: ${name}`, `Course: ${name}`),
        run() {
          // Credits that were not given are saved as 0.
          const id = saveCourse(app, { name, credits: asked.number('credits') ?? 0, source: 'coach' });
          return done(`Curso "${name}" añadido`, `Course "${name}" added`, id);
        },
      };
    },
  },
  'garage.logMaintenance': {
    module: 'vehicles',
    name: { es: 'Anotar un servicio del vehículo', en: 'Log a vehicle service' },
    params: { type: SERVICES, vehicleId: 'string', odo: 'number', cost: 'money', shop: 'string' },
    plan(asked, app) {
      const type = asked.need('type', 'maintenance type required');
      const vehicle = vehicleOf(asked, app, 'no vehicle to log to');
      const cost = asked.money('cost');
      // The cost appears in the sentence only when it is neither null nor 0, but `run` stores the
      // value as read in either case.
      return {
        say: `${serviceName(type)} · ${vehicle.name}${cost ? ` · ${fmtMoney(cost, app.budget.currency)}` : ''}`,
        run() {
          const id = recordId('mnt');
          // The id is made beforehand so that the same one can be stored and reported. The service
          // is dated at the moment `run` executes, as the tool takes no date argument.
          addMaintenance(app, vehicle.id, {
            id,
            type,
            dateISO: new Date().toISOString(),
            odo: asked.number('odo'),
            cost,
            shop: asked.text('shop'),
            notes: '',
            source: 'coach',
          });
          return done(`Mantenimiento "${type}" anotado`, `Maintenance "${type}" logged`, id);
        },
      };
    },
  },
  'garage.addReminder': {
    module: 'vehicles',
    name: { es: 'Crear un recordatorio del vehículo', en: 'Create a vehicle reminder' },
    params: { kind: 'string', vehicleId: 'string', dueDate: 'date', note: 'string' },
    plan(asked, app) {
      const kind = asked.need('kind', 'reminder kind required');
      const vehicle = vehicleOf(asked, app, 'no vehicle for reminder');
      const due = asked.dayOrNone('dueDate');
      return {
        say: `${serviceName(kind)} · ${vehicle.name}${due ? ` · ${dayName(due)}` : ''}`,
        run() {
          const id = recordId('rem');
          const reminder = { id, kind, dueISO: due, dueOdo: null, note: asked.text('note'), source: 'coach' };
          // `updateVehicle` is given the whole reminder list, so the list is read again from the
          // state at this point. Reusing the one on the `vehicle` found by `plan` could drop
          // reminders added in between. A vehicle without reminders starts from an empty list.
          const known = app.vehicles.find((one) => one.id === vehicle.id)?.reminders ?? [];
          updateVehicle(app, vehicle.id, { reminders: [...known, reminder] });
          return done(`Recordatorio "${kind}" creado`, `Reminder "${kind}" created`, id);
        },
      };
    },
  },
  'travel.createTrip': {
    module: 'travel',
    name: { es: 'Crear un viaje', en: 'Create a trip' },
    params: {
      dest: 'string',
      startISO: 'date',
      endISO: 'date',
      tripType: 'string',
      transport: 'string',
      accommodation: 'string',
      notes: 'string',
      pace: 'string',
      foodieLevel: 'string',
      mobility: 'string',
      budgetLevel: 'string',
      budgetTarget: 'number',
      travelers: 'number',
      itinerary: 'list',
      packing: 'list',
      checklist: 'list',
      interests: 'list',
      hotels: 'list',
      restaurants: 'list',
      attractions: 'list',
    },
    place: 'Travel',
    plan(asked, app) {
      const dest = asked.need('dest', 'destination required');
      // Read here just for the sentence; `tripOf` reads the dates again when the trip is built.
      const start = asked.dayOrNone('startISO');
      return {
        say:
          pick(`Crear el viaje a ${dest}`, `Create the trip to ${dest}`) +
          (start ? ` · ${dayName(start)}` : ''),
        run() {
          const trip = tripOf(asked, dest);
          // The position in this list matters, because `travel.addStop` without a trip id goes to
          // the first trip.
          app.setTrips((trips) => withFirst(trips, trip));
          return done(`Viaje a ${dest} creado`, `Trip to ${dest} created`, trip.id);
        },
      };
    },
  },
  'travel.addStop': {
    module: 'travel',
    name: { es: 'Añadir una parada al viaje', en: 'Add a stop to a trip' },
    params: { place: 'string', tripId: 'string', dayISO: 'date', note: 'string' },
    place: 'Travel',
    plan(asked, app) {
      const place = asked.need('place', 'place required');
      const trip = ownerOf(app.trips, asked.text('tripId'), ({ dest }) => dest, {
        why: 'no trip to add to',
        unknown: 'trip not found',
      });
      const day = asked.dayOrNone('dayISO');
      return {
        say: `${place} · ${textOr(trip.dest)}${day ? ` · ${dayName(day)}` : ''}`,
        run() {
          // A stop has `place`, `note` and perhaps a calendar date in `dayISO`, whereas the rows
          // made by `tripOf` have a day number, a type and a title. Both end up in `itinerary`, so
          // code that reads it must cope with either shape.
          const stop = {
            id: recordId('stop'),
            place,
            note: asked.text('note'),
            source: 'coach',
            ...(day && { dayISO: day }),
          };
          // The matching trip is replaced by a copy with the stop at the end, and the other trips
          // pass through untouched. An `itinerary` that is not an array is treated as empty, since
          // spreading undefined into an array would throw.
          app.setTrips((trips) =>
            trips.map((one) =>
              one.id === trip.id
                ? { ...one, itinerary: [...(Array.isArray(one.itinerary) ? one.itinerary : []), stop] }
                : one,
            ),
          );
          return done(`"${place}" añadido al viaje`, `"${place}" added to the trip`, stop.id);
        },
      };
    },
  },
  'registros.create': {
    module: 'registros',
    name: { es: 'Crear un registro', en: 'Create a record book' },
    params: {
      name: 'string',
      type: 'enum:money|log',
      icon: 'string',
      color: 'string',
      currency: 'string',
    },
    place: 'Registros',
    plan(asked, app) {
      const name = asked.need('name', 'record name required');
      // Only the exact text `log` makes a log book; a missing or different type gives a money
      // book.
      const type = asked.text('type') === 'log' ? 'log' : 'money';
      return {
        say: pick(`Crear el registro “${name}”`, `Create the record book “${name}”`),
        run() {
          const id = recordId('reg');
          // The default icon follows the type settled in `plan`, and the currency falls back to
          // that of the app budget. The book starts without categories, checklist template or
          // entries.
          addRegistro(app, {
            id,
            name,
            type,
            icon: asked.text('icon', type === 'log' ? 'people' : 'cash'),
            color: asked.text('color', '#0F766E'),
            currency: asked.text('currency', app.budget.currency),
            categories: [],
            checklistTemplate: [],
            entries: [],
            source: 'process',
          });
          return done(`Registro "${name}" creado`, `Record book "${name}" created`, id);
        },
      };
    },
  },
  'registros.addEntry': {
    module: 'registros',
    name: { es: 'Añadir a un registro', en: 'Add to a record book' },
    params: {
      registroId: 'string',
      date: 'date',
      amount: 'money',
      category: 'string',
      kind: 'string',
      count: 'number',
      note: 'string',
    },
    place: 'Registros',
    plan(asked, app) {
      // There is no fallback to the first book as there is for vehicles and trips: `meant` is
      // called directly, so a missing id is not quietly turned into an entry in some other book.
      const book = meant(
        app.registros,
        { id: asked.text('registroId') },
        (known: RegistroBook) => known.name,
        { why: 'registroId required', unknown: 'record not found' },
      );
      // Null here means that no amount was given, and that alone decides the shape of the entry,
      // not the type of the book. The tests compare with null, so a 0 would still count as an
      // amount.
      const amount = asked.money('amount');
      const note = asked.text('note');
      return {
        say: [
          textOr(book.name),
          amount === null ? asked.text('kind') : fmtMoney(amount, textOr(book.currency)),
          note,
        ]
          .filter(Boolean)
          .join(' · '),
        run() {
          const id = recordId('ent');
          const shared = { id, date: asked.day(), note };
          // Without an amount the entry holds a kind, a count and an empty checklist; with one it
          // holds the amount and a category, which defaults to a dash.
          addEntry(
            app,
            textOr(book.id),
            amount === null
              ? { ...shared, kind: asked.text('kind'), count: asked.number('count'), checklist: [] }
              : { ...shared, amount, category: asked.text('category', '—') },
          );
          return done('Entrada añadida', 'Entry added', id);
        },
      };
    },
  },
  'recording.note': {
    module: 'notes',
    name: { es: 'Guardar una nota', en: 'Save a note' },
    params: { title: 'string', transcript: 'string' },
    place: 'Recorder',
    plan(asked, app) {
      // An untitled note gets the word for "note" in the language `pick` selects, and that word is
      // stored as its title.
      const title = asked.text('title', pick('Nota', 'Note'));
      const transcript = asked.text('transcript');
      return {
        say: pick(`Nota: ${title}`, `Note: ${title}`),
        run() {
          const id = recordId('rec');
          // The note is saved as a recording made of text alone, hence no summary and a duration
          // of 0.
          addRecording(app, { id, title, transcript, summary: null, durationSec: 0, source: 'coach' });
          return done(`Nota "${title}" guardada`, `Note "${title}" saved`, id);
        },
      };
    },
  },
};
