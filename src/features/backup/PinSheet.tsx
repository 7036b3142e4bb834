import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Toggle } from '#/ui/fields/Toggle';
import { useFirstField } from '#/ui/fields/useFirstField';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { PinField } from './PinField';
import { type Backup, MIN_PIN } from './useBackup';

/** What the PIN is needed for: a backup now, or automatic backups. */
export type PinPurpose = 'backUp' | 'auto';

type Props = Pick<Backup, 'pin' | 'isRemembered' | 'hasCopy' | 'backUp' | 'turnAutoOn'> & {
  purpose: PinPurpose | null;
  onClose: () => void;
};

export function PinSheet({ purpose, onClose, ...backup }: Props) {
  const shown = useKept(purpose) ?? 'backUp';
  const toChoose = shown === 'auto' ? 'backup.pinFirst.title' : 'backup.pinMissing.title';
  const title = t(backup.pin ? 'backup.pinLabel' : toChoose);
  return (
    <BottomSheet visible={purpose !== null} onClose={onClose} title={title}>
      <Form {...backup} purpose={shown} onClose={onClose} />
    </BottomSheet>
  );
}

function Form({ purpose, onClose, hasCopy, ...backup }: Props & { purpose: PinPurpose }) {
  const [pin, setPin] = useState(backup.pin);
  const [remember, setRemember] = useState(backup.isRemembered);
  const [isShort, setShort] = useState(false);
  const isAuto = purpose === 'auto';
  const why = t(isAuto ? 'backup.pinFirst.message' : 'backup.pinMissing.message', { min: MIN_PIN });
  const title = isAuto ? t('backup.autoTurnOn') : t(hasCopy ? 'backup.now' : 'backup.turnOn');

  const done = () => {
    if (pin.length < MIN_PIN) return setShort(true);
    onClose();
    void (isAuto ? backup.turnAutoOn(pin) : backup.backUp(pin, remember));
  };
  return (
    <View style={styles.form}>
      <PinField
        large
        value={pin}
        onChangeText={(typed) => {
          setPin(typed);
          setShort(false);
        }}
        onSubmitEditing={done}
        inputRef={useFirstField()}
        accessibilityLabel={t('backup.pinLabel')}
        placeholder={t('backup.pinPlaceholder', { min: MIN_PIN })}
        error={isShort ? why : null}
      />
      {!isAuto && (
        <View style={styles.row}>
          <Words style={styles.label}>{t('backup.remember')}</Words>
          <Toggle value={remember} onChange={setRemember} label={t('backup.remember')} />
        </View>
      )}
      {!isShort && (
        <Words as="bodySmall" tone="secondary">
          {why}
        </Words>
      )}
      {!hasCopy && (
        <Words as="bodySmall" tone="secondary">
          {`${t('backup.whoReads', { brand: t('brand.name') })} ${t('backup.codeHint')}`}
        </Words>
      )}
      <PrimaryButton fullWidth size="lg" title={title} onPress={done} />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.lg },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  label: { flex: 1 },
});
