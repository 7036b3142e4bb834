import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TextField } from '#/ui/fields/TextField';
import { useFirstField } from '#/ui/fields/useFirstField';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { PinField } from './PinField';
import { isWhole, type Opening } from './useBackup';

type Props = {
  visible: boolean;
  onClose: () => void;
  typed: Opening;
  /** The reason why code or PIN was not accepted. */
  wrong: string | null;
  onType: (typed: Opening) => void;
  onRestore: () => void;
};

export const RestoreSheet = ({ visible, onClose, ...form }: Props) => (
  <BottomSheet visible={visible} onClose={onClose} title={t('backup.restoreHeading')}>
    <Form {...form} />
  </BottomSheet>
);

function Form({ typed, wrong, onType, onRestore }: Omit<Props, 'visible' | 'onClose'>) {
  const [isMissing, setMissing] = useState(false);
  const type = (more: Partial<Opening>) => {
    setMissing(false);
    onType({ ...typed, ...more });
  };
  return (
    <View style={styles.form}>
      <TextField
        large
        value={typed.code}
        onChangeText={(code) => type({ code })}
        inputRef={useFirstField()}
        accessibilityLabel={t('backup.restoreCode')}
        placeholder="GAVRO-XXXX-XXXX-XXXX"
        autoCapitalize="characters"
        autoCorrect={false}
      />
      <PinField
        value={typed.pin}
        onChangeText={(pin) => type({ pin })}
        accessibilityLabel={t('backup.restorePin')}
        placeholder={t('backup.pinLabel')}
        error={isMissing ? t('backup.restoring.missing') : wrong}
      />
      <Words as="bodySmall" tone="secondary">
        {t('backup.restoreHint')}
      </Words>
      <PrimaryButton
        fullWidth
        size="lg"
        leadingIcon="cloud-download-outline"
        title={t('backup.restore')}
        onPress={() => (isWhole(typed) ? onRestore() : setMissing(true))}
      />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: spacing.lg } });
