/*
 * Renders one night as a pressable row, with a moon for the quality, the day, and the hours slept.
 * Since it is wrapped in memo, a list only benefits if it passes the same night objects and the
 * same onPress each time.
 */
import { memo } from 'react';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { clampHours, clampQuality, fmtHours, hoursFigure, qualityLabel } from '#/rules/health/night';
import type { SleepNight } from '#/rules/health/record';
import { Moon } from '#/ui/health/Moon';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

/**
 * Hours below this get the warning colour: 6.9 does, exactly 7 doesn't.
 */
const SHORT = 7;

/** A night with its quality, day and hours. */
export const NightRow = memo(function NightRow({
  night,
  onPress,
}: {
  night: SleepNight;
  onPress: (night: SleepNight) => void;
}) {
  const { warningInk } = useColors();
  // Clamped once, so that the number shown, the spoken label and the comparison with SHORT agree.
  const hours = clampHours(night.hours);
  const quality = qualityLabel(night.quality);
  const date = dayName(night.dateISO, useToday());
  return (
    <Thing
      leading={<Moon quality={clampQuality(night.quality)} />}
      title={date}
      note={quality}
      label={t('sleep.row.a11y', { date, hours: fmtHours(hours), quality })}
      onPress={() => onPress(night)}
      trailing={
        <BigNumber
          size="numericLarge"
          unit={t('sleep.modal.hoursUnit')}
          color={hours < SHORT ? warningInk : undefined}
        >
          {hoursFigure(hours)}
        </BigNumber>
      }
    />
  );
});
