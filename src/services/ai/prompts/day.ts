/*
 * Handles three requests about the agenda: turning a sentence into events, summing up today, and
 * advising on the load of a day. The first asks for JSON and checks each field before it becomes
 * an event, filling gaps with what is usual for its kind. The other two send their data through
 * `coachSays` and return plain text, and for an empty day they answer with an empty string without
 * asking. Connection failures are left to the caller in all three.
 */
import { isDayKey } from '#/core/days';
import { isRecord, listOr, oneOf, readList, readNumber, readText, round } from '#/core/read';
import { EVENT_CATEGORIES, type EventCategory } from '#/data/agenda/categories';
import { pick } from '#/i18n/pick';
import type { DayOverview } from '#/rules/agenda/placement';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isMedicalTitle } from '#/rules/agenda/titles';
import { asData, promptCall } from '../ask';
import { todayInWords } from '../facts';
import { jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { saidMoment } from '../writtenDay';
import { coachSays } from './voice';

// ---------- a sentence becomes events ----------

const PRIORITIES = ['high', 'medium', 'low'] as const;

/**
 * An event as read from a sentence, before anybody confirms it. Title, category, length and
 * priority are always filled; day, child and place may be null.
 */
export type ParsedAgendaEvent = {
  title: string;
  /** Local "YYYY-MM-DDTHH:MM"; null where the sentence names no day. */
  date: string | null;
  /** The sentence names no hour. */
  placedBy?: 'app';
  category: EventCategory;
  durationMin: number;
  priority: NonNullable<AgendaEvent['priority']>;
  childName: string | null;
  location: string | null;
};

/** How long an event of its kind takes, and how much it matters, where nobody says so. */
const USUAL: Record<EventCategory, Pick<ParsedAgendaEvent, 'durationMin' | 'priority'>> = {
  medical: { durationMin: 45, priority: 'high' },
  school: { durationMin: 30, priority: 'high' },
  meeting: { durationMin: 45, priority: 'medium' },
  tutor: { durationMin: 60, priority: 'medium' },
  activity: { durationMin: 60, priority: 'medium' },
  other: { durationMin: 30, priority: 'medium' },
};
/**
 * The longest length believed. A longer one is not shortened to this but replaced by the usual
 * length of the category.
 */
const LONGEST_MIN = 600;

/**
 * `now` is passed in so that the day named in the prompt is the one that `saidMoment` later works
 * from. The keys under `answer` are those that `readParsedEvent` reads.
 */
const SYS_EVENT = (now: Date) =>
  jsonPrompt({
    task: pick(
      `Eres el asistente de agenda de "TOLVEX". Conviertes lo que una persona escribe o dicta en eventos de su agenda. Hoy es ${todayInWords(now)}.`,
      `You are the agenda assistant of "TOLVEX". You turn what a person writes or dictates into events of their agenda. Today is ${todayInWords(now)}.`,
    ),
    answer: {
      events: [
        {
          title: pick(
            'qué es, con sus palabras, sin la fecha ni la hora',
            'what it is, in their own words, without the date or the time',
          ),
          date: pick(
            '"YYYY-MM-DDTHH:MM", hora local de 24 horas; solo "YYYY-MM-DD" si no se dice la hora; null si no se dice ningún día',
            '"YYYY-MM-DDTHH:MM", local 24-hour time; only "YYYY-MM-DD" when no time is said; null when no day is said',
          ),
          category: oneOfKeys(EVENT_CATEGORIES),
          durationMin: pick('número de minutos', 'a number of minutes'),
          priority: oneOfKeys(PRIORITIES),
          childName: pick(
            'el niño o la niña que se nombra, o null',
            'the child who is mentioned by name, or null',
          ),
          location: pick('el lugar, o null', 'the place, or null'),
        },
      ],
    },
    rules: [
      pick(
        'Un elemento por cada evento que se menciona; ninguno que no se diga.',
        'One entry for each event mentioned; none that isn’t.',
      ),
      pick(
        'Las fechas relativas ("mañana", "el martes", "en 3 días", "el 15") se cuentan desde hoy y caen en el futuro.',
        'Relative dates ("tomorrow", "on Tuesday", "in 3 days", "the 15th") count from today and lie ahead.',
      ),
      pick(
        'La duración que no se dice sale del tipo de evento: una llamada 15, un recado 30, una cita médica o una reunión 45, una clase o tutoría 60.',
        'A length that isn’t said follows from the kind of event: a call 15, an errand 30, a medical appointment or a meeting 45, a class or tutoring 60.',
      ),
      pick(
        'La prioridad es "high" para lo médico, el colegio y los exámenes; lo demás es "medium", salvo que el texto diga otra cosa.',
        'The priority is "high" for medical matters, school and exams; everything else is "medium" unless the text says otherwise.',
      ),
    ],
  });

/**
 * Only a missing title rejects an entry. Every other field has a fallback, so one bad value does
 * not lose an event.
 */
function readParsedEvent(said: Record<string, unknown>, now: Date): ParsedAgendaEvent | null {
  const title = readText(said.title);
  if (!title) return null;
  // A medical title overrules the category that the model gave. This is settled before the length
  // and priority, because both fall back on the category: a dentist's visit labelled "other"
  // without a length gets 45 minutes and high priority, not 30 and medium.
  const category = isMedicalTitle(title) ? 'medical' : oneOf(said.category, EVENT_CATEGORIES, 'other');
  // An unreadable length becomes 0, which the range check below treats like one that was not
  // given.
  const minutes = readNumber(said.durationMin) ?? 0;
  // Lengths above 0 and up to 600 are rounded but kept at 1 or more: 90.4 gives 90, 0.3 gives 1,
  // while 0 and 601 take the usual length. `placedBy` is added only if the answer was a bare day,
  // since the hour in `date` was then chosen by the app; otherwise the key is absent, not false.
  return {
    title,
    date: saidMoment(said.date, now),
    ...(isDayKey(said.date) && { placedBy: 'app' }),
    category,
    durationMin:
      minutes > 0 && minutes <= LONGEST_MIN ? Math.max(1, round(minutes)) : USUAL[category].durationMin,
    priority: oneOf(said.priority, PRIORITIES, USUAL[category].priority),
    childName: readText(said.childName),
    location: readText(said.location),
  };
}

/** Somebody waits for their form, and the app reads most sentences by itself. */
const PARSE_TIMEOUT_MS = 6000;

/** The events that a sentence tells of, in its order; its "tomorrow" counts from `now`. A failure of the connection is thrown. */
export const aiParseEvent = async (text: string, now: Date = new Date()): Promise<ParsedAgendaEvent[]> =>
  (await promptCall({
    system: SYS_EVENT(now),
    prompt: asData(text),
    maxTokens: 800,
    timeoutMs: PARSE_TIMEOUT_MS,
    // An answer that is no record gives null, which marks it as unreadable; a record without
    // usable events gives an empty list, which is a valid answer. The caller sees an empty list in
    // both cases, because of the `??` below.
    read: (answer) =>
      isRecord(answer) ? readList(answer.events, (said) => readParsedEvent(said, now)) : null,
  })) ?? [];

// ---------- the day in a few sentences ----------

export type BriefingEvent = { title: string; time: string; category: string };

/**
 * Keeps the prompt short on a crowded day. The cut takes the first entries as they come, so the
 * order of the caller's list decides which are told.
 */
const MOST_BRIEFED = 12;

/** How today looks. Empty without events; a failure of the connection is thrown. */
export async function aiDayBriefing(events: readonly BriefingEvent[] | null | undefined): Promise<string> {
  const today = listOr(events).slice(0, MOST_BRIEFED);
  // Without this the model would be asked to describe a day with nothing in it.
  if (!today.length) return '';
  const material = asData(today);
  // The data stands inside the request, between the introduction and the task, so both language
  // versions must include `material`.
  return coachSays(
    pick(
      `Estos son mis eventos de hoy:\n${material}\nEscríbeme un resumen cálido y breve, de dos o tres frases: cuánto hay, si algo va justo o se pisa, y una sola sugerencia concreta (mover algo o reservar un descanso).`,
      `These are my events of today:\n${material}\nWrite me a warm, brief briefing of two or three sentences: how much there is, whether anything is tight or overlaps, and exactly one concrete suggestion (moving something or blocking a break).`,
    ),
    320,
  );
}

/** One piece of advice from the load of a day. Empty for a day without events. */
export async function aiDayPlanAdvice(summary: DayOverview['summary'] | null | undefined): Promise<string> {
  // Covers a missing summary as well as a count of 0.
  if (!summary?.count) return '';
  const material = asData(summary);
  // The figures are sent ready-made and the model is told not to recompute them, so its words
  // agree with what the app worked out. The prompt explains the fields by name: renaming one in
  // the summary means changing both texts here.
  return coachSays(
    pick(
      `Este es mi día, ya calculado; no lo recalcules:\n${material}\ncount son los eventos; bookedMin, los minutos ocupados; capacityMin, los que caben; level, la carga (ok, heavy: cargado, overloaded: no cabe todo); collisions, las citas que se pisan; freeSlots, los huecos libres; nextTitle y nextTime, lo siguiente; deferableTitles, lo que se puede aplazar.\nDame un consejo cálido de dos o tres frases: cómo viene la carga, si algo se pisa o hay un buen hueco, y una sola sugerencia concreta con estos datos: proteger un hueco o, si no cabe todo, aplazar algo de deferableTitles. No inventes horas ni eventos.`,
      `This is my day, already computed; don’t recompute it:\n${material}\ncount is the number of events; bookedMin the booked minutes; capacityMin the minutes that fit; level the load (ok, heavy or overloaded); collisions the appointments that overlap; freeSlots the open gaps; nextTitle and nextTime what comes next; deferableTitles what can be postponed.\nGive me warm advice of two or three sentences: how the load looks, any overlap or good gap, and one concrete suggestion from these data only: protect a gap or, when overloaded, postpone one of deferableTitles. Invent no times or events.`,
    ),
    340,
  );
}
