import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ChoiceOption } from '#/ui/choices/choices';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import type { IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { SettingRow } from './SettingRow';

/**
 * A sheet for choosing a setting. Each tap is saved at once, so the button only closes the sheet. `answer` is the
 * current value in large type, `follows` explains what it changes.
 */
export function ChoiceSheet({
  visible,
  onClose,
  title,
  answer,
  unit,
  follows,
  warning = false,
  children,
}: {
  visible: boolean;
  onClose: () => void;
  title: string;
  answer?: string;
  unit?: string;
  follows?: string;
  /** Shows `follows` as a warning. */
  warning?: boolean;
  children?: ReactNode;
}) {
  return (
    <BottomSheet visible={visible} onClose={onClose} title={title}>
      <View style={styles.sheet}>
        {answer ? (
          <View aria-live="polite">
            <Words as="numericGiga" center>
              {answer}
            </Words>
            {unit ? (
              <Words center tone="secondary">
                {unit}
              </Words>
            ) : null}
          </View>
        ) : null}
        {children}
        {follows ? (
          <Words center tone={warning ? 'danger' : 'secondary'} aria-live="polite">
            {follows}
          </Words>
        ) : null}
        <PrimaryButton size="lg" fullWidth title={t('common.done')} onPress={onClose} />
      </View>
    </BottomSheet>
  );
}

export type SettingOption<Key> = {
  key: Key;
  label: string;
  hint?: string;
  icon?: IconName | (string & {});
};

/** A setting with a few options. The row shows the current one; a tap opens the others. */
export function ChoiceRow<Key extends string | number | boolean>({
  icon,
  color,
  title,
  options,
  value,
  onChange,
  note,
  follows,
}: {
  icon?: IconName | (string & {});
  color?: string;
  title: string;
  options: readonly SettingOption<Key>[];
  value: Key | null | undefined;
  onChange: (key: Key) => void;
  /** Below the title of the row. */
  note?: string;
  /** Explains what the current option changes. */
  follows?: string;
}) {
  const [isOpen, setOpen] = useState(false);
  const chosen = options.find((option) => option.key === value);
  return (
    <>
      <SettingRow
        icon={icon}
        color={color}
        title={title}
        note={note}
        value={chosen?.label ?? null}
        onPress={() => setOpen(true)}
      />
      <ChoiceSheet visible={isOpen} onClose={() => setOpen(false)} title={title} follows={follows}>
        <View role="radiogroup" aria-label={title} style={styles.options}>
          {options.map(({ key, ...option }) => (
            <ChoiceOption
              key={String(key)}
              {...option}
              accent={color}
              selected={key === value}
              onPress={() => onChange(key)}
            />
          ))}
        </View>
      </ChoiceSheet>
    </>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.lg },
  options: { gap: spacing.sm },
});
