import { StyleSheet, View } from 'react-native';
import { MOOD_NAMES } from '#/data/mood/moods';
import { pickText } from '#/i18n/pick';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Words } from '#/ui/text/Words';
import { MoodFace } from './MoodFace';

const NAME_HEIGHT = 26;

/** Five faces to choose from. The selected one is larger. `named` shows the name of each mood. */
export function MoodFaces({
  score,
  onScore,
  label,
  size = 46,
  named = false,
}: {
  score?: number | null;
  onScore: (score: number) => void;
  /** The question, for screen readers. */
  label: string;
  size?: number;
  named?: boolean;
}) {
  const largest = Math.round(size * 1.25);
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={[styles.faces, { minHeight: largest + (named ? NAME_HEIGHT : 0) }]}
    >
      {MOOD_NAMES.map((name, at) => {
        const isChosen = score === at + 1;
        return (
          <ScalePressable
            key={name.es}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={pickText(name)}
            haptic={10}
            onPress={() => onScore(at + 1)}
            style={styles.face}
          >
            <MoodFace score={at + 1} size={isChosen ? largest : size} />
            {named ? (
              <Words
                as={isChosen ? 'h4' : 'bodySmall'}
                tone={isChosen ? 'text' : 'secondary'}
                lines={1}
                maxFontSizeMultiplier={1.1}
                style={styles.name}
              >
                {pickText(name)}
              </Words>
            ) : null}
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  faces: { flexDirection: 'row', alignItems: 'flex-end' },
  face: { flex: 1, alignItems: 'center', gap: 4 },
  /** The longest name has short names beside it, so it may be wider than its column. */
  name: { marginHorizontal: -10, maxWidth: '150%' },
});
