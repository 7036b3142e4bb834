import { type DayKey, lastDays } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';

// "46 degrees today": notices don't know the weather, and nobody should be sent for a run then.

/** Such heat seldom ends on the next day. */
const DAYS = 2;
/** "Red alert till Friday" */
const ALERT_DAYS = 3;

const HOT = /\b(3[89]|4\d|5[0-2]) ?(º|°|degrees|grados|centigrad\w+)|\b1[01]\d ?(degrees|°|f\b|fahrenheit)/;
const ALERT = anyWord(
  'ola de calor|alerta (roja|naranja)|aviso rojo|calor (extremo|infernal|insoportable)',
  'heat ?wave|heat (warning|alert|dome)|(red|amber|extreme) (heat )?(alert|warning)(?= (till?|until|for|today|tomorrow|again|issued|in force)\\b)',
);
/** A fever, an oven, or a wash */
const NO_WEATHER = anyWord(
  'fiebre|termometro|tiritando|horno|lavadora|lavar|giro|angulo|sauna|fever\\w*|temp|thermometer|shiver\\w*|oven|bake|wash|angle|turn\\w*|sauna|hot tub',
);

/** For how many days a text tells of heat. */
const heatOf = (text: string): number =>
  Math.max(
    0,
    ...text
      .split(/[.!?\n]+(?!\d)/)
      .map(fold)
      .filter((said) => !NO_WEATHER.test(said))
      .map((said) => (ALERT.test(said) ? ALERT_DAYS : HOT.test(said) ? DAYS : 0)),
  );
const heatIn = rememberFor((written: Written): number => Math.max(...textsOf(written).map(heatOf)));

/** "No se puede ni salir a la calle" */
const STAYS_IN =
  /\b(?:no (?:se puede|hay quien|hay forma de|puedo|podemos)|imposible)(?: ni)? (?:salir|salga|estar|poner un pie|andar|dormir)(?: (?:a|en|de|por|fuera|la|el|casa|calle|terraza|jard[ií]n))*|\b(?:(?:i|we|you) )?(?:can['’]?t|cannot|impossible to)(?: even)? (?:(?:go|step|walk|be|sit|get) out(?:side)?|leave the house|sleep)(?! of\b)/gi;

/** A text without what only the heat keeps somebody from: their legs are well. */
export function withoutHeat(text: string): string {
  const left = text.replace(STAYS_IN, '');
  return left !== text && heatOf(text) > 0 ? left : text;
}

/** Whether somebody has written these days of a heat in which nobody should run outside. */
export const isTooHotByNotes = (
  { journal = [], mood = [] }: { journal?: readonly JournalEntry[]; mood?: readonly MoodEntry[] },
  today: DayKey,
): boolean =>
  lastDays(today, ALERT_DAYS).some((day, at) =>
    writtenOn(journal, mood, day).some((written) => heatIn(written) >= ALERT_DAYS - at),
  );
