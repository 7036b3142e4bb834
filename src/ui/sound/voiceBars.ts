/** A full stop is silence, or nearly. */
const SILENCE = 0.06;

const sentencesOf = (text: string) => text.match(/[^.!?…\n]+[.!?…\n]*/g) ?? [''];

/**
 * The voice in which a text is read, as so many bars from 0 to 1. It comes from the text and not from the sound: each
 * sentence swells and sinks, as wide as it is long. So every text has its own, also before it was ever spoken.
 */
export function voiceBars(text: string, count: number): number[] {
  const sentences = sentencesOf(text.trim());
  const length = sentences.reduce((total, { length }) => total + length, 0) || 1;
  return Array.from({ length: count }, (_, bar) => {
    let at = ((bar + 0.5) / count) * length;
    const sentence = sentences.find((one) => {
      if (at < one.length) return true;
      at -= one.length;
      return false;
    });
    const swell = Math.sin((Math.PI * at) / (sentence?.length || 1));
    // No voice is smooth: its letters make it tremble.
    const letter = (sentence?.charCodeAt(Math.floor(at)) || 0) + bar;
    const tremble = 0.45 + 0.55 * (((letter * 37) % 11) / 10);
    return SILENCE + (1 - SILENCE) * swell ** 1.3 * tremble;
  });
}
