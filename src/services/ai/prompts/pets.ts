/*
 * Helps with three things around a pet: preparing a vet appointment, writing the script for the
 * phone call and judging whether a food may be eaten. All three follow one pattern: they first
 * work out a complete result without the model, then ask it, and use its answer only field by
 * field. That first result also serves as the fallback when the request fails or the answer is of
 * no use, which is why these functions return something in either case. The food check goes
 * further and skips the model altogether for foods that the app knows.
 */
import { randomDigits } from '#/core/ids';
import { isRecord, oneOf, readList, readText, recordOr, textList, textOr } from '#/core/read';
import { fold } from '#/core/text';
import { SAFETY_LEVELS, type SafetyLevel } from '#/data/pets/petFood';
import { pick, pickText } from '#/i18n/pick';
import { checkFood } from '#/rules/pets/petFood';
import type { Pet } from '#/rules/pets/record';
import { asData, BRIEFLY, failureText, promptCall } from '../ask';
import { todayInWords } from '../facts';
import { inAppLanguage, jsonPrompt, oneOfKeys, wishesCount } from '../jsonPrompt';
import { buildSystemPrompt } from '../persona';
import { saidMoment } from '../writtenDay';

/**
 * The list and the fields of each pet may be missing, so names are read with readText before use.
 */
type Pets = readonly Partial<Pet>[] | null | undefined;

// ---------- an appointment at the vet's ----------

export type PetAppointmentDraft = {
  /**
   * In the text fields of a draft, an empty string means "not known"; only `whenISO` uses null for
   * that.
   */
  petName: string;
  reason: string;
  doctor: string;
  clinic: string;
  /** Local date and time; null until it is known. */
  whenISO: string | null;
  /**
   * Made once and then carried from draft to draft, so the appointment keeps its code however
   * often it is adjusted.
   */
  code: string;
  reply: string;
  /** The AI was out of reach: the draft holds only what was known before. */
  isUnread?: true;
  /** Why, where the AI has said it. */
  problem?: string;
};

export type PetAppointmentOptions = {
  /** The draft that is being adjusted. */
  priorAppt?: Partial<PetAppointmentDraft> | null;
} & NonNullable<Parameters<typeof buildSystemPrompt>[0]>;

/**
 * Decides both whether the system prompt carries the rule about adjusting and whether the request
 * shows the current appointment. The two have to agree, or the model would be told of a base it
 * can't see.
 */
const isAdjusting = ({ priorAppt }: PetAppointmentOptions) => isRecord(priorAppt);

/**
 * The model is asked to return the whole appointment, also when it only adjusts one. It is told to
 * repeat what stays the same, and aiPetAppointment fills in from the earlier draft what it leaves
 * blank.
 */
const appointmentTask = (options: PetAppointmentOptions) =>
  jsonPrompt({
    task: pick(
      'Ahora eres el asistente de citas veterinarias de "TOLVEX". De lo que escribe la persona sacas qué mascota es, el motivo, el veterinario, la clínica y el día y la hora, y dejas la cita lista para que la confirme.',
      'You are now the appointment assistant of "TOLVEX" for pet care. From what the person writes you read which pet it is, the reason, the vet, the clinic and the date and time, and leave the appointment ready for them to confirm.',
    ),
    answer: {
      petName: pick(
        'el nombre como está en la lista de mascotas; si no está, como lo escribe; "" si no se dice',
        'the name as in the list of pets; when it isn’t there, as written; "" when not mentioned',
      ),
      reason: pick('corto: vacunas, revisión, cojera', 'short: vaccines, check-up, limping'),
      doctor: pick('"" si no se dice', '"" when not mentioned'),
      clinic: pick('"" si no se dice', '"" when not mentioned'),
      whenISO: pick(
        '"YYYY-MM-DDTHH:MM:00", hora local, o null si no se dice ningún día',
        '"YYYY-MM-DDTHH:MM:00", local time, or null when no day is said',
      ),
      reply: pick(
        'una o dos frases cálidas, de tú: qué has entendido y que la cita queda lista para confirmar',
        'one or two warm sentences to the person: what you understood, and that the appointment is ready to confirm',
      ),
    },
    rules: [
      inAppLanguage(),
      wishesCount(),
      pick(
        'Las fechas relativas ("mañana a las 5", "la semana que viene") se cuentan desde hoy, en horas de 24. Un día sin hora: una razonable, como las 10:00.',
        'Relative dates ("tomorrow at 5", "next week") count from today, in 24-hour time. A day without a time gets a reasonable one, such as 10:00.',
      ),
      pick('No inventes veterinario ni clínica.', 'Invent no vet and no clinic.'),
      pick(
        'No llamas, no reservas y no escribes a nadie, y nunca dices que lo has hecho.',
        'You call, book and contact nobody, and never claim to have done so.',
      ),
      ...(isAdjusting(options)
        ? [
            pick(
              'Hay una cita en marcha: es la base. Cambia solo lo que la persona pide y repite el resto como está; lo que no menciona no se borra.',
              'There is an appointment in the making: it is the base. Change only what the person asks for and repeat the rest as it is; nothing they don’t mention is erased.',
            ),
          ]
        : []),
    ],
  });

/**
 * `extraSystem` comes after the spread, so the appointment task replaces any that the options
 * bring along.
 */
export const SYS_PET_APPT = (options: PetAppointmentOptions = {}): string =>
  buildSystemPrompt({ ...options, extraSystem: appointmentTask(options) });

/** The pets as a prompt names them. */
const _petsBrief = (pets: Pets) =>
  readList(
    pets,
    ({ name, species }) => {
      // A pet without a name is left out, as the model could not refer to it. A missing species is
      // given as "other".
      const known = readText(name);
      return known ? { name: known, species: textOr(species, 'other') } : null;
    },
    12,
  );

/** The pet's name as the user has written it, also where the model or the dictation has changed it. */
export function _matchPetName(name: unknown, pets: Pets): string {
  // An exact match is looked for among all names before a partial one. With pets "Anabel" and
  // "Ana", the name "ana" means Ana, although "anabel" contains it and comes first. A name that
  // fits no pet is returned as it was said, so an unlisted pet can still get an appointment.
  const said = readText(name);
  if (!said) return '';
  const wanted = said.toLowerCase();
  const names = readList(pets, (pet) => readText(pet.name));
  // Works in both directions: "lun" is part of "luna", and "la gata luna" contains it. Both sides
  // must already be in lower case.
  const like = (known: string) => known.includes(wanted) || wanted.includes(known);
  return (
    names.find((known) => known.toLowerCase() === wanted) ??
    names.find((known) => like(known.toLowerCase())) ??
    said
  );
}

/** Short enough to be read out on the phone. */
const _petApptCode = () => `VET-${randomDigits(5).toUpperCase()}`;

/**
 * Turns a sentence about a visit to the vet into a draft to confirm. Never fails: without an answer, the draft holds
 * what was known before.
 */
export async function aiPetAppointment(
  request: unknown,
  pets: Pets = [],
  options: PetAppointmentOptions = {},
  now: Date = new Date(),
): Promise<PetAppointmentDraft> {
  const asked = readText(request);
  // Also serves to count the pets below, so one without a name doesn't stop the other from being
  // the only pet.
  const brief = _petsBrief(pets);
  const prior = recordOr(options.priorAppt) as Partial<PetAppointmentDraft>;
  // What is certain before the model is asked: the earlier draft, and failing that the name of the
  // only pet. With two pets and no earlier name it stays empty, as choosing one would be a guess.
  const known = {
    petName: readText(prior.petName) ?? (brief.length === 1 ? brief[0]!.name : ''),
    reason: textOr(prior.reason),
    doctor: textOr(prior.doctor),
    clinic: textOr(prior.clinic),
    whenISO: readText(prior.whenISO),
  };
  // The code is settled here, before the request, so that an empty request, a good answer and a
  // failure each return the same one.
  const draft = {
    ...known,
    code: readText(prior.code) ?? _petApptCode(),
    reply: pick(
      'Te preparo la cita; revísala y confírmala cuando quieras.',
      "I'll set up the appointment for you; review it and confirm whenever you like.",
    ),
  };
  // Nothing was asked for, so this is no failure: the draft goes back without `isUnread`.
  if (!asked) return draft;
  const adjusts = isAdjusting(options);
  // JSON.stringify keeps quotes and line breaks in the person's words inside one string, so they
  // don't run into the labels around them. For a new appointment the middle entry is `false`, and
  // the filter below removes it.
  const material = [
    `${pick('Mis mascotas', 'My pets')}: ${JSON.stringify(brief)}.`,
    adjusts &&
      `${pick('Cita actual (ajústala, no la recrees)', "Current appointment (adjust it, don't recreate it)")}: ${JSON.stringify(known)}.`,
    `${pick('Lo que pido', "What I'm asking")}: ${JSON.stringify(asked)}`,
  ];
  return promptCall({
    system: SYS_PET_APPT(options),
    prompt: [
      `${pick('Hoy es', 'Today is')} ${todayInWords(now)}.`,
      asData(material.filter(Boolean).join('\n')),
      (adjusts ? pick('Ajusta', 'Adjust') : pick('Prepara', 'Prepare')) + appointmentRequest(),
    ].join('\n'),
    maxTokens: 600,
    // Each field falls back to what was known, so an empty value never erases anything. With "Dra.
    // Gil" in the draft and a blank doctor in the answer, she stays; with "cuando puedan" as the
    // time, the earlier time stays. The pet's name is matched to the list again, so "LUNA" becomes
    // "Luna". The code is never taken from the answer.
    read: (answer) =>
      isRecord(answer)
        ? {
            petName: _matchPetName(readText(answer.petName) ?? known.petName, pets),
            reason: textOr(answer.reason, known.reason),
            doctor: textOr(answer.doctor, known.doctor),
            clinic: textOr(answer.clinic, known.clinic),
            whenISO: saidMoment(answer.whenISO, now) ?? known.whenISO,
            code: draft.code,
            reply: textOr(answer.reply, draft.reply),
          }
        : null,
    // Keeps the promise never to fail: the error becomes a draft marked `isUnread`, with the
    // reason in `problem`. The caller has to look at that mark, since the rest looks like an
    // ordinary draft.
    otherwise: (error) => ({ ...draft, isUnread: true as const, problem: failureText(error, '') }),
  });
}

/**
 * Both texts begin with a space because they follow "Ajusta" or "Prepara" directly in the prompt.
 */
const appointmentRequest = () =>
  pick(
    ' la cita veterinaria (sin llamar a nadie) e interpreta fecha/hora, mascota, motivo, doctor y clínica.',
    ' the vet appointment (without calling anyone) and interpret date/time, pet, reason, doctor and clinic.',
  );

// ---------- what to say on the phone ----------

export type PetCallScript = { opening: string; lines: string[]; confirm: string };

/**
 * Takes the same options as the appointment, and its `extraSystem` likewise replaces theirs. What
 * is missing must become a question on the call, which is also how plainScript treats an unknown
 * vet or time.
 */
const SYS_PET_CALL_SCRIPT = (options: PetAppointmentOptions) =>
  buildSystemPrompt({
    ...options,
    extraSystem: jsonPrompt({
      task: pick(
        'Escribes el guion corto que una persona lee en voz alta al llamar a la clínica veterinaria para pedir cita.',
        'You write the short script that a person reads aloud when they call the vet’s clinic for an appointment.',
      ),
      answer: {
        opening: pick('el saludo y para qué llama', 'the greeting and why they call'),
        lines: [
          pick('3 a 5 frases, en el orden de la llamada', '3 to 5 sentences, in the order of the call'),
        ],
        confirm: pick('la frase para confirmar y despedirse', 'the line to confirm and say goodbye'),
      },
      rules: [
        inAppLanguage(),
        pick(
          'Solo con los datos de la cita; lo que falta se pregunta en la llamada.',
          'From the appointment’s data only; what is missing is asked on the call.',
        ),
      ],
    }),
  });

/** The script without an AI. */
const plainScript = ({
  pet,
  reason,
  doctor,
  clinic,
  whenISO,
}: Record<string, string | null>): PetCallScript => ({
  opening: pick(
    `Hola, buenos días. Quisiera agendar una cita ${clinic ? `en ${clinic}` : 'para mi mascota'}.`,
    `Hi, good morning. I'd like to book an appointment ${clinic ? `at ${clinic}` : 'for my pet'}.`,
  ),
  lines: [
    pick(`Es para ${pet || 'mi mascota'}.`, `It's for ${pet || 'my pet'}.`),
    reason
      ? pick(`El motivo es: ${reason}.`, `The reason is: ${reason}.`)
      : pick('Quisiera una revisión.', "I'd like a check-up."),
    doctor
      ? pick(`Preferiría con ${doctor}, si es posible.`, `I'd prefer with ${doctor}, if possible.`)
      : pick('¿Con qué veterinario tienen disponibilidad?', 'Which vet has availability?'),
    whenISO
      ? pick(
          `${whenISO}. ¿Tienen ese día y hora disponibles?`,
          `${whenISO}. Do you have that day and time available?`,
        )
      : pick('¿Qué días y horas tienen libres esta semana?', 'What days and times are open this week?'),
  ],
  confirm: pick(
    'Perfecto, ¿me confirma el día, la hora y con quién quedaría la cita? Gracias.',
    "Great — could you confirm the day, time and who I'd be seeing? Thank you.",
  ),
});

/** A few lines to read to the clinic. Never fails. */
export async function aiPetCallScript(
  draft: Partial<PetAppointmentDraft> = {},
  options: PetAppointmentOptions = {},
): Promise<PetCallScript> {
  // recordOr lets a draft that is no record through as one without fields; the script then speaks
  // of "my pet" and a check-up.
  const { petName, reason, doctor, clinic, whenISO } = recordOr(draft);
  // Missing texts become empty and a missing time null. Both are falsy, which is what plainScript
  // tests to choose between a statement and a question.
  const visit = {
    pet: textOr(petName),
    reason: textOr(reason),
    doctor: textOr(doctor),
    clinic: textOr(clinic),
    whenISO: readText(whenISO),
  };
  // Built before the request because it is needed in two ways: part by part for an answer with
  // gaps, and whole when there is none.
  const plain = plainScript(visit);
  return promptCall({
    ...BRIEFLY,
    system: SYS_PET_CALL_SCRIPT(options),
    prompt: pick(
      `Datos de la cita:\n${asData(visit)}\nRedacta el guion de llamada.`,
      `Appointment data:\n${asData(visit)}\nWrite the call script.`,
    ),
    maxTokens: 500,
    // The opening and the lines are filled in separately, so an answer with good lines but no
    // greeting keeps its lines. The prompt asks for 3 to 5; up to 6 are accepted, and nine are cut
    // to six.
    read: (answer) => {
      const said = recordOr(answer);
      const [opening, lines] = [textOr(said.opening), textList(said.lines, 6)];
      // A closing line alone is no script. Null sends the call to `otherwise`, and the plain
      // script is used as a whole rather than in a mixture.
      if (!opening && !lines.length) return null;
      return {
        opening: opening || plain.opening,
        lines: lines.length ? lines : plain.lines,
        confirm: textOr(said.confirm, plain.confirm),
      };
    },
    otherwise: () => plain,
  });
}

// ---------- whether a pet may eat it ----------

export type PetFoodVerdict = {
  /**
   * Never empty: where nothing could be found out it is "caution", and `isUnsure` tells that apart
   * from a real finding.
   */
  level: SafetyLevel;
  note: string;
  alternatives: string[];
  /** Nobody could say anything about the food: the AI was out of reach, or its answer of no use. */
  isUnsure?: true;
  /** Why, where the AI has said it. */
  problem?: string;
};

/**
 * The allowed levels come from SAFETY_LEVELS, the same list that readLevel checks against. A word
 * outside it, such as "fine", ends as "caution", so an unclear answer never reads as "safe".
 */
const SYS_PET_FOOD = () =>
  jsonPrompt({
    task: pick(
      'Dices si un alimento es seguro para una mascota, con prudencia de veterinario: ante la duda, "caution"; si puede intoxicar, "toxic".',
      'You say whether a food is safe for a pet, as careful as a vet: when in doubt "caution"; when it can poison, "toxic".',
    ),
    answer: {
      level: oneOfKeys(SAFETY_LEVELS),
      note: pick(
        'una o dos frases: por qué, cuánto, y qué hacer si ya lo ha comido y es peligroso',
        'one or two sentences: why, how much, and what to do when it is dangerous and already eaten',
      ),
      alternatives: [pick('hasta 4 alimentos seguros en su lugar', 'up to 4 safe foods instead')],
    },
    rules: [inAppLanguage()],
  });

/** Also reads "tóxico" as "toxic": a poison must not be shown as "caution". */
const readLevel = (said: unknown): SafetyLevel =>
  fold(said).startsWith('toxic') ? 'toxic' : oneOf(said, SAFETY_LEVELS, 'caution');

/** What the app knows by itself; null where a part of the food is unknown to it. */
function _localPetFood(food: string, species: string): PetFoodVerdict | null {
  // Only these three findings are a verdict. Any other gives null, which leads aiPetFoodInfo to
  // ask the model.
  const { finding, worst } = checkFood(food, { species });
  if (finding !== 'toxic' && finding !== 'caution' && finding !== 'safe') return null;
  // The `!` relies on checkFood naming a `worst` entry along with each of the three findings. A
  // new kind of finding let through above has to keep to that.
  const { note, alt = [] } = worst!;
  return { level: finding, note: note ? pickText(note) : '', alternatives: alt.map(pickText) };
}

/**
 * How safe a food is for a pet. What the app knows itself is never asked about. Never fails. `breed` says what animal it
 * is where it is neither a dog nor a cat. What it is allergic to counts too.
 */
export async function aiPetFoodInfo(
  food: unknown,
  species: unknown = 'other',
  { breed, allergies }: { breed?: string; allergies?: readonly string[] } = {},
): Promise<PetFoodVerdict> {
  // Used for a blank food and for a failed request. Its note also stands in where the model gives
  // a level without a reason.
  const unsure: PetFoodVerdict = {
    level: 'caution',
    note: pick(
      'No pude verificar este alimento; ofrécelo con prudencia y, ante la duda, consulta a tu veterinario.',
      "I couldn't verify this food; offer it cautiously and, when in doubt, check with your vet.",
    ),
    alternatives: [],
    isUnsure: true,
  };
  const name = readText(food);
  if (!name) return unsure;
  // Only dogs and cats are told apart here: "parrot" becomes "other", and chocolate is still found
  // to be toxic without a request.
  const kind = oneOf(species, ['dog', 'cat'], 'other');
  const known = _localPetFood(name, kind);
  if (known) return known;
  // The breed is free text and stands outside asData, so it is limited to 60 and put in quotes. It
  // counts only for "other"; a dog is sent as plain `dog`, whatever its breed.
  const animal = kind === 'other' && readText(breed) ? JSON.stringify(readText(breed, 60)) : kind;
  // Without allergies the sentence below is empty, and the prompt doesn't mention them at all.
  const intolerances = textList(allergies);
  const allergic = intolerances.length
    ? pick(
        ` Es alérgica a: ${JSON.stringify(intolerances)}; si puede llevarlo, "caution" y dilo en la nota.`,
        ` It is allergic to: ${JSON.stringify(intolerances)}; if the food may hold it, "caution", and say so in the note.`,
      )
    : '';
  // An answer needs a level or a note to count; `{}` becomes null and ends as `unsure`. A note
  // without a level is kept with "caution". The alternatives are filtered before they are cut to
  // four, so a toxic one among six takes no place: "Uvas, a, b, c, d, e" gives a, b, c and d.
  return promptCall({
    system: SYS_PET_FOOD(),
    prompt: pick(
      `Alimento:\n${asData(name)}\nEspecie de la mascota: ${animal}.${allergic} ¿Es seguro para esa especie? Dame nivel, nota y alternativas.`,
      `Food:\n${asData(name)}\nPet species: ${animal}.${allergic} Is it safe for that species? Give me the level, a note and alternatives.`,
    ),
    maxTokens: 500,
    // An answer that says nothing must not read as "a little".
    read: (answer) =>
      isRecord(answer) && (readText(answer.level) || readText(answer.note))
        ? {
            level: readLevel(answer.level),
            note: textOr(answer.note, unsure.note),
            // The model may suggest a food that the app knows to be toxic.
            alternatives: textList(answer.alternatives)
              .filter((instead) => _localPetFood(instead, kind)?.level !== 'toxic')
              .slice(0, 4),
          }
        : null,
    // `unsure` is copied and not changed, with the reason added in `problem`.
    otherwise: (error) => ({ ...unsure, problem: failureText(error, '') }),
  });
}
