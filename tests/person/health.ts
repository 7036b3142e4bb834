import { addDays, twoDigits } from '#/core/days';
import type { HealthType, MedCategory } from '#/rules/health/record';
import type { Area } from '.';
import { between, chance, isWeekend, whole } from './life';

const MEDS: {
  id: string;
  es: string;
  en: string;
  dose: string;
  category: MedCategory;
  times: [hour: number, minute: number][];
  /** For a treatment that began four days ago. */
  durationDays?: number;
}[] = [
  { id: 'vitd', es: 'Vitamina D', en: 'Vitamin D', dose: '1000 UI', category: 'supplement', times: [[9, 0]] },
  {
    id: 'levo',
    es: 'Levotiroxina',
    en: 'Levothyroxine',
    dose: '50 µg',
    category: 'medication',
    times: [[7, 0]],
  },
  { id: 'magn', es: 'Magnesio', en: 'Magnesium', dose: '200 mg', category: 'supplement', times: [[23, 0]] },
  {
    id: 'amox',
    es: 'Amoxicilina',
    en: 'Amoxicillin',
    dose: '500 mg',
    category: 'medication',
    times: [7, 15, 23].map((hour) => [hour, 30]),
    durationDays: 7,
  },
];
const COURSE_DAYS = 4;

export const health: Area = ({ days, today, say }) => {
  const measured = days.slice(-180);
  const minutesAsleep = (day: string) =>
    whole(`${day}:sleep`, isWeekend(day) ? 420 : 370, isWeekend(day) ? 540 : 470);
  const event = (type: HealthType, inDays: number, title: string, more: object = {}) => ({
    id: `he_${type}${inDays}`,
    type,
    title,
    whenISO: addDays(today, inDays),
    doctor: '',
    notes: '',
    result: '',
    ...more,
  });
  return {
    sleep: days.map((day) => ({
      dateISO: day,
      hours: Math.round(minutesAsleep(day) / 30) / 2,
      quality: whole(`${day}:moons`, 2, 5),
    })),
    healthDaily: Object.fromEntries(
      measured.map((day) => {
        const sleepMin = minutesAsleep(day);
        const isToday = day === today;
        return [
          day,
          {
            steps: isToday ? 2140 : whole(`${day}:steps`, 3800, 14_500),
            activeKcal: isToday ? 80 : whole(`${day}:active`, 180, 620),
            distanceKm: isToday ? 1.5 : Math.round(between(`${day}:km`, 2.6, 10) * 10) / 10,
            sleepMin,
            sleepDeep: Math.round(sleepMin * 0.18),
            sleepRem: Math.round(sleepMin * 0.22),
            sleepLight: Math.round(sleepMin * 0.6),
            restHR: whole(`${day}:hr`, 55, 63),
            restHRSource: 'real',
            hrv: whole(`${day}:hrv`, 38, 66),
            spo2: Math.round(between(`${day}:o2`, 95, 98.5) * 10) / 10,
          },
        ];
      }),
    ),
    meds: MEDS.map(({ id, es, en, dose, category, times, durationDays = null }) => {
      const own = durationDays ? days.slice(-COURSE_DAYS - 1) : days;
      const isOver = (day: string, hour: number) => day < today || hour <= 9;
      return {
        id,
        name: say(es, en),
        dose,
        category,
        withFood: id === 'vitd',
        everyHours: null,
        timesPerDay: times.length,
        durationDays,
        times: times.map(([hour, minute]) => ({ hour, minute, notifId: null, custom: true })),
        startDate: own[0] ?? null,
        takenLog: Object.fromEntries(
          own
            .flatMap((day) => times.filter(([hour]) => isOver(day, hour)).map((time) => [day, time] as const))
            .map(
              ([day, [hour, minute]]) =>
                [`${id}:${day}:${twoDigits(hour)}:${twoDigits(minute)}`, true] as const,
            )
            .filter(([key]) => durationDays || chance(key) > 0.03),
        ),
        notes: '',
        refillNotifId: null,
      };
    }),
    healthEvents: [
      event('lab', -20, say('Análisis de sangre', 'Blood test'), { result: say('Todo bien', 'All fine') }),
      event('appt', 2, say('Dentista', 'Dentist'), { doctor: 'Dra. Salas' }),
      event('lab', 22, say('Análisis de sangre', 'Blood test'), { notes: say('en ayunas', 'fasting') }),
      event('vaccine', 129, say('Vacuna del tétanos', 'Tetanus vaccine')),
    ],
  };
};
