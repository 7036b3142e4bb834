/*
 * Logs a weight that is entered in the user's units and saved in kilograms. The form exists only
 * while the sheet is visible, so each opening starts again from the latest weight. Saving converts
 * the value, has a doubtful one confirmed, then logs it, and closes the sheet only if that worked.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtWeight, isImperial, weightDisplay, weightToKg, weightUnit } from '#/i18n/units';
import { isFarFrom, latestWeightKg } from '#/rules/body/weight';
import { doubtOf } from '#/rules/profile/plausible';
import { logWeight } from '#/state/actions/body';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { LargeStepper } from '#/ui/fields/LargeStepper';
import { confirmDoubt } from '#/ui/questions/confirmDoubt';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';

/** Logs today's weight: typed, changed in steps, or one of three suggested values. */
export function WeightSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('body.logTitle')} snapPoints={[460]}>
      {visible && <Scale onClose={onClose} />}
    </BottomSheet>
  );
}

function Scale({ onClose }: { onClose: () => void }) {
  const app = useAppNow();
  const { body, profile } = useApp();
  const units = profile?.units;
  // The log comes before the profile. A missing, zero or unreadable profile weight gives null.
  const lastKg = latestWeightKg(body.weightLog) ?? (Number(profile?.weightKg) || null);
  // In the user's units, like `value`, whereas `lastKg` stays in kilograms for the comparison.
  const last = lastKg && Number(weightDisplay(lastKg, units));
  const [value, setValue] = useState<number | null>(last);
  const [problem, setProblem] = useState('');
  const { once, busy } = useOnce();

  async function save() {
    const kg = weightToKg(value, units);
    if (!kg) return setProblem(t('body.unreadable', { example: figure(last || 72.5, 1) }));
    // A large distance from the last weight takes precedence; the general check of plausibility
    // runs only without one.
    const doubt = isFarFrom(kg, lastKg) && {
      question: t('body.far', { value: fmtWeight(kg, units) }),
      reason: t('body.farWhy', { last: fmtWeight(lastKg, units) }),
    };
    if (
      !(await confirmDoubt(
        doubt || doubtOf('weightKg', { units: isImperial(units) ? 'imperial' : 'metric', weightKg: kg }),
      ))
    )
      return;
    // On failure the sheet stays open and keeps the typed value.
    if (await logWeight(app, kg)) onClose();
    else setProblem(t('body.unsaved'));
  }

  // A message belongs to the value it was shown for, so any change clears it.
  const type = (next: number | null) => {
    setProblem('');
    setValue(next);
  };
  // After a last weight of 72.5 the stepper suggests 72, 72.5 and 73; without one it suggests
  // nothing.
  return (
    <>
      <Words tone="secondary" center style={styles.why}>
        {t('body.logWhy')}
      </Words>
      <LargeStepper
        label={t('body.weight')}
        unit={weightUnit(units)}
        value={value}
        step={0.1}
        onChange={type}
        onType={type}
        write={(amount) => figure(amount, 1)}
        near={last ? [last - 0.5, last, last + 0.5].filter((one) => one > 0) : undefined}
      />
      {problem ? (
        <Words tone="danger" center role="alert" style={styles.problem}>
          {problem}
        </Words>
      ) : null}
      <PrimaryButton
        size="lg"
        fullWidth
        loading={busy}
        title={t('common.save')}
        onPress={() => once(save)}
        style={styles.save}
      />
    </>
  );
}

const styles = StyleSheet.create({
  why: { marginBottom: spacing.md },
  problem: { marginTop: spacing.md },
  save: { marginTop: spacing.lg },
});
