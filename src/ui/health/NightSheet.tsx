import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, dayKey, parseDay } from '#/core/days';
import { dayName, dayWithin } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { clampHours, clampQuality, hoursFigure, LEAST_HOURS, qualityLabel } from '#/rules/health/night';
import { chooseOption } from '#/services/optionSheet';
import { removeNight, saveNight } from '#/state/actions/health';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { mix } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { DateDialog } from '#/ui/fields/DateDialog';
import { LargeStepper } from '#/ui/fields/LargeStepper';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '../useToday';
import { Moon } from './Moon';
import { type NightDraft, useNights } from './useNights';

const NEAR = [5, 6, 6.5, 7, 7.5, 8, 8.5, 9];
const MOONS = [1, 2, 3, 4, 5];

async function askToRemove(app: Parameters<typeof removeNight>[0], day: DayKey): Promise<void> {
  const goes = await chooseOption({
    title: t('sleep.alert.delete.title'),
    message: t('sleep.alert.delete.message'),
    icon: 'moon-outline',
    options: [{ label: t('common.delete'), tone: 'destructive', value: true }],
  });
  if (!goes) return;
  withUndo(app, t('sleep.alert.deleted', { day: dayWithin(day) }), () => removeNight(app, day));
}

/** The form for a night's hours and quality. */
export function NightSheet({ night, onClose }: { night: NightDraft | null; onClose: () => void }) {
  // While the sheet closes, it still shows the night.
  const [last, setLast] = useState(night);
  if (night && night !== last) setLast(night);
  const { accent } = useAccentColours();
  const { surface } = useColors();
  return (
    <BottomSheet
      sky={mix(surface, accent, 0.16)}
      visible={night !== null}
      onClose={onClose}
      snapPoints={[720]}
      accessibilityLabel={t('sleep.modal.newTitle')}
    >
      {last && <Editor key={`${last.wasOn} ${last.dateISO}`} night={last} onClose={onClose} />}
    </BottomSheet>
  );
}

function Editor({ night, onClose }: { night: NightDraft; onClose: () => void }) {
  const app = useApp();
  const { today: lastNight, nights, debtWith, draftOn } = useNights();
  const today = useToday();
  const [draft, setDraft] = useState<Omit<NightDraft, 'hours'> & { hours: number | null }>(night);
  const [isChoosing, setChoosing] = useState(false);
  const { once } = useOnce();
  const { ink } = useAccentColours();
  const { dangerInk } = useColors();
  const { wasOn, dateISO, hours, quality } = draft;
  const change = (part: Partial<typeof draft>) => setDraft({ ...draft, ...part });

  const debt = hours === null ? 0 : debtWith(dateISO, clampHours(hours), wasOn);
  const save = () => {
    if (hours === null) return;
    saveNight(app, { dateISO, hours: clampHours(hours), quality: clampQuality(quality) }, wasOn);
    onClose();
  };
  const remove = () => {
    onClose();
    if (wasOn) void askToRemove(app, wasOn);
  };

  return (
    <View style={styles.sheet}>
      <View style={styles.head}>
        <Words as="h2" role="heading" style={styles.title}>
          {t(wasOn ? 'sleep.modal.editTitle' : 'sleep.modal.newTitle')}
        </Words>
        {wasOn ? (
          <ScalePressable
            accessibilityLabel={t('sleep.modal.delete')}
            hitSlop={14}
            dim={0.6}
            onPress={remove}
          >
            <Words as="caption" color={dangerInk}>
              {t('sleep.modal.delete')}
            </Words>
          </ScalePressable>
        ) : null}
        <ScalePressable
          accessibilityLabel={`${t('sleep.modal.dateLabel')}: ${dayName(dateISO, today)}`}
          hitSlop={14}
          dim={0.6}
          onPress={() => setChoosing(true)}
        >
          <Words as="caption" color={ink}>
            {dateISO === lastNight ? t('sleep.modal.lastNight') : dayName(dateISO, today)}
          </Words>
        </ScalePressable>
      </View>
      <LargeStepper
        label={t('sleep.modal.hoursA11y')}
        unit={t('sleep.modal.hoursUnit')}
        value={hours}
        least={LEAST_HOURS}
        most={24}
        step={0.5}
        near={NEAR}
        write={hoursFigure}
        onChange={(next) => change({ hours: next })}
        onType={(typed) => change({ hours: typed })}
      />
      <Words as="h2" role="heading">
        {t('sleep.modal.qualityLabel')}
      </Words>
      <View role="radiogroup" aria-label={t('sleep.modal.quality')} style={styles.moons}>
        {MOONS.map((moons) => {
          const isChosen = moons === quality;
          return (
            <ScalePressable
              key={moons}
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={t('sleep.modal.qualityStar', { n: moons, name: qualityLabel(moons) })}
              haptic={8}
              onPress={() => change({ quality: moons })}
              style={styles.moon}
            >
              <View style={styles.sky}>
                <Moon quality={moons} size={isChosen ? 56 : 42} />
              </View>
              <Words
                as={isChosen ? 'h4' : 'caption'}
                tone={isChosen ? undefined : 'secondary'}
                center
                maxFontSizeMultiplier={1.1}
              >
                {qualityLabel(moons)}
              </Words>
            </ScalePressable>
          );
        })}
      </View>
      <Words tone="secondary" center aria-live="polite">
        {hours === null
          ? t('sleep.alert.missingHours')
          : debt
            ? t('sleep.modal.follows', { count: debt })
            : t('sleep.modal.followsFull')}
      </Words>
      <PrimaryButton
        size="lg"
        title={t('sleep.modal.save')}
        disabled={hours === null}
        onPress={() => once(save)}
      />
      <DateDialog
        open={isChoosing ? 'date' : null}
        value={parseDay(dateISO) ?? new Date()}
        onDone={(picked) => {
          setChoosing(false);
          // A day in the future is replaced by today.
          if (!picked) return;
          const day = [dayKey(picked), today].sort()[0]!;
          // If there is already a night on the new day, its values are shown, so that it isn't replaced by accident.
          const isStored = day !== wasOn && nights.some((stored) => stored.dateISO === day);
          if (isStored) setDraft(draftOn(day));
          else change({ dateISO: day });
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.lg, paddingTop: spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  title: { flex: 1 },
  moons: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: -8 },
  moon: { flex: 1, alignItems: 'center', gap: 6 },
  sky: { height: 56, justifyContent: 'center' },
});
