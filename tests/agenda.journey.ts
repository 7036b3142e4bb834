import type { Collections } from '../src/state/collections';
import { expect, journey, LOOKS, tapIn } from './harness';

const HABIT = {
  id: 'read',
  name: 'Leer',
  icon: 'book',
  recurrence: 'daily',
  days: [],
  dates: [],
  reminders: [],
  createdAt: '2026-01-01T08:00:00.000Z',
} as unknown as Collections['habits'][number];

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);
  const clock = (time: string) => {
    const [hour = 0, minute = ''] = [Number(time.split(':')[0]), time.split(':')[1]];
    return say(time, `${hour % 12 || 12}:${minute} ${hour < 12 ? 'AM' : 'PM'}`);
  };

  journey(
    `a due task is planned after work and around a typed appointment (${look.language})`,
    async ({ open, picture }) => {
      // Nobody was asked yet whether notices may come: the first appointment does.
      const keys = { '@gavro:agenda_notices_asked': '' };
      const page = await open({ ...look, route: '/Agenda', state: { habits: [HABIT] }, keys });
      const tap = tapIn(page);
      /** An item of the day's ribbon, found by its times. */
      const piece = (from: string, to: string, name: string) =>
        page
          .getByRole('button', { name: `${clock(from)} – ${clock(to)}, ${name}` })
          .filter({ visible: true });
      const line = page.getByRole('textbox', {
        name: say('Dentista mañana a las 5', 'Dentist tomorrow at 5'),
      });

      await line.fill('dentista hoy a las 18');
      await tap(say('Enviar', 'Send'));
      await expect(page.getByRole('textbox', { name: say('Nuevo evento', 'New event') })).toHaveValue(
        'dentista',
      );
      await tap(say('Añadir para hoy', 'Add for today'));
      await tap(say('Ahora no', 'Not now'));
      await expect(piece('18:00', '19:00', 'dentista')).toBeVisible();

      // Before the first plan the app asks for the hours of work and suggests nine to five.
      await tap(say('Planear el día', 'Plan my day'));
      await tap(say('Guardar', 'Save'));
      // After choosing fixed hours, the user is asked on which days they work. This can be skipped.
      await expect(page.getByRole('checkbox', { name: say('sábado', 'Saturday') })).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(page.getByText(`${clock('17:10')} · 20 min`)).toBeVisible();
      await tap(say('Añadir 1 a la agenda', 'Add 1 to the agenda'));
      await expect(piece('17:10', '17:30', 'Leer')).toBeVisible();
      await page.reload();

      await expect(piece('17:10', '17:30', 'Leer')).toBeVisible();
      await expect(piece('18:00', '19:00', 'dentista')).toBeVisible();
      await expect(
        page.getByRole('button', { name: new RegExp(say('Libre', 'Free for')) }).first(),
      ).toBeVisible();
      await picture(page, `agenda-${look.language}`);

      await line.fill('Dentist tomorrow at 5');
      await tap(say('Enviar', 'Send'));
      await tap(say('Añadir para mañana', 'Add for tomorrow'));
      await page.getByRole('tab', { name: say('miércoles, 13 de mayo', 'Wednesday, May 13') }).click();
      await expect(piece('17:00', '18:00', 'Dentist')).toBeVisible();
    },
  );
}

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);
  journey(
    `on a full day one’s own errands move and wait, and the user chooses the rest (${look.language})`,
    async ({ open, picture }) => {
      const event = (title: string, time: string, durationMin: number) =>
        ({ id: title, title, date: `2026-05-12T${time}`, durationMin, category: 'other' }) as never;
      const [car, bus] = [say('Lavar el coche', 'Wash the car'), say('Bus a Toledo', 'Bus to Toledo')];
      const dinner = say('Llevar la cena a la abuela', 'Take dinner to grandma');
      const agenda = [
        event(car, '16:00', 60),
        event(bus, '16:30', 60),
        event(say('Pádel con Juan', 'Padel with Juan'), '19:30', 90),
        event(dinner, '20:00', 60),
      ];
      const page = await open({ ...look, route: '/Agenda?mode=rebalance', state: { agenda } });
      const tap = tapIn(page);
      await expect(page.getByText(say('No puedo saber cuál', 'I can’t know which'))).toBeVisible();
      await picture(page, `order-${look.language}`);
      await tap(say('Mover 1', 'Move 1'));
      await expect(page.getByText(say('1 evento cambió de hora', '1 event moved'))).toBeVisible();

      await page.goto('/Agenda?mode=soften');
      const choice = (name: string) => page.getByRole('checkbox', { name });
      await expect(choice(car)).toBeChecked();
      await expect(choice(bus)).not.toBeChecked();
      await expect(choice(dinner)).not.toBeChecked();
      await choice(bus).click();
      await picture(page, `lighter-${look.language}`);
      await tap(say('Dejar 2 para otro día', 'Leave 2 for another day'));
      await expect(page.getByText(say('2 aplazados', '2 put off'))).toBeVisible();
    },
  );
}

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);
  journey(
    `what has a day and no hour waits until it is done (${look.language})`,
    async ({ open, picture }) => {
      const page = await open({ ...look, route: '/Agenda' });
      const tap = tapIn(page);
      const task = say('Llamar a la abuela', 'Call grandma');
      const named = page.getByRole('button', { name: new RegExp(task) }).filter({ visible: true });
      const waits = (day: string) => expect(named.filter({ hasText: day })).toHaveCount(1);
      const openOn = async (day: number) => {
        await page.clock.setSystemTime(`2026-05-${day}T08:00:00+02:00`);
        await page.goto('/Agenda');
      };
      await page
        .getByRole('textbox', { name: say('Dentista mañana a las 5', 'Dentist tomorrow at 5') })
        .fill(say('Llamar a la abuela hoy', 'Call grandma today'));
      await tap(say('Enviar', 'Send'));
      await tap(say('Añadir para hoy', 'Add for today'));
      await expect(named).toHaveCount(1);

      await openOn(15);
      await waits(say('Era el martes', 'It was on Tuesday'));
      await picture(page, `waiting-${look.language}`);
      await tap(say('Buscar hueco', 'Find a time'));
      await expect(page.getByText(say('Sin día todavía', 'No day yet'))).toBeHidden();
      await expect(named).toHaveCount(1);

      await openOn(18);
      await waits(say('Era el viernes', 'It was on Friday'));
      await page.getByRole('checkbox', { name: task }).click();
      await expect(named).toHaveCount(0);
      await openOn(19);
      await expect(page.getByRole('textbox').first()).toBeVisible();
      await expect(named).toHaveCount(0);
    },
  );
}

journey('a lunch break is free time between two halves of work', async ({ open, picture }) => {
  const dinner = {
    id: 'dinner',
    title: 'Cena',
    category: 'other' as const,
    date: '2026-05-12T21:00',
    location: '',
    notes: '',
  };
  const page = await open({ route: '/Agenda', state: { agenda: [dinner] } });
  const tap = tapIn(page);
  await tap('Planear el día');
  await tap('Pausa para comer');
  await tap('Listo');
  await picture(page, 'work-hours');
  await tap('Guardar');
  await page.goto('/Agenda');
  await expect(page.getByRole('button', { name: /14:10 – 14:50/ })).toBeVisible();
  await picture(page, 'agenda-lunch');
});

journey('moving one date of a weekly event doesn’t change the next ones', async ({ open }) => {
  const gym = {
    id: 'gym',
    title: 'Gimnasio',
    category: 'activity',
    date: '2026-04-28T17:00',
    durationMin: 60,
    childId: null,
    location: '',
    notes: '',
    recur: { freq: 'weekly', interval: 1 },
  } as Collections['agenda'][number];
  const page = await open({ route: '/Agenda', state: { agenda: [gym] } });
  const tap = tapIn(page);
  await expect(async () => {
    await tap(/17:00 – 18:00, Gimnasio/);
    await expect(page.getByRole('button', { name: 'Mover' })).toBeVisible({ timeout: 2000 });
  }).toPass();
  await tap('Mover');
  await page.getByRole('radio', { name: 'A las 19:00' }).click();
  await tap('Solo este día');
  await expect(page.getByRole('button', { name: /19:00 – 20:00, Gimnasio/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /17:00 – 18:00, Gimnasio/ })).toHaveCount(0);

  await page.getByRole('tab', { name: 'Semana' }).click();
  await tap('Semana siguiente');
  await tap(/Martes, 19 de mayo/);
  await expect(page.getByRole('button', { name: /17:00 – 18:00, Gimnasio/ })).toBeVisible();
});
