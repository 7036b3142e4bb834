import { addDays } from '#/core/days';
import type { Area } from '.';
import { chance, instant, isWeekend, whole } from './life';

const NOTES = [
  ['Medidas de la estantería', 'Shelf measurements', '120 × 80 × 30'],
  ['Regalos para Hugo', 'Presents for Hugo', 'Lego, patinete, cuentos'],
  ['Wifi', 'Wi-Fi', 'luna-y-hugo'],
] as const;

export const work: Area = ({ days, today, say }) => ({
  projects: [
    {
      id: 'prj_web',
      name: say('Web nueva', 'New website'),
      status: 'active',
      tasks: [
        {
          id: 't1',
          title: say('Enviar el presupuesto', 'Send the quote'),
          done: false,
          dueISO: today,
          priority: 'high',
        },
        {
          id: 't2',
          title: say('Elegir las fotos', 'Choose the photos'),
          done: false,
          dueISO: addDays(today, 2),
        },
        { id: 't3', title: say('Reunión de arranque', 'Kick-off meeting'), done: true },
      ],
    },
  ],
  focus: days
    .filter((day) => day !== today && !isWeekend(day) && chance(`${day}:focus`) > 0.4)
    .map((dateISO) => {
      const sessions = whole(`${dateISO}:blocks`, 1, 5);
      return { dateISO, sessions, minutes: sessions * 25 };
    }),
  notes: NOTES.map(([es, en, body], at) => ({
    id: `note_${at}`,
    title: say(es, en),
    body,
    pinned: at === 0,
    color: null,
    createdAt: Date.parse(instant(addDays(today, -at * 9 - 2), '12:00')),
    updatedAt: Date.parse(instant(addDays(today, -at * 9 - 2), '12:00')),
  })),
});
