import { useState } from 'react';
import { dayKey, parseDay } from '#/core/days';
import { t } from '#/i18n/t';
import { MonthCalendar } from '#/ui/charts/MonthCalendar';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { withTime } from './dateValue';
import { TimeWheelSheet } from './TimeWheelSheet';

export type DateDialogProps = {
  /** Which dialog is open, null if none is. */
  open: 'date' | 'time' | null;
  value: Date;
  minimumDate?: Date;
  accent?: string;
  /** Called with null if the user cancels. */
  onDone: (picked: Date | null) => void;
};

/**
 * The app's own dialogs for date and time. Those of phones and browsers use the device's language, not that of the app.
 */
export function DateDialog({ open, value, minimumDate, accent, onDone }: DateDialogProps) {
  // The sheet still shows its date while it closes.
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
