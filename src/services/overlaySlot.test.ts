import { expect, test, vi } from 'vitest';
import {
  chooseAfterwards,
  chooseOption,
  type OptionSheetAnswer,
  optionSheetSlot,
  showOptionSheet,
} from './optionSheet';
import { createOverlaySlot, type DrawOverlay } from './overlaySlot';

type Draw = DrawOverlay<string, string>;

/** A host that keeps what it was asked to draw. */
function host() {
  const drawn: string[] = [];
  let answer: Parameters<Draw>[1] = () => undefined;
  const draw: Draw = (request, reply) => {
    drawn.push(request);
    answer = reply;
  };
  return { drawn, draw, answer: (value: Parameters<typeof answer>[0]) => answer(value) };
}

test('the newest request takes the place, and each is answered once', async () => {
  const slot = createOverlaySlot<string, string>(() => undefined);
  const screen = host();
  slot.host(screen.draw);

  const first = slot.ask('first');
  const second = slot.ask('second');
  screen.answer('yes');
  screen.answer('no');

  expect(screen.drawn).toEqual(['first', 'second']);
  expect(await Promise.all([first, second])).toEqual([null, 'yes']);
});

test('an answer that is still on its way is not lost to the next request', async () => {
  const slot = createOverlaySlot<string, string>(() => undefined);
  const screen = host();
  slot.host(screen.draw);

  const first = slot.ask('first');
  screen.answer(Promise.resolve('yes'));
  void slot.ask('second');

  expect(await first).toBe('yes');
});

test('a request that a closing sheet still shows is drawn by the screen below, and ends with that', async () => {
  const slot = createOverlaySlot<string, string>(() => undefined);
  const [screen, sheet] = [host(), host()];
  const leaveScreen = slot.host(screen.draw);
  const leaveSheet = slot.host(sheet.draw);

  const saved = slot.ask('saved');
  leaveSheet();
  expect([sheet.drawn, screen.drawn]).toEqual([['saved'], ['saved']]);
  leaveScreen();
  expect(await saved).toBeNull();
});

test('what is asked before there is a host waits for it', async () => {
  const slot = createOverlaySlot<string, string>(() => {
    throw new Error('The first screen has no host yet');
  });
  const asked = slot.ask('early');
  const screen = host();
  slot.host(screen.draw);
  screen.answer('yes');
  expect(await asked).toBe('yes');
});

test('where no host comes the fallback is asked, and its failure is no answer', async () => {
  vi.useFakeTimers();
  const answered = createOverlaySlot<string, string>((request, answer) => answer(request.toUpperCase()));
  const broken = createOverlaySlot<string, string>(() => {
    throw new Error('no window');
  });
  const answers = Promise.all([answered.ask('hello'), broken.ask('hello')]);
  vi.runAllTimers();
  vi.useRealTimers();
  expect(await answers).toEqual(['HELLO', null]);
});

test('an option sheet runs the operation of the answer, and none when another sheet takes its place', async () => {
  const ran: string[] = [];
  const remove = { label: 'Borrar', onPress: () => ran.push('removed') };
  let answer: (value: OptionSheetAnswer) => void = () => undefined;
  const leave = optionSheetSlot.host((_, reply) => {
    answer = reply;
  });
  const ask = () => showOptionSheet({ options: [remove], onCancel: () => ran.push('kept') });

  ask();
  answer(remove);
  ask();
  answer('cancelled');
  ask();
  const choice = chooseOption({ options: [{ label: 'Una', value: 1 }] });
  leave();

  expect(await choice).toBeNull();
  await vi.waitFor(() => expect(ran).toEqual(['removed', 'kept']));
});

test('a question that can wait takes no other’s place, and comes again after one that has taken its own', async () => {
  vi.useFakeTimers();
  const drawn: (string | undefined)[] = [];
  let answer: (value: OptionSheetAnswer) => void = () => undefined;
  const leave = optionSheetSlot.host(({ title, options = [] }, reply) => {
    drawn.push(title);
    answer = () => reply(options[0] ?? 'cancelled');
  });
  const isWaiting = chooseAfterwards({ title: 'whose', options: [{ label: 'Hugo', value: 'hugo' }] });
  showOptionSheet({ title: 'notices' });
  await vi.advanceTimersByTimeAsync(5000);
  expect(drawn).toEqual(['notices']);
  answer('cancelled');
  await vi.advanceTimersByTimeAsync(1000);
  showOptionSheet({ title: 'help' });
  answer('cancelled');
  await vi.advanceTimersByTimeAsync(1000);
  expect(drawn).toEqual(['notices', 'whose', 'help', 'whose']);
  answer('cancelled');
  expect(await isWaiting).toBe('hugo');
  leave();
  vi.useRealTimers();
});
