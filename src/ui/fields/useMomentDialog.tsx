import { type ReactNode, useEffect, useRef, useState } from 'react';
import { readDate } from '#/core/days';
import { DateDialog } from './DateDialog';
import { type DateValue, seedDate, withDay, withTime } from './dateValue';

/** After the date is picked, the time dialog opens by itself. It waits until the first one has closed. */
const THEN_TIME_MS = 250;

/** The dialogs for a date and a time. `ask` opens one; `dialog` has to be drawn somewhere. */
export function useMomentDialog({
  value,
  onChange,
  minimumDate,
  accent,
  thenTime: asksTime = !readDate(value),
}: {
  value?: DateValue;
  /** Called with the new local date and time. */
  onChange: (date: Date) => void;
  minimumDate?: Date;
  accent?: string;
  /** Whether to ask for the time after the date. By default only if there was no time before. */
  thenTime?: boolean;
}): { ask: (what: 'date' | 'time') => void; dialog: ReactNode } {
  const [open, setOpen] = useState<'date' | 'time' | null>(null);
  const [seed, setSeed] = useState(() => seedDate(value));
  const thenTime = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(thenTime.current), []);

  const ask = (what: 'date' | 'time', from: DateValue = value) => {
    clearTimeout(thenTime.current);
    const start = seedDate(from);
    // If the current value is too early, the calendar opens at the earliest allowed date.
    setSeed(minimumDate && minimumDate > start ? minimumDate : start);
    setOpen(what);
  };
  const take = (picked: Date | null) => {
    setOpen(null);
    if (!picked) return;
    if (open === 'time') return onChange(withTime(seed, picked.getHours(), picked.getMinutes()));
    const next = withDay(seed, picked);
    onChange(next);
    if (asksTime) thenTime.current = setTimeout(ask, THEN_TIME_MS, 'time', next);
  };
  return {
    ask,
    dialog: <DateDialog open={open} value={seed} minimumDate={minimumDate} accent={accent} onDone={take} />,
  };
}
