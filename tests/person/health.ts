import { addDays, two } from '#/core/days';
import type { HealthType } from '#/rules/health/record';
import type { Area } from '.';
import { between, chance, isWeekend, whole } from './life';

const MEDS = [
  { id: 'vitd', es: 'Vitamina D', en: 'Vitamin D', dose: '1000 UI', category: 'supplement', times: [9] },
  { id: 'levo', es: 'Levotiroxina', en: 'Levothyroxine', dose: '50 µg', category: 'medication', times: [7] },
] as const;

export const health: Area = ({ days, today, say }) => {
  const measured = days.slice(-180);
  const minutesAsleep = (day: string) =>
    whole(`${day}:sleep`, isWeekend(day) ? 420 : 370, isWeekend(day) ? 540 : 470);
  const event = (type: HealthType, inDays: number, title: string, more: object = {}) => ({
    ...{ id: `he_${type}${inDays}`, type, title, whenISO: addDays(today, inDays) },
    ...{ doctor: '', notes: '', result: '', ...more },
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
    meds: MEDS.map(({ id, es, en, dose, category, times }) => ({
      id,
      name: say(es, en),
      dose,
      category,
      withFood: category === 'supplement',
      everyHours: null,
      timesPerDay: times.length,
      durationDays: null,
      times: times.map((hour) => ({ hour, minute: 0, notifId: null, custom: true })),
      startDate: days[0] ?? null,
      takenLog: Object.fromEntries(
        days
          .flatMap((day) => times.map((hour) => [`${id}:${day}:${two(hour)}:00`, true] as const))
          .filter(([key]) => chance(key) > 0.08),
      ),
      notes: '',
      refillNotifId: null,
    })),
    healthEvents: [
      event('lab', -20, say('Análisis de sangre', 'Blood test'), { result: say('Todo bien', 'All fine') }),
      event('appt', 2, say('Dentista', 'Dentist'), { doctor: 'Dra. Salas' }),
      event('lab', 22, say('Análisis de sangre', 'Blood test'), { notes: say('en ayunas', 'fasting') }),
      event('vaccine', 129, say('Vacuna del tétanos', 'Tetanus vaccine')),
    ],
  };
};
