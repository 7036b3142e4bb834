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

const heatIn = rememberFor((written: Written): number =>
  Math.max(
    0,
    ...textsOf(written)
      .flatMap((text) => text.split(/[.!?\n]+(?!\d)/))
      .map(fold)
      .filter((said) => !NO_WEATHER.test(said))
      .map((said) => (ALERT.test(said) ? ALERT_DAYS : HOT.test(said) ? DAYS : 0)),
  ),
);

/** Whether somebody has written these days of a heat in which nobody should run outside. */
export const isTooHotByNotes = (
  { journal = [], mood = [] }: { journal?: readonly JournalEntry[]; mood?: readonly MoodEntry[] },
  today: DayKey,
): boolean =>
  lastDays(today, ALERT_DAYS).some((day, at) =>
    writtenOn(journal, mood, day).some((written) => heatIn(written) >= ALERT_DAYS - at),
  );
