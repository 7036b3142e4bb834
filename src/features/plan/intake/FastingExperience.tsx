import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { FASTING_EXPERIENCES } from '#/data/plan/questions';
import { pickText } from '#/i18n/pick';
import { mix } from '#/theme/colour';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const R = 17;
const ROUND = 2 * Math.PI * R;
/** For each answer, the part of the day without food, as the dashes of a ring: none, some, most of it. */
const DASHES: Record<string, string | null> = {
  never: null,
  beginner: `7 ${ROUND / 4 - 7}`,
  experienced: `${ROUND * 0.667} ${ROUND}`,
};

/** The answers about fasting experience, each with a ring that shows the hours without food. */
export function FastingExperience({
  value,
  onChange,
  accent,
}: {
  value: unknown;
  onChange: (value: unknown) => void;
  accent: string;
}) {
  const { surface } = useColors();
  const colours = useAccentColours(accent);
  return (
    <View role="radiogroup" style={styles.options}>
      {FASTING_EXPERIENCES.map(({ value: key, hint, ...label }) => {
        const isChosen = key === value;
        const dashes = DASHES[key];
        const face = isChosen
          ? { backgroundColor: colours.soft, borderColor: colours.accent }
          : { backgroundColor: surface, borderColor: surface };
        return (
          <ScalePressable
            key={key}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={`${pickText(label)}. ${pickText(hint!)}`}
            haptic={10}
            onPress={() => onChange(key)}
            style={[styles.option, face]}
          >
            <Svg width={44} height={44} aria-hidden>
              <Circle
                cx={22}
                cy={22}
                r={R}
                fill="none"
                stroke={mix(surface, colours.accent, 0.3)}
                strokeWidth={6}
              />
              {dashes && (
                <Circle
                  cx={22}
                  cy={22}
                  r={R}
                  fill="none"
                  stroke={colours.accent}
                  strokeWidth={6}
                  strokeLinecap="round"
                  strokeDasharray={dashes}
                  transform="rotate(-90 22 22)"
                />
              )}
            </Svg>
            <View style={styles.words}>
              <Words as="h3">{pickText(label)}</Words>
              <Words tone="secondary">{pickText(hint!)}</Words>
            </View>
            {isChosen && <Icon name="checkmark-circle" size={24} color={colours.ink} />}
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  options: { gap: spacing.sm },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 86,
    paddingHorizontal: 14,
    paddingVertical: spacing.sm,
    borderRadius: radius.xl,
    borderWidth: 2,
  },
  words: { flex: 1 },
});
