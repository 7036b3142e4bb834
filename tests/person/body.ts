import { type DayKey, daysBetween, WEEKDAYS, weekdayKey } from '#/core/days';
import type { FastingLogEvent } from '#/rules/fasting/record';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import type { Area } from '.';
import { around, between, chance, instant, type Life, whole } from './life';

const TRAINING: Record<
  string,
  readonly [es: string, en: string, exercises: readonly (readonly [string, string, number])[]]
> = {
  lun: [
    'Pierna',
    'Legs',
    [
      ['Sentadilla', 'Squat', 50],
      ['Peso muerto rumano', 'Romanian deadlift', 45],
      ['Zancadas', 'Lunges', 16],
    ],
  ],
  mie: [
    'Empuje',
    'Push',
    [
      ['Press de banca', 'Bench press', 32],
      ['Press militar', 'Overhead press', 22],
      ['Fondos', 'Dips', 0],
    ],
  ],
  vie: [
    'Tirón',
    'Pull',
    [
      ['Remo con barra', 'Barbell row', 35],
      ['Jalón al pecho', 'Lat pulldown', 38],
      ['Curl de bíceps', 'Biceps curl', 9],
    ],
  ],
};

/** She started with 71 kilos, reached 64 after two years, and has kept that weight since. */
const weightOn = (life: Life, day: DayKey): number => {
  const years = daysBetween(life.days[0]!, day) / 365;
  return Math.round((64 + 7 * Math.exp(-years * 1.4) + between(`${day}:kg`, -0.5, 0.5)) * 10) / 10;
};

function session({ days, say }: Life, day: DayKey): WorkoutSession {
  const weekday = weekdayKey(day);
  const [es, en, exercises] = TRAINING[weekday]!;
  const years = daysBetween(days[0]!, day) / 365;
  const entries = exercises.map(([spanish, english, start]) => ({
    name: say(spanish, english),
    restSec: 90,
    sets: Array.from({ length: 3 }, (_, at) => ({
      weightKg: Math.round((start * (1 + 0.5 * (1 - Math.exp(-years)))) / 2.5) * 2.5,
      reps: whole(`${day}:${spanish}:${at}`, 7, 11),
      rpe: whole(`${day}:${spanish}:${at}:rpe`, 7, 9),
    })),
  }));
  const sets = entries.flatMap((entry) => entry.sets);
  return {
    id: `ws_${day}`,
    date: instant(day, around(`${day}:gym`, 19)),
    dayKey: weekday,
    focus: say(es, en),
    durationMin: whole(`${day}:min`, 42, 65),
    entries,
    volume: sets.reduce((total, set) => total + set.weightKg * set.reps, 0),
  };
}

const fastingOf = (days: readonly DayKey[], today: DayKey): FastingLogEvent[] =>
  days.flatMap((day) => {
    const ate = { type: 'eat' as const, time: around(`${day}:eat`, 12.2) };
    const fasts = { type: 'fast' as const, time: around(`${day}:fast`, 20.3) };
    return (day === today ? [] : [ate, fasts]).map(({ type, time }) => ({
      id: `fe_${day}_${type}`,
      type,
      atISO: instant(day, time),
      dateISO: day,
    }));
  });

export const body: Area = (life) => {
  const { days, today, say } = life;
  const trained = days.filter(
    (day) => day !== today && TRAINING[weekdayKey(day)] && chance(`${day}:train`) > 0.2,
  );
  const fasting = fastingOf(days.slice(-730), today);
  const week: WeeklyExercisePlan = Object.fromEntries(
    WEEKDAYS.map((day) => {
      const [es, en, exercises] = TRAINING[day] ?? [];
      if (!es || !en || !exercises) return [day, { type: 'rest' }];
      const names = exercises.map(([spanish, english]) => say(spanish, english)).join(', ');
      return [day, { type: 'gym', focus: say(es, en), duration: 50, exercises: names }];
    }),
  );
  return {
    body: {
      weightLog: days
        .filter((day) => chance(`${day}:scale`) > 0.6)
        .map((day) => ({ dateISO: instant(day, '07:30'), kg: weightOn(life, day) })),
      measurements: [],
    },
    workoutLog: trained.map((day) => session(life, day)).reverse(),
    exercise: {
      ...week,
      __meta: {
        progression: say(
          'Suma una repetición cada semana. Cuando llegues a 12, sube 2,5 kg y vuelve a 8.',
          'Add one rep every week. Once you reach 12, add 2.5 kg and go back to 8.',
        ),
        weeklyVolume: [],
      },
    },
    fasting: {
      log: fasting,
      startedAt: fasting.at(-1)?.atISO ?? null,
      protocol: '16:8',
      source: 'manual',
      enabled: true,
    },
  };
};
