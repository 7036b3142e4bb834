import { useState } from 'react';
import { t } from '#/i18n/t';
import { girthInputToCm, girthUnit } from '#/i18n/units';
import { type BodyScan, estimateBodyFromTape } from '#/rules/body/fat';
import { useApp } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { DecimalField } from '#/ui/fields/DecimalField';
import { InColumn } from '#/ui/screen/Screen';
import { Words } from '#/ui/text/Words';

export type Girths = Record<'neck' | 'waist' | 'hip', number | null>;
export const NO_GIRTHS: Girths = { neck: null, waist: null, hip: null };

/** Estimates the body fat percentage from girths that the user has measured. */
export function Tape({
  onResult,
  who,
  typed,
  onTyped,
}: {
  onResult: (scan: BodyScan) => void;
  who: { sex: string; heightCm: number };
  /** Kept by the screen, so that one girth can be corrected after the result. */
  typed: Girths;
  onTyped: (typed: Girths) => void;
}) {
  const units = useApp().profile?.units;
  const [problem, setProblem] = useState('');
  const compute = () => {
    const [neckCm, waistCm, hipCm] = [typed.neck, typed.waist, typed.hip].map((one) =>
      girthInputToCm(one, units),
    );
    const result = estimateBodyFromTape({ ...who, neckCm: neckCm!, waistCm: waistCm!, hipCm: hipCm! });
    if (result.ok) onResult(result.scan);
    else setProblem(t('bodyScan.badTape'));
  };
  return (
    <>
      <InColumn>
        <Words tone="secondary">{t(who.sex === 'f' ? 'bodyScan.tape.howHer' : 'bodyScan.tape.how')}</Words>
      </InColumn>
      {(['neck', 'waist', 'hip'] as const).map((name) => (
        <DecimalField
          key={name}
          label={t(`bodyScan.stage.${name}`)}
          accessibilityLabel={t(`bodyScan.stage.${name}`)}
          suffix={girthUnit(units)}
          value={typed[name]}
          onChange={(value) => {
            setProblem('');
            onTyped({ ...typed, [name]: value });
          }}
        />
      ))}
      {problem ? (
        <InColumn>
          <Words tone="danger" role="alert">
            {problem}
          </Words>
        </InColumn>
      ) : null}
      <PrimaryButton size="lg" title={t('bodyScan.tape.compute')} onPress={compute} />
    </>
  );
}
