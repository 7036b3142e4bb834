import { useState } from 'react';
import { t } from '#/i18n/t';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TextField, type TextFieldProps } from '#/ui/fields/TextField';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';

/** A hidden field for the PIN. It can be made visible, because a PIN with a typo can't be found out later. */
export function PinField(field: TextFieldProps) {
  const [isShown, setShown] = useState(false);
  const { textSecondary } = useColors();
  return (
    <TextField
      {...field}
      secureTextEntry={!isShown}
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="off"
      right={
        <ScalePressable
          accessibilityLabel={t(isShown ? 'backup.hidePin' : 'backup.showPin')}
          onPress={() => setShown(!isShown)}
          hitSlop={12}
        >
          <Icon name={isShown ? 'eye-off-outline' : 'eye-outline'} size={20} color={textSecondary} />
        </ScalePressable>
      }
    />
  );
}
