// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test, vi } from 'vitest';
import { isHelping } from '#/services/crisisHelp';
import { showToast, type ToastRequest } from '#/services/toast';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { UsageTap } from '#/ui/buttons/UsageTap';
import { PillChoice } from '#/ui/choices/PillChoice';
import { Tick } from '#/ui/choices/Tick';
import { DecimalField } from '#/ui/fields/DecimalField';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { keepDraft } from '#/ui/forms/useDraft';
import { isPageAnswered, MiniTest, type MiniTestQuestion } from '#/ui/questions/MiniTest';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { OptionSheetHost } from '#/ui/sheets/OptionSheetHost';
import { ToastHost } from '#/ui/sheets/ToastHost';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

// All in one file, because loading the components takes longer than testing them.

afterEach(cleanup);

/** Longer than the animation with which a message disappears. */
const LEAVING = 400;
/**
 * The test must have switched to fake timers first. Inside act, what the timers change is rendered
 * before the next expectation looks at it.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));
const show = (toast: string | ToastRequest) => act(() => showToast(toast));

// The number is how many milliseconds the message should stay. An error stays longer than a plain
// text and one with an action longest, a duration of its own wins over the tone, and a duration of
// zero counts as none given, so it falls back to 2800.
test.each<[string, string | ToastRequest, number]>([
  ['a plain text', 'Hecho', 2800],
  ['a failure', { message: 'Hecho', tone: 'error' }, 3600],
  ['a message with its own duration', { message: 'Hecho', tone: 'error', durationMs: 1000 }, 1000],
  ['one that can be taken back', { message: 'Hecho', action: { label: 'Deshacer', onPress() {} } }, 6000],
  ['a message with a duration of zero', { message: 'Hecho', durationMs: 0 }, 2800],
])('%s stays as long as it takes to read', (_, toast, stay) => {
  vi.useFakeTimers();
  render(<ToastHost />);
  show(toast);
  // Looks 10 ms before the end, then 390 ms after it, which leaves time for the disappearing: a
  // plain text is checked at 2790 and at 3190.
  wait(stay - 10);
  expect(screen.queryByText('Hecho')).toBeTruthy();
  wait(LEAVING);
  expect(screen.queryByText('Hecho')).toBeNull();
});

test('a new message replaces the last one for its full duration; a tap closes it', () => {
  vi.useFakeTimers();
  render(<ToastHost />);
  show('Uno');
  wait(2000);
  show('Dos');
  // 4000 ms after the start the first message's 2800 are long over, but the second has had 2000 of
  // its own. If the timer of "Uno" were still running, it would have closed "Dos" at 2800.
  wait(2000);
  expect([screen.queryByText('Uno'), screen.queryByText('Dos')?.textContent]).toEqual([null, 'Dos']);
  fireEvent.click(screen.getByRole('button', { name: 'Dos' }));
  wait(LEAVING);
  expect(screen.queryByText('Dos')).toBeNull();
});

test('a message waits until the help card is closed', async () => {
  vi.useFakeTimers();
  render(<ToastHost />);
  isHelping.set(true);
  show('“me quiero morir” está en tu agenda');
  expect(screen.queryByText(/agenda/)).toBeNull();
  // Lowering the flag releases the waiting message. The flag is shared by the whole module, so
  // this also keeps it from holding back the messages of later tests.
  await act(async () => isHelping.set(false));
  expect(screen.queryByText(/agenda/)).toBeTruthy();
});

/**
 * Every number that the field reports, in order. The list lives outside the component and isn't
 * emptied, so the expectation covers each call since the file was loaded.
 */
const seen: (number | null)[] = [];

/**
 * Owns the value, as a page would. A tap on "80" changes it from outside, without passing through
 * onChange, so that number isn't recorded.
 */
function Weight() {
  const [weight, setWeight] = useState<number | null>(70);
  return (
    <>
      <DecimalField
        accessibilityLabel="Peso"
        value={weight}
        onChange={(next) => {
          seen.push(next);
          setWeight(next);
        }}
      />
      <Words onPress={() => setWeight(80)}>80</Words>
    </>
  );
}

test('a comma is the decimal mark, and typed text stays until the field loses the focus or gets a new value', () => {
  render(<Weight />);
  const field = screen.getByLabelText<HTMLInputElement>('Peso');

  fireEvent.focus(field);
  // "72," is reported as 72 while the comma stays in the text; if the text were rewritten from the
  // number, no decimal could be typed. The "x" is dropped, so the last change reports 72.5 a
  // second time.
  for (const typed of ['72', '72,', '72,5', '72,5x']) fireEvent.change(field, { target: { value: typed } });
  expect(field.value).toBe('72,5');
  expect(seen).toEqual([72, 72, 72.5, 72.5]);

  fireEvent.blur(field);
  expect(field.value).toBe('72,5');

  // The half typed "7," makes the value 7. The tap then sets 80, a number that the text doesn't
  // stand for, so the text has to give way.
  fireEvent.change(field, { target: { value: '7,' } });
  fireEvent.click(screen.getByText('80'));
  expect(field.value).toBe('80');
});

/**
 * Stands in for the provider that measures the edges of a real screen. Components that read the
 * insets find zeros here.
 */
const Phone = ({ children }: { children: ReactNode }) => (
  <SafeAreaInsetsContext.Provider value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
    {children}
  </SafeAreaInsetsContext.Provider>
);

// Edge cases of an answer: 0 is a valid choice although it is falsy, an empty list is none, a lone
// "." is no number, and a text page may be left without a word.
test.each<[MiniTestQuestion['type'], unknown, boolean]>([
  ['single', undefined, false],
  ['single', 0, true],
  ['chips', [], false],
  ['chips', ['a'], true],
  ['rank', [], false],
  ['scale', undefined, false],
  ['scale', 3, true],
  ['number', '', false],
  ['number', '.', false],
  ['number', '72.5', true],
  ['text', undefined, true],
])('whether a page of type %s can be left with the answer %j: %s', (type, answer, passes) => {
  expect(isPageAnswered({ id: 'it', type, q: '' }, { it: answer })).toBe(passes);
  // The same answers again: on an optional page even those refused above let the user go on.
  expect(isPageAnswered({ id: 'it', type, q: '', optional: true }, { it: answer })).toBe(true);
});

test('going back keeps the answers, later pages depend on them, and all are passed on at the end', () => {
  const onComplete = vi.fn();
  const onCancel = vi.fn();
  const items = [{ key: 'a', label: 'Sueño' }];
  render(
    <MiniTest
      onComplete={onComplete}
      onCancel={onCancel}
      questions={[
        { id: 'unit', type: 'single', q: '¿Cómo mides?', options: [{ value: 'kg', label: 'En kilos' }] },
        { id: 'weight', type: 'number', q: ({ unit }) => `¿Cuántos ${unit}?` },
        { id: 'order', type: 'rank', q: 'Ordena', initial: items },
      ]}
    />,
    { wrapper: Phone },
  );
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });

  // Nothing is chosen yet, so this tap has to leave the first page where it is.
  press('Siguiente');
  expect(screen.getByText('¿Cómo mides?')).toBeTruthy();
  fireEvent.click(screen.getByRole('radio', { name: 'En kilos' }));
  press('Siguiente');
  expect(screen.getByText('¿Cuántos kg?')).toBeTruthy();
  type('72,5');
  // Back on the first page the same place offers "Cancelar" instead of "Atrás". Here onCancel is a
  // mock that closes nothing, so the walk can go on after it.
  press('Atrás');
  expect(screen.getByRole('radio', { name: 'En kilos' }).getAttribute('aria-checked')).toBe('true');
  press('Cancelar');
  expect(onCancel).toHaveBeenCalledOnce();
  // Two taps lead over the second page without typing again, which works because "72,5" was kept.
  // The last page then has "Continuar".
  press('Siguiente');
  press('Siguiente');
  press('Continuar');
  // The typed "72,5" arrives as the number 72.5, and the ranking that nobody touched arrives in
  // its initial order.
  expect(onComplete).toHaveBeenCalledWith({ unit: 'kg', weight: 72.5, order: items });
});

/** Sets the position of the event, which the test environment leaves out. */
function touch(target: Element, from: number, to: number) {
  for (const [type, pageY] of [
    ['pointerdown', from],
    ['pointerup', to],
  ] as const) {
    // The constructor of Event ignores options it doesn't know, so pageY is added to the finished
    // event. It has to bubble, because the words are touched while the block around them listens.
    const event = new Event(type, { bubbles: true });
    Object.defineProperty(event, 'pageY', { value: pageY });
    fireEvent(target, event);
  }
}

test('any tap in a block counts as its use, also on a button, but scrolling doesn’t', () => {
  const onUse = vi.fn();
  render(
    <UsageTap onUse={onUse}>
      <Words>Bloque</Words>
    </UsageTap>,
  );
  const words = screen.getByText('Bloque');
  // Both sides of the limit: a finger that moves 7 between down and up has tapped, one that moves
  // 8 has scrolled and leaves the count at 1.
  touch(words, 300, 307);
  expect(onUse).toHaveBeenCalledTimes(1);
  touch(words, 300, 308);
  expect(onUse).toHaveBeenCalledTimes(1);
});

test('a row that opens something stands beside its own checkbox: each does one thing, and neither holds the other', () => {
  const done: string[] = [];
  const press = (what: string) => () => done.push(what);
  const tick = <Tick done={false} label="Regar" onPress={press('tick')} />;
  render(<Thing title="Regar las plantas" leading={tick} onPress={press('open')} />);
  const row = screen.getByRole('button', { name: 'Regar las plantas' });
  const box = screen.getByRole('checkbox', { name: 'Regar' });
  // A control inside another is hard to reach with a screen reader, and a tap on the inner one
  // would bubble into the outer.
  expect(row.contains(box)).toBe(false);
  // The third click lands on the element around both and is expected to open too, so the space
  // between them isn't dead. The click on the box adds "tick" alone.
  for (const one of [row, box, row.parentElement!]) fireEvent.click(one);
  expect(done).toEqual(['open', 'tick', 'open']);
});

/**
 * A ticked payment leaves at once and the next one moves up into its place, while "Seguro" stays
 * at position 0 and can be switched to and fro.
 */
function Payments() {
  const [open, setOpen] = useState(['Luz', 'Agua', 'Gas']);
  const [isSure, setSure] = useState(false);
  return (
    <>
      <Tick done={isSure} label="Seguro" onPress={() => setSure(!isSure)} />
      {open.map((name) => (
        <Tick
          key={name}
          done={false}
          label={name}
          onPress={() => setOpen(open.filter((one) => one !== name))}
        />
      ))}
    </>
  );
}

// Each case gives the pause before the second tap, what differs in that tap, and the payments
// left. Nearness decides: 12 below the first tap is still ignored, 40 below counts.
test.each<[string, number, MouseEventInit, string[]]>([
  ['a second tap on what has moved under the finger does nothing', 100, {}, ['Agua', 'Gas']],
  ['nor does one beside it', 100, { clientX: 50, clientY: 112 }, ['Agua', 'Gas']],
  ['a tap elsewhere counts at once', 100, { clientX: 50, clientY: 140 }, ['Gas']],
  ['so does one by keyboard or screen reader', 100, { detail: 0 }, ['Gas']],
  ['a moment later it is meant', 400, {}, ['Gas']],
])('%s', async (_, pause, second, left) => {
  vi.useFakeTimers();
  render(<Payments />);
  // By default a tap of a finger at one fixed point. A detail of 0 is what browsers send for a
  // click that no pointer made; being spread last, the values of a case win.
  const tap = (at: number, how?: MouseEventInit) =>
    fireEvent.click(screen.getAllByRole('checkbox')[at]!, { detail: 1, clientX: 50, clientY: 100, ...how });
  // Removes "Luz", so that position 1 now holds "Agua". Should the second tap count, "Agua" goes
  // too and "Gas" is left.
  tap(1);
  wait(pause);
  tap(1, second);
  expect(screen.getAllByRole('checkbox').map((one) => one.getAttribute('aria-label'))).toEqual([
    'Seguro',
    ...left,
  ]);
  wait(1000);
  // Two quick taps on a box that hasn't moved must both count: it goes to true and back to false.
  // Ignoring every fast second tap would leave it ticked.
  tap(0);
  tap(0);
  expect(screen.getAllByRole('checkbox')[0]!.getAttribute('aria-checked')).toBe('false');
  wait(1000);
});

test('a ticked row that leaves gives the keyboard’s focus to the next one, the last to the one before', () => {
  vi.useFakeTimers();
  render(
    <View role="main">
      <Payments />
    </View>,
  );
  const tick = (name: string) => {
    const box = screen.getByRole('checkbox', { name });
    box.focus();
    fireEvent.keyDown(box, { key: ' ' });
    // Gives the row time to leave and the focus time to move before it is read.
    wait(1000);
    return document.activeElement?.getAttribute('aria-label');
  };
  // The order matters, as both ticks work on the same list: without "Luz" the focus goes on to
  // "Agua", and "Gas", then the last, has just "Agua" before it.
  expect(['Luz', 'Gas'].map(tick)).toEqual(['Agua', 'Agua']);
});

test('a button whose key is held is pressed once', () => {
  render(<PrimaryButton title="Tomada" onPress={() => {}} />);
  const button = screen.getByRole('button', { name: 'Tomada' });
  const presses = (repeat: boolean) => fireEvent.keyDown(button, { key: 'Enter', repeat });
  // fireEvent returns false when a handler has prevented the default. The first keydown passes,
  // and the repeats of a held key are stopped before the browser can make presses of them.
  expect([false, true, true].map(presses)).toEqual([true, false, false]);
});

test('in the browser the menu key does what a long press does, and arrows go on to the next option', () => {
  const onLongPress = vi.fn();
  const onChange = vi.fn();
  const options = ['Bien', 'Mal'].map((label) => ({ key: label, label }));
  render(
    <>
      <Thing title="Fregar" onPress={() => {}} onLongPress={onLongPress} />
      <PillChoice label="Ánimo" options={options} value="Bien" onChange={onChange} />
    </>,
  );
  // Browsers send this event for the menu key as well as for a right click.
  fireEvent.contextMenu(screen.getByRole('button', { name: 'Fregar' }));
  expect(onLongPress).toHaveBeenCalledTimes(1);

  const [first, last] = screen.getAllByRole('radio') as [HTMLElement, HTMLElement];
  first.focus();
  // With two options each arrow shows something: right goes on to the last, down wraps round to
  // the first, and left wraps back to the last.
  for (const [key, now] of [
    ['ArrowRight', last],
    ['ArrowDown', first],
    ['ArrowLeft', last],
  ] as const) {
    fireEvent.keyDown(document.activeElement!, { key });
    expect(document.activeElement).toBe(now);
  }
  // Arrows move the focus without choosing, so passing over an option changes nothing.
  expect(onChange).not.toHaveBeenCalled();
});

test('a widget expands below its card and can be closed from inside', () => {
  const onExpand = vi.fn();
  // Without renderExpanded the button hands over to onExpand. With it the button gets another name
  // and opens the content in place, which is why the count is still 1 at the end.
  const { rerender } = render(<WidgetShell title="Agua" onExpand={onExpand} />);
  fireEvent.click(screen.getByRole('button', { name: 'Ver grande: Agua' }));
  expect(onExpand).toHaveBeenCalledTimes(1);

  const inside = ({ collapse }: { collapse: () => void }) => <Words onPress={collapse}>Pantalla</Words>;
  rerender(<WidgetShell title="Agua" onExpand={onExpand} renderExpanded={inside} />);
  expect(screen.queryByText('Pantalla')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Expandir Agua' }));
  fireEvent.click(screen.getByText('Pantalla'));
  expect(screen.queryByText('Pantalla')).toBeNull();
  expect(onExpand).toHaveBeenCalledTimes(1);
});

function Steps() {
  const [open, setOpen] = useState(['1', '2', '3', '4', '5', '6', '7']);
  // A ticked row leaves the data at once, and one that is ticked again comes back at the front.
  // Whatever still shows a ticked row is therefore the widget's doing, since done is false in each
  // row given to it.
  const toggle = (id: string) =>
    setOpen((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [id, ...ids]));
  const rows = open.map((id) => ({ id, name: `Paso ${id}`, done: false, toggle: () => toggle(id) }));
  return <ChecklistWidget title="Pasos" empty="Nada" rows={rows} />;
}

test('of a long panel the rows in view are drawn at once, and all others follow', () => {
  vi.useFakeTimers();
  const names = Array.from({ length: 100 }, (_, at) => `Tarea ${at}`);
  render(
    <Panel>
      {names.map((name) => (
        <Words key={name}>{name}</Words>
      ))}
    </Panel>,
  );
  const drawn = () => screen.queryAllByText(/^Tarea/).map(({ textContent }) => textContent);
  // The first 24 rows have to be there without any timer having run.
  expect(drawn()).toEqual(names.slice(0, 24));
  // Several short waits instead of one long one: each ends with a render, so work that this render
  // schedules gets its turn in the next.
  for (let step = 0; step < 4; step++) wait(200);
  expect(drawn()).toEqual(names);
});

test('a ticked row that leaves the list stays in its place for a moment', () => {
  vi.useFakeTimers();
  render(<Steps />);
  const first = () => screen.getAllByRole('checkbox')[0]!;
  const look = () => [first().getAttribute('aria-label'), first().getAttribute('aria-checked')];
  // The data has already lost "Paso 1", yet it keeps its place and shows a tick. The second click
  // puts it back, and after the third nothing is undone, so two seconds later "Paso 2" is first.
  fireEvent.click(first());
  expect(look()).toEqual(['Paso 1', 'true']);
  fireEvent.click(first());
  expect(look()).toEqual(['Paso 1', 'false']);
  fireEvent.click(first());
  wait(2000);
  expect(look()).toEqual(['Paso 2', 'false']);
});

test('a tick undone elsewhere disappears here too', () => {
  const list = (done: boolean) => (
    <ChecklistWidget title="Hoy" empty="" rows={[{ id: '1', name: 'Leer', done, toggle: () => {} }]} />
  );
  const isTicked = () => screen.getByRole('checkbox').getAttribute('aria-checked');
  const { rerender } = render(list(false));
  // This toggle does nothing, so the tick that appears is the widget's own and not yet in the
  // data.
  fireEvent.click(screen.getByRole('checkbox'));
  expect(isTicked()).toBe('true');
  // The data first catches up with the tick and then takes it back. The widget's own tick has to
  // end with the first step, or it would hide the second.
  rerender(list(true));
  rerender(list(false));
  expect(isTicked()).toBe('false');
});

type Car = { name: string; km: number | null; notes: string };

/**
 * Shared by the form tests, and its calls add up until a test resets it. A returned text is shown
 * as the reason of a failure; undefined counts as saved.
 */
const save = vi.fn<(car: Car) => unknown>();
const close = vi.fn();

/**
 * The draft name decides whether input outlives the form, and an id makes it the change of a
 * stored record. "Notas" is marked as more, so it has to be opened by its button before it can be
 * typed in.
 */
const form = (draftName?: string, edited?: { id: string; name: string }) => (
  <Phone>
    <RecordSheet<Car>
      visible
      onClose={close}
      draftName={draftName}
      edited={edited?.id}
      initial={{ name: edited?.name ?? '', km: null, notes: '' }}
      fields={[
        { key: 'name', kind: 'title', label: 'Nombre', missing: 'Ponle un nombre' },
        { key: 'km', kind: 'number', label: 'Kilómetros' },
        { key: 'notes', kind: 'text', label: 'Notas', more: true },
      ]}
      action="Añadir"
      onSave={save}
    />
  </Phone>
);
/**
 * Looked up anew at each call, so it also finds the field of a form that was rendered again.
 */
const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
const type = (name: string, value: string) => fireEvent.change(field(name), { target: { value } });
/** Sheets ignore taps for a short time after opening. */
const later = () => act(() => vi.advanceTimersByTimeAsync(1000));
const add = async () => {
  fireEvent.click(screen.getByRole('button', { name: 'Añadir' }));
  await later();
};

test('a form names missing fields, keeps its input if saving fails, and closes after saving', async () => {
  vi.useFakeTimers();
  // Set before the attempt without a name, which doesn't use it up because save isn't reached. The
  // first real attempt gets this text, the one after it undefined.
  save.mockReturnValueOnce('Sin conexión');
  render(form());
  await later();
  await add();
  expect(screen.getByRole('alert').textContent).toContain('Ponle un nombre');
  expect(save).not.toHaveBeenCalled();

  type('Nombre', 'Calabaza');
  // Here the dot groups thousands and the comma marks decimals, so this is saved as 86400.5.
  type('Kilómetros', '86.400,5');
  fireEvent.click(screen.getByRole('button', { name: 'Notas' }));
  type('Notas', 'Naranja');
  await add();
  expect([close.mock.calls.length, Boolean(screen.queryByText('Sin conexión'))]).toEqual([0, true]);

  // Nothing is typed again: the second attempt succeeds with what the form has kept.
  await add();
  expect(save).toHaveBeenLastCalledWith({ name: 'Calabaza', km: 86400.5, notes: 'Naranja' });
  expect(close).toHaveBeenCalledTimes(1);

  // While it slides away, the emptied form neither complains nor saves once more.
  expect(screen.queryByText('Ponle un nombre')).toBeNull();
  await add();
  expect([save.mock.calls.length, Boolean(screen.queryByText('Ponle un nombre'))]).toEqual([2, false]);
});

test('a field that is emptied stays, and closing a form asks before something written is lost', async () => {
  vi.useFakeTimers();
  // The test before has closed a form, and the counts below start from zero.
  close.mockReset();
  render(
    <>
      {form()}
      <Phone>
        <OptionSheetHost />
      </Phone>
    </>,
  );
  await later();
  const press = async (name: string) => {
    fireEvent.click(screen.getByRole('button', { name }));
    await later();
  };
  await press('Notas');
  type('Notas', 'Naranja');
  // An empty "Notas" must not go back behind its button, or the next line would find no field to
  // type in.
  type('Notas', '');
  type('Notas', 'Verde');
  await press('Cerrar la hoja');
  await press('Seguir escribiendo');
  expect([close.mock.calls.length, field('Notas').value]).toEqual([0, 'Verde']);
  await press('Cerrar la hoja');
  await press('Salir sin guardar');
  expect(close).toHaveBeenCalledTimes(1);

  // A number alone is also something to lose, so the form asks again. Once that is emptied too, it
  // closes without a question, as the second call shows.
  type('Notas', '');
  type('Kilómetros', '86400');
  await press('Cerrar la hoja');
  await press('Seguir escribiendo');
  type('Kilómetros', '');
  await press('Cerrar la hoja');
  expect(close).toHaveBeenCalledTimes(2);
});

test('the keyboard of a phone leaves the tapped field where it is', async () => {
  vi.useFakeTimers();
  const { documentElement } = document;
  // The test environment has no layout, so the visible height is made up: 700 before the keyboard
  // and 400 with it. The resize event has to be sent by hand as well.
  const seen = vi.spyOn(documentElement, 'clientHeight', 'get').mockReturnValue(700);
  render(form());
  await later();
  field('Nombre').focus();
  seen.mockReturnValue(400);
  fireEvent(window, new Event('resize'));
  await later();
  expect(document.activeElement).toBe(field('Nombre'));
  // The replaced height sits on the document, which outlives this test.
  seen.mockRestore();
});

test('the input of a new record is kept until it is saved', async () => {
  vi.useFakeTimers();
  save.mockReset();
  const { unmount } = render(form('car'));
  await later();
  type('Nombre', 'Calabaza');
  // Goes away without being closed or saved, as when the app is ended. The wait after it lets the
  // draft be written before the next form reads it.
  unmount();
  await later();

  const again = render(form('car'));
  await later();
  expect(field('Nombre').value).toBe('Calabaza');
  await add();
  expect(save).toHaveBeenCalledTimes(1);
  again.unmount();

  render(form('car'));
  await later();
  // Saving has used up the draft, so a third form starts empty.
  expect(field('Nombre').value).toBe('');
});

test('a form that is filled in from elsewhere gives back what was half typed in it', async () => {
  vi.useFakeTimers();
  // Puts the given input in place before the form is rendered, as a page does that opens it from
  // elsewhere. It returns the function that takes the form away again.
  const openWith = async (given?: string) => {
    if (given) keepDraft('boat', { name: given });
    const { unmount } = render(form('boat'));
    await later();
    return unmount;
  };
  // What is left unsaved piles up: "Calabaza" was typed by hand, "Perla" is closed untouched and
  // leaves nothing, "Concha" is kept because it was changed, and "Gaviota" is saved. Later forms
  // give back the newest first: "Concha II", and after that is saved, "Calabaza".
  const close = await openWith();
  type('Nombre', 'Calabaza');
  close();
  (await openWith('Perla'))();
  const closeChanged = await openWith('Concha');
  type('Nombre', 'Concha II');
  closeChanged();
  const closeLast = await openWith('Gaviota');
  expect(field('Nombre').value).toBe('Gaviota');
  await add();
  closeLast();
  const closeMine = await openWith();
  expect(field('Nombre').value).toBe('Concha II');
  await add();
  closeMine();
  const closeAgain = await openWith();
  expect(field('Nombre').value).toBe('Calabaza');
  closeAgain();

  // Typed at once, before the phone has read what was left: that waits in the same way.
  const { unmount } = render(form('boat'));
  // Typed before any wait, so the stored "Calabaza" is read afterwards and must not overwrite it.
  // Once "Sirena" is saved, "Calabaza" is offered again.
  type('Nombre', 'Sirena');
  await later();
  expect(field('Nombre').value).toBe('Sirena');
  await add();
  unmount();
  await openWith();
  expect(field('Nombre').value).toBe('Calabaza');
});

test('what was changed in a record is there again if the app was closed, says so, and can be given up', async () => {
  vi.useFakeTimers();
  // Both are edited under the same draft name, so the id has to keep their drafts apart: "Mini"
  // opens unchanged although one for "Seat" is waiting.
  const [seat, mini] = [
    { id: 'a', name: 'Seat' },
    { id: 'b', name: 'Mini' },
  ];
  const { unmount } = render(form('car', seat));
  await later();
  type('Nombre', 'Seat de Ana');
  unmount();
  await later();

  const other = render(form('car', mini));
  await later();
  expect(field('Nombre').value).toBe('Mini');
  type('Nombre', 'Mini de Ana');
  other.unmount();

  // Renamed elsewhere since: the newer name counts. Of a longer text nothing is lost.
  const renamed = render(form('car', { ...mini, name: 'Mini rojo' }));
  await later();
  // The draft was begun on "Mini", but the record now says otherwise. The form shows the record's
  // name and offers the draft by a button; once it is taken, the note that quotes it is gone.
  expect(field('Nombre').value).toBe('Mini rojo');
  fireEvent.click(screen.getByRole('button', { name: 'Poner lo mío' }));
  expect([field('Nombre').value, screen.queryByText(/«Mini de Ana»/)]).toEqual(['Mini de Ana', null]);
  type('Nombre', 'Mini rojo, con el que fuimos a Portugal en mayo');
  renamed.unmount();
  const longer = render(form('car', { ...mini, name: 'Mini verde' }));
  await later();
  // Both changes are joined: the beginning comes from the new "Mini verde", the words added behind
  // "Mini rojo" from the draft.
  expect(field('Nombre').value).toBe('Mini verde con el que fuimos a Portugal en mayo');
  longer.unmount();

  const again = render(form('car', seat));
  await later();
  // This draft has outlasted all that happened to the other record. Discarding it is final: the
  // next form shows the stored name.
  expect(field('Nombre').value).toBe('Seat de Ana');
  fireEvent.click(screen.getByRole('button', { name: 'Descartar' }));
  await later();
  again.unmount();

  render(form('car', seat));
  await later();
  expect(field('Nombre').value).toBe('Seat');
});

test('a questionnaire goes on where it was left, also after the app was closed', async () => {
  vi.useFakeTimers();
  const done = vi.fn();
  // The question also serves as the id, which is why the answers are passed on under "Meta" and
  // "Plazo".
  const steps = ['Meta', 'Plazo'].map((q) => ({ id: q, type: 'text' as const, q }));
  const questions = (
    <Phone>
      <QuestionnaireRunner
        name="test"
        spec={{ id: 'test', steps }}
        initialAnswers={{ known: 1 }}
        onComplete={done}
      />
    </Phone>
  );
  const fill = (text: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
  const press = async (name: string) => {
    await later();
    fireEvent.click(screen.getByRole('button', { name }));
    await later();
  };
  const { unmount } = render(questions);
  await later();
  fill('Nadar');
  await press('Siguiente');
  unmount();

  render(questions);
  await later();
  // The new form has to open on the second step: were it on the first, "Junio" would end up under
  // "Meta".
  fill('Junio');
  await press('Listo');
  // The answers given at the start, those from before the interruption and those after it arrive
  // together.
  expect(done).toHaveBeenCalledWith(null, { known: 1, Meta: 'Nadar', Plazo: 'Junio' });
});
