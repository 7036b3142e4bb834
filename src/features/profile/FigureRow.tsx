import { useEffect, useRef, useState } from 'react';
import { readAbove0 } from '#/core/read';
import { readFigure, typedForm } from '#/i18n/figure';
import { t } from '#/i18n/t';
import {
  cmToTotalIn,
  fmtHeight,
  fmtWeight,
  heightToCm,
  isImperial,
  totalInToCm,
  type UnitSystem,
  weightDisplay,
  weightToKg,
  weightUnit,
} from '#/i18n/units';
import { doubtOf, type Figure } from '#/rules/profile/plausible';
import type { UserProfile } from '#/rules/profile/record';
import { useApp } from '#/state/app';
import { HeightField } from '#/ui/fields/HeightField';
import { TextField } from '#/ui/fields/TextField';
import { useFirstField } from '#/ui/fields/useFirstField';
import { numberTyped } from '#/ui/fields/useTypedText';
import { confirmDoubt } from '#/ui/questions/confirmDoubt';
import { ChoiceSheet } from '#/ui/settings/ChoiceRow';
import { SettingRow } from '#/ui/settings/SettingRow';

const NAMES = { age: 'age', heightCm: 'height', weightKg: 'weight', goalWeightKg: 'goalWeight' } as const;
const ICONS: Record<Figure, string> = {
  age: 'calendar-outline',
  heightCm: 'resize-outline',
  weightKg: 'speedometer-outline',
  goalWeightKg: 'flag-outline',
};

const label = (figure: Figure) => t(`profile.field.${NAMES[figure]}`);

/** The value as text, or null if it is unknown. */
function said(figure: Figure, profile: UserProfile | null): string | null {
  const value = profile?.[figure];
  if (!value) return null;
  if (figure === 'age') return t('profile.said.years', { count: value });
  return figure === 'heightCm' ? fmtHeight(value, profile?.units) : fmtWeight(value, profile?.units);
}

const system = (units?: string): UnitSystem => (isImperial(units) ? 'imperial' : 'metric');

/** A value of the body, and the function that changes it. */
function useFigure(figure: Figure) {
  const { profile, setProfile, addWeight } = useApp();
  const units = system(profile?.units);
  const value = profile?.[figure] ?? null;
  /**
   * `next` is in metric units, or null if the field was cleared. Returns false if the value is unlikely and the user
   * wants to correct it.
   */
  const keep = async (next: number | null): Promise<boolean> => {
    if (next === value) return true;
    const measures = { ...profile, units, [figure]: next ?? undefined };
    if (next && !(await confirmDoubt(doubtOf(figure, measures)))) return false;
    // The weight in the profile is the last one in the weight log, so it is added there.
    if (figure === 'weightKg' && next) addWeight(next);
    setProfile({ [figure]: next ?? undefined });
    return true;
  };
  return { units, value, keep };
}

/**
 * The typed value is only checked and saved when the field loses the focus, because on the way to "70.4" it is 7 for a
 * moment. Closing the sheet counts as leaving the field.
 */
export function FigureField({
  figure,
  isFirst = false,
  onCorrect,
}: {
  figure: Figure;
  /** Gets the focus when the sheet opens, and is named by the sheet's title. */
  isFirst?: boolean;
  /** Called if the user wants to correct the value. */
  onCorrect?: () => void;
}) {
  const { units, value, keep } = useFigure(figure);
  const isWeight = figure === 'weightKg' || figure === 'goalWeightKg';
  const shown = isWeight ? weightDisplay(value, units) : value;
  const [text, setText] = useState(shown ? typedForm(shown) : '');
  const [inches, setInches] = useState(() => cmToTotalIn(value));
  const typed = useRef<number | null | undefined>(undefined);
  const latest = useRef({ keep, onCorrect });
  latest.current = { keep, onCorrect };
  const first = useFirstField();

  const leave = useRef(() => {
    const next = typed.current;
    typed.current = undefined;
    if (next === undefined) return;
    void latest.current.keep(next).then((isKept) => {
      if (isKept) return;
      // The value is still in the field and will be checked again.
      typed.current ??= next;
      latest.current.onCorrect?.();
    });
  });
  useEffect(() => () => leave.current(), []);

  const read = (next: string): number | null => {
    const number = readFigure(next, { thousands: false });
    if (isWeight) return weightToKg(number, units);
    return figure === 'heightCm' ? heightToCm(number) : readAbove0(number);
  };

  if (figure === 'heightCm' && isImperial(units)) {
    return (
      <HeightField
        // Not checked between the two fields, because "4 feet" without inches would look unlikely.
        inches={inches}
        onChange={(next) => {
          setInches(next);
          typed.current = totalInToCm(next);
        }}
      />
    );
  }
  const unit = isWeight ? weightUnit(units) : t(figure === 'age' ? 'profile.unit.yr' : 'profile.unit.cm');
  return (
    <TextField
      large
      selectTextOnFocus
      inputRef={isFirst ? first : undefined}
      inputMode="decimal"
      accessibilityLabel={`${label(figure)}, ${unit}`}
      label={isFirst ? undefined : label(figure)}
      placeholder="—"
      suffix={unit}
      value={text}
      onChangeText={(next) => {
        const kept = numberTyped(next);
        setText(kept);
        typed.current = read(kept);
      }}
      onBlur={leave.current}
    />
  );
}

/** A value of the body as a row. A tap opens its field. */
export function FigureRow({ figure }: { figure: Figure }) {
  const { profile } = useApp();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <SettingRow
        icon={ICONS[figure]}
        title={label(figure)}
        value={said(figure, profile)}
        onPress={() => setOpen(true)}
      />
      <ChoiceSheet visible={isOpen} onClose={() => setOpen(false)} title={label(figure)}>
        <FigureField figure={figure} isFirst onCorrect={() => setOpen(true)} />
      </ChoiceSheet>
    </>
  );
}
