/*
 * Draws a human figure with the names of its muscle groups beside it, and lets the user toggle a
 * group through either. The selection belongs to the caller: a tap only reports its group through
 * `onToggle`, and the colours change once a new `selected` comes in. Only the visible side is
 * state here. Groups become slugs to colour the drawing, and a tapped slug becomes a group again.
 * Names and figure are placed with the same scale and outline, so the lines keep pointing at their
 * muscles.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BOX, bodyOutline, fitOf, type Gender, type Side } from '#/data/body/figure';
import {
  GROUP_TO_SLUGS,
  MUSCLE_NAMES,
  type MuscleGroupId,
  NON_MUSCLE_PARTS,
  SLUG_TO_GROUP,
  sexToGender,
} from '#/data/body/muscles';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { useApp } from '#/state/app';
import { coralFor } from '#/theme/accents';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { Body, bodyFigureTones, unselectedMuscleData } from './Body';

/**
 * Used for the figure and for the places of the names, which would drift apart with two values. At
 * 1.25 the figure is 250 × 500.
 */
const SCALE = 1.25;
/**
 * The height of a name. Half of it, 18, is subtracted from the top, so that the middle, where the
 * line runs, is level with the muscle.
 */
const LABEL = 36;

/**
 * The slug says which part the line points at, and must exist in the outline of that side. `hand`
 * is a side of the screen. `lower` moves the name after scaling, so it is in units of the screen;
 * a negative one moves it up.
 */
type Label = readonly [MuscleGroupId, slug: string, hand: 'left' | 'right', lower?: number];

/** Where the names stand: beside their muscle, moved up or down if two would touch. */
const LABELS: Record<Side, readonly Label[]> = {
  front: [
    ['shoulders', 'deltoids', 'left', -8],
    ['chest', 'chest', 'right'],
    ['biceps', 'biceps', 'left', 4],
    ['core', 'obliques', 'right'],
    ['forearms', 'forearm', 'left'],
    ['quads', 'quadriceps', 'right'],
    ['calves', 'tibialis', 'left'],
  ],
  back: [
    ['shoulders', 'deltoids', 'left', -8],
    ['back', 'upper-back', 'right'],
    ['triceps', 'triceps', 'left', 4],
    ['glutes', 'gluteal', 'right'],
    ['forearms', 'forearm', 'left'],
    ['hamstrings', 'hamstring', 'right'],
    ['calves', 'calves', 'left'],
  ],
};

type Props = {
  /** The selected groups. Unknown ones are ignored. */
  selected?: Iterable<string> | null;
  /** Called with the group of the tapped part. Without it nothing can be tapped. */
  onToggle?: (group: MuscleGroupId) => void;
  /**
   * A colour of the form #RRGGBB, because two digits for its opacity are appended below.
   */
  accent?: string;
  /** By default that of the user's profile. */
  gender?: unknown;
};

/** A human figure on which the user selects muscle groups, by tapping them or their names. */
export function BodyMuscleSelector({ selected, onToggle, accent, gender: wanted }: Props) {
  const { isDark } = useTheme();
  const { profile } = useApp();
  const [side, setSide] = useState<Side>('front');
  const color = accent ?? coralFor(isDark);
  const { muscle, outline } = bodyFigureTones(isDark);
  // Any other value, not just a missing one, falls back to the profile.
  const gender = wanted === 'male' || wanted === 'female' ? wanted : sexToGender(profile?.sex);

  // A string is iterable too: 'chest' would become a set of single letters.
  const groups = useMemo(() => new Set(typeof selected === 'string' ? [] : (selected ?? [])), [selected]);
  // Going through the known groups instead of the selected ones is what drops unknown names. The
  // set keeps a slug once, even if two groups share it.
  const data = useMemo(() => {
    const slugs = new Set(
      Object.entries(GROUP_TO_SLUGS).flatMap(([group, parts]) => (groups.has(group) ? parts : [])),
    );
    // Intensity counts from 1, so 2 takes the second entry of `colors`, the full accent. Hair gets
    // its neutral colour unless it is among the selected slugs.
    return [
      ...[...slugs].map((slug) => ({ slug, intensity: 2 })),
      ...unselectedMuscleData(isDark, new Set<string>(slugs)),
    ];
  }, [groups, isDark]);
  const colors = useMemo(() => [`${color}99`, color], [color]);
  const press = ({ slug }: { slug: string }) => {
    // A part without a group is ignored.
    const group = SLUG_TO_GROUP[slug];
    if (group) onToggle?.(group);
  };

  return (
    <View style={styles.column}>
      <SideSwitch side={side} onChange={setSide} accent={color} />
      <View style={styles.figure}>
        {LABELS[side].map(([group, slug, hand, lower]) =>
          onToggle || groups.has(group) ? (
            <MuscleName
              key={`${side} ${group}`}
              group={group}
              slug={slug}
              side={side}
              hand={hand}
              lower={lower}
              gender={gender}
              picked={groups.has(group)}
              onPress={onToggle}
              accent={color}
            />
          ) : null,
        )}
        <Body
          data={data}
          onBodyPartPress={onToggle && press}
          side={side}
          gender={gender}
          scale={SCALE}
          colors={colors}
          defaultFill={muscle}
          border={outline}
          disabledParts={NON_MUSCLE_PARTS}
        />
      </View>
      {onToggle ? (
        <Words as="bodySmall" tone="secondary" center>
          {t('kit.body.hint', { side: t(`kit.body.${side}`) })}
        </Words>
      ) : null}
    </View>
  );
}

/**
 * Keeps no state: `side` from the parent decides which button is filled.
 */
function SideSwitch({
  side,
  onChange,
  accent,
}: {
  side: Side;
  onChange: (side: Side) => void;
  accent: string;
}) {
  const { colors } = useTheme();
  const { fill } = useAccentColours(accent);
  return (
    <View style={[styles.sides, { backgroundColor: colors.surfaceMuted }]}>
      {(['front', 'back'] as const).map((one) => (
        <ScalePressable
          key={one}
          aria-label={t(`kit.body.${one}View`)}
          aria-selected={one === side}
          haptic={10}
          onPress={() => onChange(one)}
          style={[styles.side, one === side && { backgroundColor: fill }]}
        >
          <Words as="h4" color={one === side ? '#FFFFFF' : colors.textSecondary}>
            {t(`kit.body.${one}`)}
          </Words>
        </ScalePressable>
      ))}
    </View>
  );
}

/** The name of a muscle group with a line to it. For screen readers this is the button. */
function MuscleName({
  group,
  slug,
  side,
  hand,
  lower = 0,
  gender,
  picked,
  onPress,
  accent,
}: {
  group: MuscleGroupId;
  slug: string;
  side: Side;
  hand: 'left' | 'right';
  lower?: number;
  gender: Gender;
  picked: boolean;
  /**
   * Without it the name is disabled, and the parent draws only the names of selected groups.
   */
  onPress?: (group: MuscleGroupId) => void;
  accent: string;
}) {
  const { colors } = useTheme();
  const colours = useAccentColours(accent);
  // The line leads to the first spot of the part. If this side's outline has no such part, the
  // name is left out.
  const spot = bodyOutline(gender, side).parts.find((part) => part.slug === slug)?.spots[0];
  if (!spot) return null;
  const fit = fitOf(gender, SCALE);
  // Turns a place in the drawing into one on the screen, the reverse of what `Body` does with a
  // tap. If the spot lies 120 down and `lower` is -8, the line runs at 112 and the box starts at
  // 94.
  const top = (spot.cy - fit.top) * fit.size + lower;
  // How far the spot is from the middle of the figure, which is also the inner edge of both
  // halves. With a width of 250, a spot at 85 is 40 from the middle at 125, so the line stops 40
  // short of it. Being absolute, the distance also fits the mirrored spot on the other hand's
  // side.
  const aside = Math.abs((spot.cx - fit.left) * fit.size - (BOX.width * SCALE) / 2);
  const line = picked ? colours.accent : colors.borderStrong;
  return (
    <View style={[styles.half, hand === 'left' ? styles.left : styles.right, { top: top - LABEL / 2 }]}>
      <View
        style={[
          styles.line,
          hand === 'left' ? { left: 0, right: aside } : { right: 0, left: aside },
          { backgroundColor: line },
        ]}
      />
      <ScalePressable
        role="checkbox"
        aria-checked={picked}
        disabled={!onPress}
        haptic={10}
        hitSlop={4}
        onPress={() => onPress?.(group)}
        style={[
          styles.label,
          picked
            ? { backgroundColor: colours.soft, borderColor: colours.accent }
            : { backgroundColor: colors.surface, borderColor: colors.border },
        ]}
      >
        <Words as="caption" color={picked ? colours.ink : undefined}>
          {pickText(MUSCLE_NAMES[group])}
        </Words>
      </ScalePressable>
    </View>
  );
}

/**
 * The halves lie above the figure. `box-none` on them and `none` on the lines let taps beside a
 * name reach the body.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: spacing.md },
  sides: { flexDirection: 'row', padding: 4, borderRadius: radius.pill },
  side: {
    minHeight: dimensions.touchMin,
    minWidth: 110,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
  },
  /** The drawing has more empty space above and below the body than a page needs. */
  figure: { width: '100%', maxWidth: 420, alignItems: 'center', marginTop: -30, marginBottom: -14 },
  half: {
    position: 'absolute',
    width: '50%',
    height: LABEL,
    justifyContent: 'center',
    zIndex: 1,
    pointerEvents: 'box-none',
  },
  left: { left: 0, alignItems: 'flex-start' },
  right: { right: 0, alignItems: 'flex-end' },
  line: { position: 'absolute', height: 1, top: LABEL / 2, pointerEvents: 'none' },
  label: {
    minHeight: LABEL,
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderWidth: 1.5,
    borderRadius: radius.pill,
  },
});
