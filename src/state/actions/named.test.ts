import { beforeEach, expect, test, vi } from 'vitest';
import { readHabit } from '#/rules/habits/habit';
import { buildHomeAgenda } from '#/rules/home/agenda';
import { readCleaningTask } from '#/rules/household/chore';
import { readPet } from '#/rules/pets/record';
import { whoseIs } from '#/rules/profile/whose';
import { chooseAfterwards, chooseOption } from '#/services/optionSheet';
import { newApp } from '../newApp.fixture';
import { buildExecutor } from '../tools/executor';
import { askForNamed } from './named';
import { removePet } from './pets';
import { askWhose } from './profile';
import { addReminder } from './reminders';

vi.mock('#/services/optionSheet', () => ({ chooseOption: vi.fn(), chooseAfterwards: vi.fn() }));

const TODAY = '2026-05-13';
beforeEach(() => void vi.useFakeTimers({ now: new Date(`${TODAY}T08:00`), toFake: ['Date'] }));

async function withLuna() {
  const app = newApp().state;
  const { run } = buildExecutor(app);
  app.setPets(() => [readPet({ id: 'p', name: 'Luna', species: 'dog' })!]);
  app.setCleaning(() => [readCleaningTask({ id: 'c', title: 'Cepillar a Luna', frequency: 'daily' })!]);
  app.setHabits(() => [readHabit({ id: 'h', name: 'Leer bajo la lunareja' })!]);
  await run('shopping.addItem', { name: 'Comida para Luna', source: 'pet:p' });
  await run('agenda.addEvent', { title: 'Vacuna de Luna', date: '2026-05-20T10:00' });
  addReminder(app, { title: 'Pipeta para Luna', dateISO: '2026-05-14T09:00' } as never);
  const left = () => [
    ...buildHomeAgenda(app, TODAY).map(({ title }) => title),
    ...app.shopping.map(({ name }) => name),
    ...app.habits.map(({ name }) => name),
    ...app.doneThisWeek.flatMap(({ module, title }) => (module === 'agenda' ? title : [])),
  ];
  const remove = async () => {
    const drop = await askForNamed(app, 'Luna', { names: ['Luna'], source: 'pet:p' });
    if (!drop) return null;
    return app.undoable(() => {
      removePet(app, 'p');
      drop();
    });
  };
  return { left, remove };
}

test('nobody is called for a dog that has died, unless they want to keep it', async () => {
  const { left, remove } = await withLuna();
  const before = left();
  vi.mocked(chooseOption).mockResolvedValueOnce(null);
  expect([await remove(), left()]).toEqual([null, before]);
  vi.mocked(chooseOption).mockResolvedValueOnce(true);
  const takeBack = await remove();
  expect(vi.mocked(chooseOption).mock.lastCall![0].options[0]!.label).toMatch(/3 cosas/);
  expect(left()).toEqual(['Leer bajo la lunareja']);
  takeBack!();
  expect(left()).toEqual(before);
  vi.mocked(chooseOption).mockResolvedValueOnce(false);
  await remove();
  expect(left()).toHaveLength(before.length - 1);
});

test.each([
  ['Insulina rápida de Hugo', 'Hugo'],
  ['Leo’s insulin', 'Leo'],
  ['Insulin for Leo', 'Leo'],
  ['Diabetes de Hugo', 'Hugo'],
  ['Insulina de Marta', null],
  ['Insulina de mi hijo', null],
  ['Insulina de Lantus', null],
  ['Enfermedad de Crohn', null],
  ['Linfoma de Hodgkin', null],
])('%s: whose it is may be asked, and by then known', async (noted, name) => {
  const app = newApp().state;
  app.setUser({ name: 'Marta Gil' } as never);
  app.setProfile({ kids: { has: true, count: 1, ages: [] } });
  vi.mocked(chooseAfterwards).mockReset().mockResolvedValueOnce(true);
  await askWhose(app, noted);
  expect(app.children.map((child) => child.name)).toEqual(name ? [name] : []);
  expect(vi.mocked(chooseAfterwards)).toHaveBeenCalledTimes(name ? 1 : 0);
  if (!name) return;
  expect(whoseIs(noted, app)).toBe('child');
  // All children have a name now.
  await askWhose(app, 'Insulina de Vera');
  expect(vi.mocked(chooseAfterwards)).toHaveBeenCalledTimes(1);
});
