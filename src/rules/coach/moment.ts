import { type DayKey, dayKey, dayNumber } from '#/core/days';
import { isRecord, readText } from '#/core/read';
import { LENSES } from '#/data/coach/lenses';
import { pick, pickText } from '#/i18n/pick';
import { formatTemp, type TempUnit } from '#/i18n/temperature';
import { fmtTime } from '#/i18n/time';

export type DayPhase = 'morning' | 'afternoon' | 'evening' | 'night';
export type TimeOfDay = { phase: DayPhase; label: string; timeStr: string };

function phaseOf(hour: number): DayPhase {
  if (hour >= 5 && hour < 12) return 'morning';
  if (hour >= 12 && hour < 19) return 'afternoon';
  return hour >= 19 && hour < 23 ? 'evening' : 'night';
}

const PHASE_LABELS: Record<DayPhase, () => string> = {
  morning: () => pick('la mañana', 'morning'),
  afternoon: () => pick('la tarde', 'afternoon'),
  evening: () => pick('la noche', 'evening'),
  night: () => pick('la madrugada', 'late night'),
};

export function realTimeOfDay(now: Date = new Date()): TimeOfDay {
  const phase = phaseOf(now.getHours());
  return { phase, label: PHASE_LABELS[phase](), timeStr: fmtTime(now) };
}

export type WeatherNow = { condition: string | null; temperature: string | null };

/** The weather in words: a text, an answer of the weather service, or a record that holds one. Null without any. */
export function readWeather(weather: unknown, unit: TempUnit = 'c'): WeatherNow | null {
  const now = isRecord(weather) ? (weather.weather ?? weather) : { condition: weather };
  if (!isRecord(now)) return null;
  const words = [now.condition, now.summary, now.description].map((text) =>
    typeof text === 'string' ? readText(text) : null,
  );
  const condition = words.find((text) => text !== null) ?? null;
  const temperature = Number.isFinite(now.tempC) ? formatTemp(now.tempC, unit) : null;
  return condition || temperature ? { condition, temperature } : null;
}

/** The day's principle of psychology, the same for everybody on the same date. */
export const lensOfTheDay = (today: DayKey = dayKey()): string =>
  pickText(LENSES[dayNumber(today) % LENSES.length]!);
