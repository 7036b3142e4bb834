// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { Appearance, Text } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { SECTION_ACCENTS } from '#/theme/accents';
import { channelsOf, contrast, mix } from '#/theme/colour';
import { getTheme } from '#/theme/tokens';
import { getPalette, PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ListRow } from '#/ui/older/ListRow';
import { AccentOverride, useAccent, useSectionGlow } from './accent';
import { I18nProvider, useI18n } from './language';
import { type PublishedTheme, ThemeProvider, useTheme } from './theme';
import { useToday } from './useToday';

vi.hoisted(() => {
  window.matchMedia = () => ({ matches: false, addEventListener: () => {} }) as unknown as MediaQueryList;
});

afterEach(cleanup);

let theme = {} as PublishedTheme;
function ThemeHere() {
  theme = useTheme();
  return null;
}

function ColourHere() {
  const { section, accent } = useAccent();
  return <Text role="note">{`${section} ${accent} ${useSectionGlow()?.borderColor}`}</Text>;
}

test('the theme follows the device until the user chooses one, even if the choice can’t be stored', async () => {
  let tell: (change: { colorScheme: 'light' | 'dark' }) => void = () => {};
  vi.spyOn(Appearance, 'getColorScheme').mockReturnValue('dark');
  vi.spyOn(Appearance, 'addChangeListener').mockImplementation((listener) => {
    tell = listener;
    return { remove: () => {} } as ReturnType<typeof Appearance.addChangeListener>;
  });
  const save = vi.fn(() => Promise.reject(new Error('full')));
  render(
    <ThemeProvider save={save}>
      <ThemeHere />
    </ThemeProvider>,
  );
  expect([theme.mode, theme.pref]).toEqual(['dark', 'auto']);
  act(() => tell({ colorScheme: 'light' }));
  expect(theme.mode).toBe('light');

  await act(() => theme.setPref('dark'));
  act(() => tell({ colorScheme: 'light' }));
  expect([theme.mode, theme.pref]).toEqual(['dark', 'dark']);
  await act(() => theme.setPref('sepia' as 'auto'));
  expect(save).toHaveBeenLastCalledWith('auto');
});

test('without a choice the language follows the phone, also when that was changed while the app ran', async () => {
  const back = () => act(async () => void document.dispatchEvent(new Event('visibilitychange')));
  const { result } = renderHook(useI18n, { wrapper: I18nProvider });
  expect(result.current.lang).toBe('es');
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['fr-FR', 'en-GB']);
  await back();
  await waitFor(() => expect(result.current).toMatchObject({ lang: 'en', pref: 'auto' }));

  await act(() => result.current.setLang('es'));
  await back();
  expect(result.current.lang).toBe('es');
  await act(() => result.current.setLang('auto'));
});

test('the nearest provider sets the accent, and without a colour there is no outline', () => {
  render(
    <AccentOverride section="hogar">
      <ColourHere />
      <AccentOverride accent="#abc">
        <ColourHere />
      </AccentOverride>
      <AccentOverride>
        <ColourHere />
      </AccentOverride>
    </AccentOverride>,
  );
  expect(screen.getAllByRole('note').map((line) => line.textContent)).toEqual([
    'hogar #C2410C rgba(194,65,12,0.55)',
    'inicio #abc rgba(170,187,204,0.55)',
    'inicio #0F766E undefined',
  ]);
});

/** The colour of a translucent background on top of another one. */
function laidOn(paper: string, face: string) {
  const [red, green, blue, opacity] = /^rgba\((.*)\)$/.exec(face)?.[1]?.split(',').map(Number) ?? [];
  if (opacity === undefined) return channelsOf(face) ? face : paper;
  const opaque = `#${[red, green, blue].map((part) => part!.toString(16).padStart(2, '0')).join('')}`;
  return mix(paper, opaque, opacity);
}

test.each(['light', 'dark'] as const)(
  'in %s mode the text of every button is readable in any colour',
  (mode) => {
    const theme = getTheme(mode);
    const tints = [undefined, '#FFE600', '#101010', ...Object.values(SECTION_ACCENTS).flatMap(Object.values)];
    const faint = ['primary', 'secondary', 'outline', 'ghost', 'danger'].flatMap((variant) =>
      tints.flatMap((tint) =>
        ['default', 'white'].flatMap((tone) => {
          const { bg, fg } = getPalette(variant, tint, tone, theme);
          return [theme.colors.background, theme.colors.surface]
            .filter((paper) => contrast(fg, laidOn(paper, bg)) < 4.5)
            .map(() => `${variant} ${tone} ${tint}`);
        }),
      ),
    );
    expect(faint).toEqual([]);
  },
);

test('the day changes at midnight, also when the clocks change', () => {
  vi.useFakeTimers({ now: new Date(2026, 9, 24, 23, 59, 30) });
  const { result } = renderHook(useToday);
  expect(result.current).toBe('2026-10-24');
  act(() => vi.advanceTimersByTime(31_000));
  expect(result.current).toBe('2026-10-25');
  // The clocks change on this day, which has 25 hours.
  act(() => vi.advanceTimersByTime(25 * 3_600_000));
  expect(result.current).toBe('2026-10-26');
});

test('a busy button announces it and can’t be pressed', () => {
  const press = vi.fn();
  const { rerender } = render(<PrimaryButton title="Guardar" onPress={press} />);
  fireEvent.click(screen.getByRole('button', { name: 'Guardar' }));
  rerender(<PrimaryButton title="Guardar" onPress={press} loading />);
  const button = screen.getByRole('button', { name: 'Guardar', busy: true });
  fireEvent.click(button);
  expect(button.textContent).toBe('');
  expect(press).toHaveBeenCalledTimes(1);
});

test('a row ends with its own element, otherwise a switch, otherwise a value', () => {
  const change = vi.fn();
  const all = { title: 'Avisos', switchValue: false, onSwitchChange: change, trailingValue: 'Español' };
  const { rerender } = render(<ListRow {...all} trailing={<Text>propio</Text>} />);
  expect(screen.queryByRole('switch')).toBeNull();
  rerender(<ListRow {...all} />);
  fireEvent.click(screen.getByRole('switch', { name: 'Avisos', checked: false }));
  expect(change).toHaveBeenCalledWith(true);
  expect(screen.queryByText('Español')).toBeNull();
  rerender(<ListRow title="Idioma" trailingValue="Español" />);
  expect(screen.getByText('Español')).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
});
