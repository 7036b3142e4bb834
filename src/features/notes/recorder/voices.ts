import { clamp, readText } from '#/core/read';
import { sum } from '#/core/stats';
import type { Recording } from '#/rules/notes/record';
import { speakerIndex, voicesOf } from '#/rules/notes/recording';
import type { AccentColours } from '#/theme/accents';
import { accentColoursOf } from '#/theme/accents';
import { useTheme } from '#/ui/theme';

/** The colours of the speakers on a hill. */
export const ON_HILL = ['#FFFFFF', '#D3E79B', '#FFD0A8', '#F7BCD6', '#BBD8FF', '#E0D3FF'];

/** The colours of the speakers on a page. They repeat from the seventh on. */
export function useVoiceColours(): (index: number) => AccentColours {
  const theme = useTheme();
  const { agenda, shopping, selfCare, sleep, school } = theme.colors.modules;
  const colours = [agenda.from, shopping.from, selfCare.from, agenda.ink, sleep.from, school.from];
  return (index) => accentColoursOf(colours[index % colours.length] ?? agenda.from, theme);
}

export type TalkBar = {
  /** The index of the speaker. */
  voice: number;
  /** From 0 to 1. */
  loudness: number;
};

/**
 * A pseudo-random number from 0 to 1 that is always the same for the same position, so that the wave doesn't change.
 */
const noise = (at: number): number => {
  const value = Math.sin(at * 91.7 + 4.1) * 43758.5453;
  return value - Math.floor(value);
};

/**
 * The sound wave of a recording. The times at which people speak are unknown, so the length of each part depends on
 * its text. Without a text the wave is even.
 */
export function talkBars(recording: Recording, count: number): TalkBar[] {
  const turns = voicesOf(recording) > 1 ? (recording.segments ?? []) : [];
  if (!turns.length) {
    const seed = recording.id.length + (recording.durationSec % 97) + recording.title.length;
    return Array.from({ length: count }, (_, at) => ({ voice: 0, loudness: 0.25 + 0.75 * noise(seed + at) }));
  }
  const whole = sum(turns.map(({ text }) => text.length));
  let told = 0;
  let turn = 0;
  const places = Array.from({ length: count }, (_, at) => {
    while (turn < turns.length - 1 && (told + turns[turn]!.text.length) / whole <= (at + 0.5) / count) {
      told += turns[turn]!.text.length;
      turn++;
    }
    const { text, speaker } = turns[turn]!;
    return { within: ((at + 0.5) / count - told / whole) / (text.length / whole), speaker };
  });
  return places.map(({ within, speaker }, at) => ({
    voice: readText(speaker) === null ? 0 : speakerIndex(speaker),
    loudness: 0.15 + 0.85 * Math.sin(Math.PI * clamp(within, 0.12, 0.95)) * (0.5 + 0.5 * noise(at)),
  }));
}
