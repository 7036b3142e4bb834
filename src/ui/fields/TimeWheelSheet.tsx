import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { attempt } from '#/core/read';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import { fontFamilyForWeight } from '#/theme/fonts';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useOnOpen } from '#/ui/sheets/useOpenings';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { type TimeOfDay, timeOr8 } from './timeWheel';
import { WheelTimePicker } from './WheelTimePicker';

type Props = {
  visible: boolean;
  value?: TimeOfDay | null;
  /** Called with the chosen time. The caller has to close the sheet. */
  onConfirm?: (time: TimeOfDay) => void;
  onClose?: () => void;
  title?: string;
  accent?: string;
};

/** A sheet with wheels for choosing a time. */
export function TimeWheelSheet({ visible, value, onConfirm, onClose, title, accent }: Props) {
  const colors = useColors();
  const { ink } = useAccentColours(accent || colors.primary);
  const [time, setTime] = useState(() => timeOr8(value));
  // A sheet that stays open for another question, as for the end of the night after its start, begins with its time.
  useOnOpen(visible && (title || true), () => setTime(timeOr8(value)));

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={title || t('wheelTime.sheetTitle')}
      snapPoints={[460]}
    >
      <Words as="numericHuge" aria-live="polite" color={ink} style={styles.preview}>
        {fmtHM(time.hour, time.minute)}
      </Words>
      <WheelTimePicker value={time} onChange={setTime} accent={accent} />
      <PrimaryButton
        title={t('wheelTime.done')}
        leadingIcon="checkmark"
        tint={accent}
        fullWidth
        onPress={() =>
          attempt(
            () => onConfirm?.(time),
            () => undefined,
          )
        }
        style={styles.done}
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  preview: { fontSize: 34, lineHeight: 38, fontFamily: fontFamilyForWeight(900) },
  done: { marginTop: 12 },
});
