import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useEffect, useRef } from 'react';
import { noteFailure } from '#/core/failure';
import { uses24h } from '#/i18n/time';

export type DateDialogProps = {
  /** What is asked for; nothing while no dialog is open. */
  open: 'date' | 'time' | null;
  value: Date;
  minimumDate?: Date;
  accent?: string;
  /** Null when the user turned the dialog down. */
  onDone: (picked: Date | null) => void;
};

/** The platform's own calendar and clock. */
export function DateDialog({ open, ...props }: DateDialogProps) {
  const latest = useRef(props);
  latest.current = props;

  useEffect(() => {
    if (!open) return;
    const { value, minimumDate } = latest.current;
    DateTimePickerAndroid.open({
      mode: open,
      value,
      display: open === 'date' ? 'calendar' : 'clock',
      minimumDate: open === 'date' ? minimumDate : undefined,
      is24Hour: uses24h(),
      onValueChange: (_, date) => latest.current.onDone(date ?? null),
      onDismiss: () => latest.current.onDone(null),
    });
    return () => {
      void DateTimePickerAndroid.dismiss(open).catch(noteFailure);
    };
  }, [open]);
  return null;
}
