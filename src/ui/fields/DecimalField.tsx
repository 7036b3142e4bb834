import { readNumber, round } from '#/core/read';
import { typedForm } from '#/i18n/money';
import { TextField, type TextFieldProps } from './TextField';
import { useTypedText } from './useTypedText';

type Props = Omit<TextFieldProps, 'value' | 'onChange' | 'onChangeText' | 'inputMode' | 'multiline'> & {
  value?: number | null;
  /** Null when nothing is typed that is a number. */
  onChange: (value: number | null) => void;
  /** One mark before three digits separates thousands ("1.000"), as in amounts of money. */
  thousands?: boolean;
};

/** A number that may have decimals, typed with a comma or a point. */
export function DecimalField({ value, onChange, thousands, onBlur, ...field }: Props) {
  const { text, type, leave } = useTypedText(value, value == null ? '' : typedForm(round(value, 4)));
  return (
    <TextField
      large
      {...field}
      inputMode="decimal"
      value={text}
      onChangeText={(next) => {
        const kept = next.replace(/[^\d.,]/g, '');
        type(kept);
        onChange(readNumber(kept, { thousands }));
      }}
      onBlur={(event) => {
        leave();
        onBlur?.(event);
      }}
    />
  );
}
