// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '#/services/sound/device.fixture';
import { stopPlaying } from '#/services/sound/nowPlaying';
import { AudioPlayer, GlobalAudioControl } from './AudioPlayer';
import { MiniPlayerBar } from './MiniPlayerBar';

// The player gets the same module that this test imports, so `device` lists the sounds the
// components really started.
vi.mock('#/platform/sound', () => import('#/services/sound/device.fixture'));
vi.mock('#/platform/soundFiles', () => ({ isSoundThere: async () => true }));

beforeEach(() => {
  // Empties the array in place, because the fixture holds the same one.
  device.sounds.length = 0;
});
afterEach(() => {
  cleanup();
  // The current sound lives outside the components, so unmounting them doesn't end it and it would
  // reach the next test.
  act(stopPlaying);
});

/**
 * Waits because playing begins asynchronously. The list must match exactly, so `heard('b')` also
 * proves that 'a' is silent, and `heard()` that nothing plays.
 */
const heard = (...uris: string[]) => waitFor(() => expect(device.audible()).toEqual(uris));
const press = (name: string, within_ = screen) => fireEvent.click(within_.getByRole('button', { name }));

const Reflection = ({ name }: { name: string }) => (
  <div data-testid={name}>
    <GlobalAudioControl source={{ uri: name }} title={name} />
  </div>
);

test('a sound continues above the tab bar after its card is removed, until it is closed there', async () => {
  const bar = <MiniPlayerBar key="bar" onPress={() => {}} />;
  const { rerender } = render([<Reflection key="a" name="a" />, <Reflection key="b" name="b" />, bar]);
  const card = (name: string) => within(screen.getByTestId(name)) as unknown as typeof screen;
  press('Reproducir', card('a'));
  await heard('a');
  press('Reproducir', card('b'));
  await heard('b');
  expect(card('a').getByRole('button', { name: 'Reproducir' })).toBeTruthy();

  // The key keeps the bar mounted while both cards disappear.
  rerender(bar);
  expect(screen.getByRole('button', { name: 'b' })).toBeTruthy();
  press('Pausar');
  await heard();
  press('Reproducir');
  await heard('b');
  press('Cerrar el reproductor');
  await heard();
  expect(screen.queryByRole('button')).toBeNull();
});

test('a player loads nothing until it is pressed, and stops when its page is left', async () => {
  const { unmount } = render(<AudioPlayer source={{ uri: 'story' }} />);
  expect(device.sounds).toEqual([]);
  press('Reproducir');
  await heard('story');
  unmount();
  // Checked without waiting: unmounting must silence the sound at once.
  expect(device.audible()).toEqual([]);
});
