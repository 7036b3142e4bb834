import { useRef } from 'react';

/** Keys that turn a wheel, and by how many rows. */
const STEPS: Record<string, number | undefined> = {
  ArrowUp: 1,
  ArrowRight: 1,
  ArrowDown: -1,
  ArrowLeft: -1,
  PageUp: 10,
  PageDown: -10,
  Home: -60,
  End: 60,
};
/** So soon after each other two digits are one number. */
const ONE_NUMBER_MS = 1000;

type KeyPress = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'preventDefault'> & {
  currentTarget: HTMLElement;
};

type Wheel = {
  labels: readonly string[];
  /** Whether digits that follow a whole number belong to the next wheel. */
  leadsOn?: boolean;
  step: (by: number) => void;
  turnTo: (row: number) => void;
};

/**
 * Turns a wheel by keyboard in the browser: "4" and "5" to 45, "p" to p. m. What follows a whole hour belongs to the
 * minutes: "1745", "930".
 */
export function useWheelKeys({ labels, leadsOn, step, turnTo }: Wheel): (event: KeyPress) => void {
  const typed = useRef({ text: '', at: 0 });
  const rowOf = (text: string) =>
    labels.findIndex((label) =>
      Number.isNaN(Number(label))
        ? label.toLowerCase().startsWith(text.toLowerCase())
        : Number(label) === Number(text),
    );
  /** Whether the key has meant something. */
  const type = (key: string, wheel: HTMLElement): boolean => {
    const before = Date.now() - typed.current.at < ONE_NUMBER_MS ? typed.current.text : '';
    const isOneNumber = before.length === 1 && rowOf(before + key) >= 0;
    if (before && !isOneNumber && leadsOn && /\d/.test(key)) {
      const all = [...(wheel.parentElement?.querySelectorAll<HTMLElement>('[role="spinbutton"]') ?? [])];
      const next = all[all.indexOf(wheel) + 1];
      next?.focus();
      next?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
      return true;
    }
    const text = isOneNumber ? before + key : key;
    const row = rowOf(text);
    typed.current = { text, at: Date.now() };
    if (row >= 0) turnTo(row);
    return row >= 0;
  };
  return (event) => {
    const by = STEPS[event.key];
    if (event.ctrlKey || event.metaKey || event.altKey || (!by && !/^[\da-z]$/i.test(event.key))) return;
    if (by) step(by);
    else if (!type(event.key, event.currentTarget)) return;
    event.preventDefault();
  };
}
