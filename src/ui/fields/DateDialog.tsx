import { useState } from 'react';
import { dayKey, parseDay } from '#/core/days';
import { t } from '#/i18n/t';
import { MonthCalendar } from '#/ui/charts/MonthCalendar';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { withTime } from './dateValue';
import { TimeWheelSheet } from './TimeWheelSheet';

export type DateDialogProps = {
  /** What is asked for; nothing while no dialog is open. */
  open: 'date' | 'time' | null;
  value: Date;
  minimumDate?: Date;
  accent?: string;
  /** Null when the user turned the dialog down. */
  onDone: (picked: Date | null) => void;
};

/** Phones and browsers have dialogs of their own, in another language than the app: these are the app's. */
export function DateDialog({ open, value, minimumDate, accent, onDone }: DateDialogProps) {
  // The sheet shows its day until it is out of sight.
  const [asked, setAsked] = useState(value);
  if (open && asked.getTime() !== value.getTime()) setAsked(value);

  return (
    <>
      <BottomSheet
        visible={open === 'date'}
        title={t('dateField.chooseDate')}
        onClose={() => onDone(null)}
        snapPoints={[560]}
      >
        <MonthCalendar
          selected={dayKey(asked)}
          earliest={minimumDate && dayKey(minimumDate)}
          accent={accent}
          onSelect={(day) => onDone(parseDay(day))}
        />
      </BottomSheet>
      <TimeWheelSheet
        visible={open === 'time'}
        value={{ hour: asked.getHours(), minute: asked.getMinutes() }}
        accent={accent}
        onClose={() => onDone(null)}
        onConfirm={({ hour, minute }) => onDone(withTime(asked, hour, minute))}
      />
    </>
  );
}
