/** A browser without a voice reports neither a start nor an error: after this time it counts as silent. */
const SILENT_MS = 3000;

export const sayByDevice = (text: string, language: string): Promise<boolean> =>
  new Promise((resolve) => {
    if (!globalThis.speechSynthesis) return resolve(false);
    const words = Object.assign(new SpeechSynthesisUtterance(text), { lang: language });
    const timer = setTimeout(resolve, SILENT_MS, false);
    words.onstart = () => clearTimeout(timer);
    words.onend = () => resolve(true);
    words.onerror = () => resolve(false);
    speechSynthesis.speak(words);
  });

export const hushDevice = (): void => globalThis.speechSynthesis?.cancel();
