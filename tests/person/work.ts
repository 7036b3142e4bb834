import { addDays } from '#/core/days';
import type { Area } from '.';
import { chance, instant, isWeekend, whole } from './life';

/** A project with some completed tasks. `dues` contains the days until each open task is due. */
function project(
  id: string,
  name: string,
  done: number,
  open: readonly (readonly [title: string, inDays?: number])[],
  today: string,
) {
  const finished = Array.from({ length: done }, (_, at) => ({
    id: `${id}_${at}`,
    title: `${at + 1}`,
    done: true,
  }));
  const tasks = open.map(([title, inDays], at) => ({
    id: `${id}_open${at}`,
    title,
    done: false,
    ...(inDays !== undefined && { dueISO: addDays(today, inDays) }),
  }));
  return { id, name, status: 'active', tasks: [...finished, ...tasks] };
}

const DAY_MS = 86_400_000;

export const work: Area = ({ days, today, say }) => ({
  projects: [
    project(
      'prj_web',
      say('Web nueva', 'New website'),
      5,
      [
        [say('Corregir los textos del inicio', 'Correct the texts of the home page'), -1],
        [say('Elegir las fotos', 'Choose the photos'), 2],
        [say('Probar en el móvil', 'Try it on the phone')],
      ],
      today,
    ),
    project(
      'prj_report',
      say('Memoria anual', 'Annual report'),
      2,
      [
        [say('Enviar el presupuesto a Marta', 'Send Marta the quote'), 0],
        [say('Cuadrar las cifras de abril', 'Balance the April figures'), 2],
        [say('Pedir la carta de dirección', 'Ask for the foreword'), 2],
        [say('Maquetar la portada', 'Lay out the cover'), 6],
      ],
      today,
    ),
    project(
      'prj_fair',
      say('Feria de Valencia', 'Valencia fair'),
      1,
      [
        [say('Confirmar el hotel', 'Confirm the hotel'), 1],
        [say('Diseñar el cartel', 'Design the poster'), 2],
        [say('Imprimir tarjetas', 'Print business cards'), 3],
        [say('Reservar el tren', 'Book the train')],
      ],
      today,
    ),
  ],
  timeBlocks: [
    {
      id: 'tb1',
      dateISO: today,
      start: '09:00',
      end: '10:30',
      label: say('Cerrar el presupuesto', 'Finish the budget'),
      serves: 'prj_report',
    },
    {
      id: 'tb2',
      dateISO: today,
      start: '12:00',
      end: '13:15',
      label: say('Llamadas de la feria', 'Calls for the fair'),
      serves: 'prj_fair',
    },
  ],
  courses: [
    {
      id: 'c1',
      name: say('Estadística', 'Statistics'),
      credits: 6,
      color: '#0F766E',
      schedule: [{ day: 'lun', start: '19:00', end: '21:00' }],
    },
    {
      id: 'c2',
      name: say('Psicología social', 'Social psychology'),
      credits: 6,
      color: '#B0477A',
      schedule: [{ day: 'mie', start: '19:00', end: '21:00' }],
    },
    { id: 'c3', name: say('Inglés B2', 'English B2'), credits: 4, color: '#B45309', schedule: [] },
    { id: 'c4', name: say('Neurociencia', 'Neuroscience'), credits: 6, schedule: [] },
  ],
  assignments: [
    ...(
      [
        ['c1', 87, 40],
        ['c2', 91, 30],
        ['c3', 94.5, 50],
        ['c1', 87, 15],
        ['c2', 91, 20],
      ] as const
    ).map(([courseId, grade, weightPct], at) => ({
      id: `old${at}`,
      courseId,
      grade,
      weightPct,
      done: true,
      title: say(`Práctica ${at + 1}`, `Lab ${at + 1}`),
      dueISO: addDays(today, -20 + at),
    })),
    ...(
      [
        ['c2', 'Ensayo sobre la memoria', 'Essay on memory', 3, 20],
        ['c1', 'Práctica 3', 'Lab 3', 6, 15],
        ['c1', 'Parcial', 'Midterm', 9, 30],
      ] as const
    ).map(([courseId, es, en, inDays, weightPct], at) => ({
      id: `new${at}`,
      courseId,
      weightPct,
      grade: null,
      done: false,
      title: say(es, en),
      dueISO: addDays(today, inDays),
    })),
  ],
  flashDecks: (
    [
      ['d1', 'c1', say('Distribuciones', 'Distributions'), 24, 12],
      ['d2', 'c4', say('Corteza y lóbulos', 'Cortex and lobes'), 18, 0],
    ] as const
  ).map(([id, courseId, name, total, due]) => ({
    id,
    courseId,
    name,
    createdMs: 1,
    cards: Array.from({ length: total }, (_, at) => {
      const now = Date.parse(instant(today, '09:00'));
      const isDue = at < due;
      return {
        id: `${id}_${at}`,
        q: say(`Pregunta ${at + 1}`, `Question ${at + 1}`),
        a: `${at + 1}`,
        ease: 2.5,
        reps: isDue ? 1 : 3,
        intervalDays: 6,
        createdMs: 1,
        lastReviewedMs: isDue && at < 3 ? null : now - DAY_MS * 6,
        dueMs: isDue ? now - DAY_MS : now + DAY_MS * 9,
      };
    }),
  })),
  focus: days
    .filter((day) => day !== today && !isWeekend(day) && chance(`${day}:focus`) > 0.4)
    .map((dateISO) => {
      const sessions = whole(`${dateISO}:blocks`, 1, 5);
      return { dateISO, sessions, minutes: sessions * 25 };
    }),
});
