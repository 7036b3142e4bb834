import { round } from '#/core/read';
import { readFigure, typedForm } from '#/i18n/figure';
import { TextField, type TextFieldProps } from './TextField';
import { numberTyped, useTypedText } from './useTypedText';

type Props = Omit<TextFieldProps, 'value' | 'onChange' | 'onChangeText' | 'inputMode' | 'multiline'> & {
  value?: number | null;
  /** Called with null if the text isn't a number. */
  onChange: (value: number | null) => void;
  /**
   * For amounts that never have three decimals, such as energy or money: "1.200" and "1,200" then always mean 1200. With
   * false, for amounts below a thousand, they are 1.2.
   */
  thousands?: boolean;
};

/** A number with decimals, typed with a comma or a point. */
export function DecimalField({ value, onChange, thousands, onBlur, ...field }: Props) {
  const { text, type, leave } = useTypedText(value, value == null ? '' : typedForm(round(value, 4)));
  return (
    <TextField
      large
      {...field}
      inputMode="decimal"
      value={text}
      onChangeText={(next) => {
        const kept = numberTyped(next);
        type(kept);
        onChange(readFigure(kept, { thousands }));
      }}
      onBlur={(event) => {
        leave();
        onBlur?.(event);
      }}
    />
  );
}
