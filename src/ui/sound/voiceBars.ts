import { sum } from '#/core/stats';

/** The height of a bar at the end of a sentence. */
const SILENCE = 0.06;

const sentencesOf = (text: string) => text.match(/[^.!?…\n]+[.!?…\n]*/g) ?? [''];

/**
 * The heights of a sound wave for a text, from 0 to 1. They are computed from the text, not from the sound, so that
 * they are known before the text is spoken. Each sentence rises and falls once.
 */
export function voiceBars(text: string, count: number): number[] {
  const sentences = sentencesOf(text.trim());
  const length = sum(sentences.map(({ length }) => length)) || 1;
  return Array.from({ length: count }, (_, bar) => {
    let at = ((bar + 0.5) / count) * length;
    const sentence = sentences.find((one) => {
      if (at < one.length) return true;
      at -= one.length;
      return false;
    });
    const swell = Math.sin((Math.PI * at) / (sentence?.length || 1));
    // Varies the height, because a smooth curve wouldn't look like speech.
    const letter = (sentence?.charCodeAt(Math.floor(at)) || 0) + bar;
    const tremble = 0.45 + 0.55 * (((letter * 37) % 11) / 10);
    return SILENCE + (1 - SILENCE) * swell ** 1.3 * tremble;
  });
}
