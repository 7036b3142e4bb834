import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { typedForm } from '#/i18n/figure';
import { t, tx } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { Pill } from '#/ui/choices/Pill';
import { HeightLine, NumberLine } from '#/ui/fields/FieldLine';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { CHOICES, type ChoiceKey } from './options';

/** A field of which one value holds. */
export function ChoiceRow({
  field,
  value,
  onPick,
}: {
  field: ChoiceKey;
  value: unknown;
  onPick: (value: string) => void;
}) {
  const { primary } = useColors();
  return (
    <View style={styles.choice}>
      <Words as="h4">{t(`profile.field.${field}`)}</Words>
      <View role="group" aria-label={t(`profile.field.${field}`)} style={styles.pills}>
        {CHOICES[field].map((one) => (
          <Pill
            key={one}
            label={tx(`profile.opt.${field}.${one}`)}
            tone="tinted"
            tint={primary}
            selected={one === value}
            onPress={() => onPick(one)}
            style={styles.pill}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * What is typed counts once its field is left: on the way to "70.4" nobody weighs 7. A screen that is closed while the
 * finger is still in the field has been left too.
 */
function useUntilLeft<Typed>(keep: (typed: Typed) => void) {
  const [typed, setTyped] = useState<Typed | null>(null);
  const pending = useRef<{ typed: Typed } | null>(null);
  const latest = useRef(keep);
  latest.current = keep;
  const settle = () => {
    const last = pending.current;
    pending.current = null;
    if (last) latest.current(last.typed);
  };
  const left = useRef(settle);
  useEffect(() => () => left.current(), []);
  return {
    typed,
    type(next: Typed) {
      pending.current = { typed: next };
      setTyped(next);
    },
    leave() {
      settle();
      setTyped(null);
    },
  };
}

/** A field that holds a number; empty where nobody has said it. */
export function NumberRow({
  label,
  unit,
  value,
  onKeep,
}: {
  label: string;
  unit: string;
  value: number | null;
  onKeep: (typed: string) => void;
}) {
  const shown = value === null ? '' : typedForm(value);
  const field = useUntilLeft<string>((text) => text !== shown && onKeep(text));
  return (
    <NumberLine
      label={label}
      unit={unit}
      text={field.typed ?? shown}
      onType={field.type}
      onLeave={field.leave}
    />
  );
}

export function ImperialHeightRow({
  inches,
  onKeep,
}: {
  inches: number | null;
  onKeep: (inches: number | null) => void;
}) {
  const field = useUntilLeft<{ inches: number | null }>(
    (next) => next.inches !== inches && onKeep(next.inches),
  );
  return (
    <HeightLine
      inches={field.typed ? field.typed.inches : inches}
      onChange={(next) => field.type({ inches: next })}
      onLeave={field.leave}
    />
  );
}

const styles = StyleSheet.create({
  choice: { paddingHorizontal: spacing.cardPad, paddingVertical: spacing.md, gap: spacing.sm },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  pill: { minHeight: 36, paddingHorizontal: 14 },
});
